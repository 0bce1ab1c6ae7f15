/*
 * Builds the analytics events for what players see and press in tournaments. Listen binds each
 * signal to a handler, and the handler passes Send the event id and a function that builds the
 * event. Send checks the id, then runs that function and sends its result with failures logged.
 * The builders stack their fields: the common block first, then the player's standing for popups
 * and tooltips, then prizes. The service keeps no state between signals.
 */
using System.Runtime.CompilerServices;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Reports;

/// <summary>Tells the tooltips of an event's prizes what to report.</summary>
public interface ITournamentsAnalyticsTooltipHandler
{
    /// <summary>
    /// Returns a new dictionary on each call, so the caller may add its own fields.
    /// </summary>
    Dictionary<string, object?> GetTournamentToolTipAnalyticsData(TournamentAnalyticsCommonPayload tooltipCommonPayload);
}

/// <summary>Reports what players see and press of tournaments.</summary>
public sealed class TournamentsAnalyticsService(ITimeProvider timeProvider, ILogger logger, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IListener, ITournamentsAnalyticsTooltipHandler
{
    /// <summary>
    /// The subscriptions come from the caller, who has to end them; nothing here unsubscribes.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<TournamentActivatedSignal>(), OnTournamentActivated)
        .On(SignalBus.Get<TournamentIconShownSignal>(), OnTournamentBadgeAppears)
        .On(SignalBus.Get<TournamentIconClickedSignal>(), OnTournamentBadgeClicked)
        .On(SignalBus.Get<TournamentPopupShownSignal>(), OnTournamentPopupDisplayed)
        .On(SignalBus.Get<TournamentPopupCloseSignal>(), OnTournamentPopupClosed)
        .On(SignalBus.Get<TournamentPopupClickedSignal>(), OnTournamentPopupClicked)
        .On(SignalBus.Get<TournamentAreYouSurePopupShownSignal>(), OnTournamentAreYouSureShown)
        .On(SignalBus.Get<TournamentPreLevelBannerPopupShownSignal>(), OnTournamentPreLevelBannerPopupShown)
        .On(SignalBus.Get<TournamentPreLevelBannerPopupClickedSignal>(), OnTournamentPreLevelBannerPopupClicked)
        .On(SignalBus.Get<TournamentFtueStepStartedSignal>(), OnTournamentFtueStepStarted)
        .On(SignalBus.Get<TournamentFtueStepCompletedSignal>(), OnTournamentFtueStepCompleted);

    public Dictionary<string, object?> GetTournamentToolTipAnalyticsData(TournamentAnalyticsCommonPayload tooltipCommonPayload)
    {
        // The maximum size is skipped here; the reports that need it add it through MaxSize.
        var (id, data, progress, user, source, size, _, page) = tooltipCommonPayload;
        // Copies the common block and puts the player's standing on top. The multiplier belongs to
        // the mission the player is on, and is null if the state, the config or a mission at that
        // index is missing: with three missions, index 3 finds none.
        return new(GetCommonTournamentsAnalyticProperties(id, data, user))
        {
            ["source"] = source, ["page_name"] = page, ["group_type"] = LiveOpConst.LiveOp, ["current_size"] = size, ["points_balance"] = user.Score, ["rank"] = user.Rank,
            ["multiplier"] = progress?.State is { } state ? progress.Config?.Missions?.ElementAtOrDefault(state.MissionIndex)?.PointsMultiplier : null,
        };
    }

    /// <summary>
    /// Cuts towards zero: 119,999 ms gives 1 minute, and -30,000 ms gives 0.
    /// </summary>
    private static int Minutes(long milliseconds) => (int)(milliseconds / TimeSpan.MillisecondsPerMinute);

    /// <summary>
    /// The dispatcher passes 0 when the round has no config. Null makes AddParamIfNotNull leave the
    /// field out, so no board of size 0 is reported.
    /// </summary>
    private static int? MaxSize(TournamentAnalyticsCommonPayload common) => common.LeaderboardMaxSize == 0 ? null : common.LeaderboardMaxSize;

    /// <summary>
    /// The flags go out as the numbers 1 and 0, and as two fields because they come from different
    /// sources and need not agree.
    /// </summary>
    private static IAnalyticsEvent WithIndicator(IAnalyticsEvent report, bool isOn, bool isShowing) =>
        report.AddParam("is_unread_indication_on", isOn ? 1 : 0).AddParam("is_unread_indication_displayed", isShowing ? 1 : 0);

    private static Dictionary<string, object?>? GetRewardsAnalyticProperties(GenericRewardsData? bundle)
    {
        if (bundle == null)
            return null;
        // The separate prize fields and reward_items are both taken from this one result, so they
        // agree with each other.
        var sums = RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(bundle));
        var block = new Dictionary<string, object?>();
        RewardsUtil.AddAllRewardParams(block, sums);
        block["reward_items"] = Json.Write(sums);
        // Chest names are read from the bundle itself and not from the sums, and the field is
        // missing when there is no chest.
        if (RewardsUtil.GetChestsRewards(bundle.Rewards) is { Count: > 0 } chests)
            block["reward_chest"] = Json.Write(chests.Select(chest => chest.Name));
        return block;
    }

    /// <summary>
    /// Passes null for the user, so no cooldown is reported. duration is the event's full length,
    /// not the time left: three days give 4,320 minutes. max_amount counts the configured rounds,
    /// and the grand prize is reported for a streak quest only.
    /// </summary>
    private void OnTournamentActivated(TournamentActivatedPayload activated) => Send(activated.EventId, "activating tournament in", () => CreateEvent("special_event_activated")
        .AddParams(GetCommonTournamentsAnalyticProperties(activated.EventId, activated.Data, null))
        .AddParam("duration", Minutes(activated.Data.EndDate - activated.Data.StartDate))
        .AddParam("creative", activated.Data.Theme?.Id)
        .AddParam("max_amount", activated.Data.Leaderboard?.TournamentRoundsConfig?.Count)
        .AddParam("repeat_ind", activated.Data.Settings.RepeatLastRound == TournamentLiveOpConst.True ? 1 : 0)
        .AddParamIfNotNull("reward_items", activated.Data.IsStreakQuest ? activated.Data.Settings.GrandPrizeDisplay : null));

    /// <summary>
    /// Reports the full length of the event as duration, beside the time_left that the common block
    /// brings.
    /// </summary>
    private void OnTournamentBadgeAppears(TournamentIconShowedPayload shown) => Send(shown.EventId, "on showed tournament badge in", () =>
        CreateBadgeEvent("badge_in", shown.EventId, shown.Data, shown.UserStateData, shown.roundIndex).AddParam("duration", Minutes(shown.Data.EndDate - shown.Data.StartDate)));

    /// <summary>
    /// Size, score and rank are added by hand, because badge events build on the common block and
    /// not on the tooltip data that holds these fields.
    /// </summary>
    private void OnTournamentBadgeClicked(TournamentIconClickedPayload click) => Send(click.EventId, "on tournament badge clicked in", () =>
        WithIndicator(CreateBadgeEvent("badge_clicked", click.EventId, click.Data, click.UserState, click.roundIndex), click.badgeIndicationEnabled, click.badgeIndicationShowing)
            .AddParam("current_size", click.CurrentLeaderboardSize).AddParam("points_balance", click.UserState.Score).AddParam("rank", click.UserState.Rank));

    private void OnTournamentPopupDisplayed(TournamentPopupShownPayload shown) => Send(shown.EventId, "on display tournament popup in", () =>
        WithIndicator(CreatePopupEvent("special_event_popup_displayed", shown.CommonPayload, shown.RoundRewards), shown.badgeIndicationEnabled, shown.badgeIndicationShowing));

    /// <summary>
    /// The maximum size goes out when the popup closes and is not part of the displayed report.
    /// </summary>
    private void OnTournamentPopupClosed(TournamentPopupClosePayload closed) => Send(closed.CommonPayload.EventId, "on closing tournament popup in", () =>
        CreatePopupEvent("special_event_popup_closed", closed.CommonPayload, closed.RoundRewards).AddParamIfNotNull("max_size", MaxSize(closed.CommonPayload)));

    private void OnTournamentPopupClicked(TournamentPopupClickedPayload click) => Send(click.CommonPayload.EventId, "on clicked inside tournament popup in", () =>
        CreatePopupEvent("special_event_popup_clicked", click.CommonPayload, click.RoundRewards).AddParam("clicked_button", click.ButtonSource));

    /// <summary>
    /// user_index is the number of rounds played. No prizes are passed, so the report has no reward
    /// fields.
    /// </summary>
    private void OnTournamentAreYouSureShown(TournamentAnalyticsCommonPayload common) => Send(common.EventId, "on tournament are you sure in", () =>
        CreatePopupEvent("are_you_sure_popup_displayed", common).AddParamIfNotNull("max_size", MaxSize(common)).AddParam("user_index", common.UserStateData.PlayedRounds));

    private void OnTournamentPreLevelBannerPopupShown(TournamentAnalyticsCommonPayload common) => Send(common.EventId, "on tournament pre level banner popup shown in", () =>
        CreatePopupEvent("pre_level_banner_impression", common).AddParam("index", common.UserStateData.Round).AddParam("user_index", common.UserStateData.PlayedRounds));

    /// <summary>
    /// clicked_button repeats the impression source, as this payload has no button of its own.
    /// </summary>
    private void OnTournamentPreLevelBannerPopupClicked(TournamentAnalyticsCommonPayload common) => Send(common.EventId, "on tournament pre level banner popup shown in", () =>
        CreatePopupEvent("pre_level_banner_click", common)
            .AddParam("index", common.UserStateData.NextRound).AddParam("user_index", common.UserStateData.PlayedRounds).AddParam("clicked_button", common.Source));

    private void OnTournamentFtueStepStarted(TournamentFtueStepStartedPayload step) => Send(step.CommonPayload.EventId, "on FTUE Tournament analytics", () =>
        CreateStepEvent("tutorial_step_started", step.CommonPayload, step.StepName, step.StepIndex));

    private void OnTournamentFtueStepCompleted(TournamentFtueStepCompletedPayload step) => Send(step.CommonPayload.EventId, "on FTUE Tournament analytics", () =>
        CreateStepEvent("tutorial_step_completed", step.CommonPayload, step.StepName, step.StepIndex));

    /// <param name="moment">What is reported, in the words of the log.</param>
    private void Send(string eventId, string moment, Func<IAnalyticsEvent> create, [CallerMemberName] string handler = "")
    {
        // Without an id no event is built, and the moment's wording appears in this log alone.
        // Otherwise create runs inside Try, so a failure while reading the payload is logged like
        // one while sending. CallerMemberName fills in the handler with the calling method, such
        // as OnTournamentBadgeClicked.
        if (string.IsNullOrEmpty(eventId))
            logger.Error($"Error {moment} {handler}. eventId is NULL", TournamentLiveOpConst.Tournament);
        else
            Reporting.Try(() => create().Send(), e => logger.Error($"Error reporting {handler}. {e.Message}", TournamentLiveOpConst.Tournament));
    }

    /// <summary>
    /// Builds on the common block alone, so steps carry no page name, rank or score.
    /// </summary>
    private IAnalyticsEvent CreateStepEvent(string name, TournamentAnalyticsCommonPayload common, string step, int index) => CreateEvent(name)
        .AddParams(GetCommonTournamentsAnalyticProperties(common.EventId, common.TournamentLiveOpData, common.UserStateData))
        .AddParam("name", step).AddParam("step", index).AddParam("source", common.Source);

    /// <summary>
    /// Shares its fields with the tooltips: a field added to GetTournamentToolTipAnalyticsData
    /// shows up in the popup and banner reports too.
    /// </summary>
    private IAnalyticsEvent CreatePopupEvent(string name, TournamentAnalyticsCommonPayload common, GenericRewardsData? rewards = null) =>
        CreateEvent(name).AddParams(GetTournamentToolTipAnalyticsData(common)).AddParams(GetRewardsAnalyticProperties(rewards));

    /// <summary>
    /// A completed round is split into win and lose by IsWinner. Statuses outside the three named
    /// ones, such as BeforeLb, give an empty badge_state.
    /// </summary>
    private IAnalyticsEvent CreateBadgeEvent(string name, string eventId, TournamentLiveOpData data, LeaderboardUserStateData user, int round) => CreateEvent(name)
        .AddParams(GetCommonTournamentsAnalyticProperties(eventId, data, user))
        .AddParam("theme_id", data.Theme?.Id).AddParam("group_type", LiveOpConst.LiveOp).AddParam("index", round).AddParam("state", "unlocked")
        .AddParam("badge_state", user.Status switch
        {
            LeaderboardUserStatus.Completed => user.IsWinner ? "win" : "lose",
            LeaderboardUserStatus.Started => "in_progress",
            LeaderboardUserStatus.PreEnroll => "before_join",
            _ => "",
        });

    /// <summary>
    /// The reports and tooltips of this service all start from this block, so a change here reaches
    /// every one of them. user is null on activation.
    /// </summary>
    private Dictionary<string, object?> GetCommonTournamentsAnalyticProperties(string eventId, TournamentLiveOpData data, LeaderboardUserStateData? user)
    {
        // Read once, so that time_left and cooldown are measured from the same moment.
        var now = timeProvider.ServerTimeInMilliseconds;
        var block = new Dictionary<string, object?>
        {
            ["event_id"] = eventId, ["type"] = data.EventType, ["sub_type"] = data.EventSubType, ["start_date"] = data.StartDate, ["end_date"] = data.EndDate,
            ["time_left"] = Math.Max(0, Minutes(data.EndDate - now)),
        };
        // The field appears once an expiry time is set, and stays at 0 after that time has passed.
        // An expiry of 150,000 at time 90,000 gives 1 minute.
        if (user is { CooldownExpireTime: > 0 })
            block["cooldown"] = Math.Max(0, Minutes(user.CooldownExpireTime - now));
        return block;
    }
}
