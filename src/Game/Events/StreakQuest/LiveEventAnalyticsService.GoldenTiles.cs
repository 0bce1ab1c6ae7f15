using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.StreakQuest;

namespace Oravine.Game.Base.Analytics;

// The quest for golden tiles, also when it runs as a streak quest.
public sealed partial class LiveEventAnalyticsService
{
    public const string GaeStreakEventType = "GAE_Streak";
    private const string GaeEventType = "GAE";

    private Lazy<IGoldenTileQuestStanding[]> _quests = null!;
    private Lazy<IRewardMultiplierService> _rewardMultiplier = null!;

    private IGoldenTileQuestStanding? Quest => _quests.Value.FirstOrDefault();

    public void SendGoldenBarOnLobby()
    {
        var bar = CreateEvent("golden_bar_on_lobby");
        if (Quest is { } quest)
        {
            bar.AddParam("golden_bar_stage", quest.GetCurrentGoldenTileQuestStepIndex())
                .AddParam("status", quest.GetStatus())
                .AddParam("total_collected_golden_tile", quest.GetTotalCollectedGoldenTileCountInEvent());
        }

        AddGaeOrigin(bar).Send();
    }

    /// <summary>Hears every lesson's step, and reports only the one that points at the streak quest's bar.</summary>
    public void SendGaeFtueImpression(string tutorialId, string stepDescription, string source)
    {
        try
        {
            if (tutorialId != "GaeStreakQuestBarTap" || Quest is not { } quest || !quest.IsStreakQuestActive())
                return;
            CreateEvent("feature_tutorial_step_impression")
                .AddParam("type", GaeStreakEventType)
                .AddParam("name", "guide_to_gae")
                .AddParam("step", 1)
                .AddParam("event_id", quest.GenerateEventId())
                .AddParam("source", source)
                .Send();
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e);
        }
    }

    public void SendGaeMissionStartedStat(DateTime startDate, DateTime endDate, string eventId, int pointsBalance, List<GiftData>? giftDataList, string? segment)
    {
        var started = WithMission(CreateGaeEvent("gae_mission_started", startDate, endDate, eventId), pointsBalance);
        AddGaeStreakParams(WithSegment(WithRewards(started, giftDataList), segment), requiresActiveStreakQuest: true).Send();
    }

    public void SendGaeEventPointsGrantedStat(
        DateTime startDate, DateTime endDate, string eventId, int amountAdded, int pointsBalance, int finalMissionOverflow, int finalMissionIndex,
        List<GiftData>? giftDataList, string? segment)
    {
        var isMultiplied = Quest?.IsStreakQuestActive() != true && _rewardMultiplier.Value.TryGetRemainingSeconds(out _);
        var granted = CreateGaeEvent("gae_event_points_granted", startDate, endDate, eventId)
            .AddParam("amount", isMultiplied ? amountAdded * _rewardMultiplier.Value.GetMultiplier() : amountAdded);
        WithRewards(WithMission(granted, pointsBalance), giftDataList);

        // "round_progress" is among the common parameters already, whenever the league knows it.
        WithSegment(WithOverflow(granted, finalMissionOverflow), segment).AddParam("final_mission_index", finalMissionIndex + 1);
        AddGaeStreakParams(granted, requiresActiveStreakQuest: true).Send();
    }

    public void SendGaeMissionCompletedStat(
        DateTime startDate, DateTime endDate, string eventId, int pointsBalance, int finalMissionOverflow, int finalMissionIndex,
        List<GiftData>? giftDataList, string? segment)
    {
        var completed = WithMission(CreateGaeEvent("gae_mission_completed", startDate, endDate, eventId), pointsBalance);
        WithSegment(WithOverflow(completed, finalMissionOverflow), segment).AddParam("final_mission_index", finalMissionIndex + 1);
        AddGaeStreakParams(WithRewards(completed, giftDataList), requiresActiveStreakQuest: true).Send();
    }

    public void SendGaeEventEndedStat(DateTime startDate, DateTime endDate, string eventId, string? segment)
    {
        var ended = AddGaeOrigin(WithMissionCount(CreateGaeEvent("gae_event_ended", startDate, endDate, eventId)));
        AddGaeStreakParams(WithSegment(ended, segment), requiresActiveStreakQuest: false).Send();
    }

    private static IAnalyticsEvent AddGaeOrigin(IAnalyticsEvent analyticsEvent) =>
        analyticsEvent.AddParam("configuration_origin", GlobalConfigurationSourceCreator.Instance?.GetGAEConfigSource());

    private static IAnalyticsEvent WithOverflow(IAnalyticsEvent analyticsEvent, int overflow) =>
        analyticsEvent.AddParamIfNotNull("final_mission_overflow", overflow > 0 ? overflow : null);

    [Inject]
    private void InjectQuest(Lazy<IGoldenTileQuestStanding[]> quests, Lazy<IRewardMultiplierService> rewardMultiplier) =>
        (_quests, _rewardMultiplier) = (quests, rewardMultiplier);

    private IAnalyticsEvent CreateGaeEvent(string name, DateTime start, DateTime end, string eventId) =>
        WithDates(CreateEvent(name).AddParam("type", GaeEventType), start, end).AddParam("event_id", eventId);

    private IAnalyticsEvent WithMissionCount(IAnalyticsEvent analyticsEvent) =>
        analyticsEvent.AddParam("action", "collect_golden_tiles").AddParamIfNotNull("total_missions_count", Quest?.GetGoldenTileQuestStepsCount());

    private IAnalyticsEvent WithMission(IAnalyticsEvent analyticsEvent, int pointsBalance)
    {
        WithMissionCount(analyticsEvent);
        if (Quest is { } quest)
        {
            var mission = quest.GetCurrentGoldenTileQuestStepIndex() + 1;
            analyticsEvent
                .AddParam("mission_target", quest.GetCurrentStepTargetGoldenTileCount())
                .AddParam("last_mission_ind", mission == quest.GetGoldenTileQuestStepsCount() ? 1 : 0)
                .AddParam("current_mission_index", mission);
        }

        return AddGaeOrigin(analyticsEvent.AddParam("points_balance", pointsBalance));
    }

    private IAnalyticsEvent AddGaeStreakParams(IAnalyticsEvent analyticsEvent, bool requiresActiveStreakQuest)
    {
        if (Quest is not { } quest)
            return analyticsEvent;
        analyticsEvent.AddParam("gae_streak", quest.GetStreakQuestWinStreak());
        return requiresActiveStreakQuest && !quest.IsStreakQuestActive()
            ? analyticsEvent
            : analyticsEvent.AddParam("step", quest.GetStreakQuestMultiplierIndex()).AddParam("multiplier_coeff", quest.GetStreakQuestMultiplier());
    }

    private void AddGaeStreakActivationParams(IAnalyticsEvent analyticsEvent)
    {
        if (Quest is not { } quest)
            return;
        analyticsEvent
            .AddParam("gae_event_id", quest.GenerateEventId())
            .AddParam("gae_mission_index", quest.GetCurrentGoldenTileQuestStepIndex())
            .AddParam("gae_streak", quest.GetStreakQuestWinStreak())
            .AddParam("gae_multiplier", quest.GetStreakQuestMultiplier());
    }
}
