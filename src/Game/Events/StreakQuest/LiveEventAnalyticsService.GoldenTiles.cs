/*
 * Builds the analytics events of the golden tile quest and sends them. The Gae mission, points and
 * end events begin in CreateGaeEvent, pass through the With and Add helpers, which put parameters
 * on the same event and hand it back, and leave with Send. Callers supply dates, event id, balance
 * and gifts, while step, target, streak and multiplier are read from Quest at the moment of the
 * call. A caller therefore has to send while the quest is still at the step that the event is
 * about.
 */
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

    /// <summary>
    /// Empty until InjectQuest has run, so nothing here may be sent before that. The service itself
    /// is resolved only when Quest is first read.
    /// </summary>
    private Lazy<GoldenTileServiceProxy> _quest = null!;
    private Lazy<IRewardMultiplierService> _rewardMultiplier = null!;

    private GoldenTileServiceProxy Quest => _quest.Value;

    /// <summary>
    /// The stage goes out as the quest counts it, while WithMission adds one: step index 2 is 2
    /// here and 3 in "current_mission_index".
    /// </summary>
    public void SendGoldenBarOnLobby() => AddGaeOrigin(CreateEvent("golden_bar_on_lobby")
        .AddParam("golden_bar_stage", Quest.GetCurrentGoldenTileQuestStepIndex())
        .AddParam("status", Quest.GetStatus())
        .AddParam("total_collected_golden_tile", Quest.GetTotalCollectedGoldenTileCountInEvent())).Send();

    /// <summary>Hears every lesson's step, and reports only the one that points at the streak quest's bar.</summary>
    public void SendGaeFtueImpression(string tutorialId, string stepDescription, string source)
    {
        // A failure while the event is put together is logged and goes no further, so it can't
        // interrupt the tutorial step that called.
        try
        {
            // The id is compared first, so other lessons return without touching the quest.
            if (tutorialId != "GaeStreakQuestBarTap" || !Quest.IsStreakQuestActive())
                return;
            CreateEvent("feature_tutorial_step_impression")
                .AddParam("type", GaeStreakEventType)
                .AddParam("name", "guide_to_gae")
                .AddParam("step", 1)
                .AddParam("event_id", Quest.GenerateEventId())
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
        // The timed reward multiplier counts only while no streak quest is active. With 5 tiles
        // and a running multiplier of 2, "amount" is 10; with an active streak quest it stays 5,
        // and the streak's own multiplier goes into "multiplier_coeff" instead.
        var isMultiplied = !Quest.IsStreakQuestActive() && _rewardMultiplier.Value.TryGetRemainingSeconds(out _);
        var granted = CreateGaeEvent("gae_event_points_granted", startDate, endDate, eventId)
            .AddParam("amount", isMultiplied ? amountAdded * _rewardMultiplier.Value.GetMultiplier() : amountAdded);
        // The result is dropped on purpose: AddParam changes the event in place, and the lines
        // below go on with the same one.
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
        // The index comes in counted from zero and is reported from one, as in WithMission.
        WithSegment(WithOverflow(completed, finalMissionOverflow), segment).AddParam("final_mission_index", finalMissionIndex + 1);
        AddGaeStreakParams(WithRewards(completed, giftDataList), requiresActiveStreakQuest: true).Send();
    }

    public void SendGaeEventEndedStat(DateTime startDate, DateTime endDate, string eventId, string? segment)
    {
        // WithMission is left out, so the event has no target, current mission or balance. The
        // origin, which WithMission would have brought, is therefore added by hand.
        var ended = AddGaeOrigin(WithMissionCount(CreateGaeEvent("gae_event_ended", startDate, endDate, eventId)));
        AddGaeStreakParams(WithSegment(ended, segment), requiresActiveStreakQuest: false).Send();
    }

    /// <summary>
    /// The origin is null where no configuration source has been created.
    /// </summary>
    private static IAnalyticsEvent AddGaeOrigin(IAnalyticsEvent analyticsEvent) =>
        analyticsEvent.AddParam("configuration_origin", GlobalConfigurationSourceCreator.Instance?.GetGAEConfigSource());

    /// <summary>
    /// Zero or less becomes null, which leaves the parameter out; an overflow of 3 is sent as 3.
    /// </summary>
    private static IAnalyticsEvent WithOverflow(IAnalyticsEvent analyticsEvent, int overflow) =>
        analyticsEvent.AddParamIfNotNull("final_mission_overflow", overflow > 0 ? overflow : null);

    [Inject]
    private void InjectQuest(Lazy<GoldenTileServiceProxy> quest, Lazy<IRewardMultiplierService> rewardMultiplier) =>
        (_quest, _rewardMultiplier) = (quest, rewardMultiplier);

    private IAnalyticsEvent CreateGaeEvent(string name, DateTime start, DateTime end, string eventId) =>
        WithDates(CreateEvent(name).AddParam("type", GaeEventType), start, end).AddParam("event_id", eventId);

    private IAnalyticsEvent WithMissionCount(IAnalyticsEvent analyticsEvent) =>
        analyticsEvent.AddParam("action", "collect_golden_tiles").AddParam("total_missions_count", Quest.GetGoldenTileQuestStepsCount());

    private IAnalyticsEvent WithMission(IAnalyticsEvent analyticsEvent, int pointsBalance)
    {
        // Counted from one, so that it can be compared with the number of steps: of 5 steps, index
        // 4 gives mission 5 and "last_mission_ind" 1, index 3 gives mission 4 and 0.
        var mission = Quest.GetCurrentGoldenTileQuestStepIndex() + 1;
        return AddGaeOrigin(WithMissionCount(analyticsEvent)
            .AddParam("mission_target", Quest.GetCurrentStepTargetGoldenTileCount())
            .AddParam("last_mission_ind", mission == Quest.GetGoldenTileQuestStepsCount() ? 1 : 0)
            .AddParam("current_mission_index", mission)
            .AddParam("points_balance", pointsBalance));
    }

    /// <summary>
    /// The win streak is added in either case. Step and multiplier are held back only if the caller
    /// requires an active streak quest and there is none; the end event doesn't require one, so it
    /// carries them regardless.
    /// </summary>
    private IAnalyticsEvent AddGaeStreakParams(IAnalyticsEvent analyticsEvent, bool requiresActiveStreakQuest)
    {
        analyticsEvent.AddParam("gae_streak", Quest.GetStreakQuestWinStreak());
        return requiresActiveStreakQuest && !Quest.IsStreakQuestActive()
            ? analyticsEvent
            : analyticsEvent.AddParam("step", Quest.GetStreakQuestMultiplierIndex()).AddParam("multiplier_coeff", Quest.GetStreakQuestMultiplier());
    }

    /// <summary>
    /// Works on the event handed in and returns nothing. The mission index is sent from zero here,
    /// without the one that WithMission adds.
    /// </summary>
    private void AddGaeStreakActivationParams(IAnalyticsEvent analyticsEvent) => analyticsEvent
        .AddParam("gae_event_id", Quest.GenerateEventId())
        .AddParam("gae_mission_index", Quest.GetCurrentGoldenTileQuestStepIndex())
        .AddParam("gae_streak", Quest.GetStreakQuestWinStreak())
        .AddParam("gae_multiplier", Quest.GetStreakQuestMultiplier());
}
