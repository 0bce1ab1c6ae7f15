using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Pending;

namespace Oravine.Game.LiveOps;

/// <summary>Finds the rewards that the backend holds for the player on behalf of events.</summary>
public interface ILiveOpsRewardsService
{
    /// <summary>Shows all of them in one pop-up, and ends when they are claimed.</summary>
    Task ClaimAllRewardsOfEvent(string eventId);

    /// <summary>One list for each event that is no longer registered.</summary>
    IReadOnlyList<IReadOnlyList<GenericRewardsPayloadData>> GetPendingRewardsOfEndEvents();

    IReadOnlyList<GenericRewardsPayloadData> GetPendingRewardsOfEvent(string eventId);

    /// <summary>What is inside them; null when none are given.</summary>
    IReadOnlyList<IGenericRewardData>? GetGenericRewardsOfPendingRewardsEvent(IReadOnlyList<GenericRewardsPayloadData>? rewardsEvents);
}

/// <inheritdoc cref="ILiveOpsRewardsService"/>
public sealed class LiveOpsRewardsService(
    ILiveOpsService liveOpsService,
    IAccumulatedRewardsService accumulatedRewardsService,
    IAccumulatedRewardsViewHandler accumulatedRewardsViewHandler,
    ICollectedAccumulatedRewardsService collectedAccumulatedRewards) : ILiveOpsRewardsService
{
    private const string EventIdKey = "eventId";

    public Task ClaimAllRewardsOfEvent(string eventId) => GetPendingRewardsOfEvent(eventId) is { Count: > 0 } rewards
        ? accumulatedRewardsViewHandler.StartAccumulatedRewardsPopupFlow(rewards, AccumulatedRewardsPopupView.Name)
        : Task.CompletedTask;

    public IReadOnlyList<IReadOnlyList<GenericRewardsPayloadData>> GetPendingRewardsOfEndEvents() =>
        [.. GetPendingRewardsOfLiveOpsEvents().Where(rewards => !liveOpsService.IsEventActive(rewards.Key)).Select(rewards => rewards.ToList())];

    public IReadOnlyList<GenericRewardsPayloadData> GetPendingRewardsOfEvent(string eventId) => [.. GetPendingRewardsOfLiveOpsEvents()[eventId]];

    public IReadOnlyList<IGenericRewardData>? GetGenericRewardsOfPendingRewardsEvent(IReadOnlyList<GenericRewardsPayloadData>? rewardsEvents) =>
        rewardsEvents is { Count: > 0 }
            ? [.. rewardsEvents.SelectMany(reward => collectedAccumulatedRewards.GetGenericRewardsByRewardId(reward.RewardId) ?? [])]
            : null;

    private ILookup<string, GenericRewardsPayloadData> GetPendingRewardsOfLiveOpsEvents() =>
        accumulatedRewardsService.GetFilteredPendingRewardsListByMetaDataKey(EventIdKey).ToLookup(reward => $"{reward.RewardData.MetaData![EventIdKey]}");
}
