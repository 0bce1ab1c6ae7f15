using Newtonsoft.Json;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.Expedition.Chapters;

/// <summary>Has the promotion run that lists a chapter's tasks.</summary>
public interface IExpeditionChapterAchievementsActivator
{
    void ActivateAchievementsForChapter(string achievementsInstanceId);

    void DeactivateAchievementsForChapter(string achievementsInstanceId);
}

public sealed class ExpeditionChapterAchievementsActivator(
    IWebsocketRequestService websocketRequestService, ILiveOpsDataFetcherService liveOpsDataFetcher, IPromotionLiveOpRegistry promotionRegistry)
    : IExpeditionChapterAchievementsActivator
{
    private const string Topic = "promotions";
    private const string Action = "achievementById";

    public void ActivateAchievementsForChapter(string achievementsInstanceId)
    {
        // The list of promotions doesn't carry it, so it is asked for again with each fetch.
        var payload = new ActivateAchievementsRequestPayload(achievementsInstanceId);
        liveOpsDataFetcher.RegisterDynamicLiveOpFetcher(achievementsInstanceId, new(Topic, Action, payload));
        websocketRequestService.Send(Topic, Action, payload);
    }

    public void DeactivateAchievementsForChapter(string achievementsInstanceId)
    {
        liveOpsDataFetcher.RemoveDynamicLiveOpFetcher(achievementsInstanceId);
        promotionRegistry.RemoveEvent(achievementsInstanceId);
    }
}

public sealed record ActivateAchievementsRequestPayload([property: JsonProperty("achievementId")] string AchievementId);
