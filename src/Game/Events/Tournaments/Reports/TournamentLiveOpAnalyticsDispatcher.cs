/*
 * Turns the raw triggers that an event's views raise into reports that carry the event's standing.
 * The constructor subscribes to the shared trigger signal; a trigger of this event goes to
 * SendAnalyticSignal, which gathers the common payload and raises the signal that fits the
 * trigger's type. TournamentsAnalyticsService listens to those signals and builds the analytics
 * events from them. UpdateData and SetTournamentLiveOpViewData replace what the next report reads,
 * and DeinitializeAnalyticSignal ends the listening.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Rounds;
using Oravine.Game.Events.Tournaments.Tutorials;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using static Oravine.Game.Events.Tournaments.TournamentAnalyticTriggerType;

namespace Oravine.Game.Events.Tournaments.Reports;

/// <summary>Adds one event's standing to what its views tell. The flow listens too, so it is never switched off.</summary>
public sealed class TournamentLiveOpAnalyticsDispatcher
{
    public const string LeaderboardPage = "LeaderboardPopup";

    private readonly string _eventId;
    private readonly ITournamentStatesProvider _states;
    private readonly ITournamentRoundConfigController _rounds;
    private readonly IGenericProgressService _progress;
    private readonly Subscriptions _subscriptions = new();
    private TournamentLiveOpData _data;
    /// <summary>
    /// Null until the views hand it over; until then the indicator counts as off.
    /// </summary>
    private TournamentLiveOpViewData? _viewData;

    public TournamentLiveOpAnalyticsDispatcher(
        string eventId, TournamentLiveOpData data, ITournamentStatesProvider states, ITournamentRoundConfigController rounds, IGenericProgressService progress,
        ILogger logger)
    {
        (_eventId, _data, _states, _rounds, _progress) = (eventId, data, states, rounds, progress);
        _subscriptions.On(SignalBus.Get<TournamentAnalyticTriggerSignal>(), trigger =>
        {
            // The signal is shared by the events, so each dispatcher drops triggers with another
            // id.
            if (trigger.EventId != eventId)
                return;
            const string name = nameof(TournamentLiveOpAnalyticsDispatcher);
            // Building the payload reads config, progress and states, so the whole send runs
            // inside Try: a failure is logged with the trigger type instead of reaching the view
            // that raised the trigger.
            Reporting.Try(
                () => SendAnalyticSignal(trigger),
                e => logger.Error($"[{name}] There is error of sending analytic for {trigger.TriggerType} in event {eventId}. The Error: {e.Message}", "TournamentAnalyticsDispatcher"));
        });
    }

    /// <summary>
    /// Null for the other event types, and also for a race whose current round has no config or no
    /// prize for rank 1.
    /// </summary>
    private GenericRewardsData? FirstRankRewards => _data.IsRace ? _rounds.GetRoundConfig(_states.CurrentRoundIndex)?.RewardsOf(1) : null;

    private bool IsIndicatorOn => _viewData?.BadgeIndicatorEnabled.Value == true;

    public void SetTournamentLiveOpViewData(TournamentLiveOpViewData viewData) => _viewData = viewData;

    public void UpdateData(TournamentLiveOpData data) => _data = data;

    public void DeinitializeAnalyticSignal() => _subscriptions.Clear();

    /// <summary>
    /// Takes pageName as given: the event prefix is added in SendAnalyticSignal, so outside callers
    /// must pass the full name. Missing data becomes defaults: a blank user state without a table
    /// entry, and 0 for either size, where a maximum of 0 is later read as unknown.
    /// </summary>
    public TournamentAnalyticsCommonPayload GetAnalyticsCommonPayload(string pageName, string source) => new(
        _eventId, _data, _progress.GetData(_eventId), _states.CurrentUserLeaderboardStateData ?? new(), source, _states.GetLeaderboardStateData()?.UsersStates?.Count ?? 0,
        _rounds.GetRoundConfig(_states.CurrentRoundIndex)?.LeaderboardSize ?? 0, pageName);

    /// <summary>
    /// Gives the page without its event prefix. Badge and activation triggers also fall through to
    /// "Ftue", but their payloads leave the page out.
    /// </summary>
    private static string PageOf(TournamentAnalyticTriggerType trigger) => trigger switch
    {
        InfoPopupAppeared or InfoPopupClosed => "InfoPopup",
        JoinPopupAppeared or JoinPopupClosed or JoinXButtonClicked or JoinPlayButtonClicked => "JoinPopup",
        FtuePopupAppeared or FtuePopupClosed => "FtuePopup",
        EndPopupAppeared or EndPopupClosed or EndPopupClaimButtonClicked or EndPopupContinueButtonClicked or EndPopupXButtonClicked => "EndRoundPopup",
        CompetitorsPopupAppeared or CompetitorsPopupClosed => "CompetitorsPopup",
        LeaderboardPopupAppeared or LeaderboardPopupClosed or LeaderboardInfoButtonClicked or LeaderboardXButtonClicked => LeaderboardPage,
        AreYouSurePopupDisplayed => "AreYouSurePopup",
        PreLevelBannerDisplayed or PreLevelBannerClicked => "PreLevelBanner",
        _ => "Ftue",
    };

    /// <summary>
    /// Asked for click triggers only. A click not named here is reported as a press of the X, so a
    /// new button needs its own arm.
    /// </summary>
    private static string ButtonOf(TournamentAnalyticTriggerType trigger) => trigger switch
    {
        JoinPlayButtonClicked => "play_clicked",
        LeaderboardInfoButtonClicked => LiveOpConst.InfoClicked,
        EndPopupClaimButtonClicked => "claim_clicked",
        EndPopupContinueButtonClicked => "got_it_clicked",
        _ => LiveOpConst.XClicked,
    };

    /// <summary>
    /// The arms are tried from the top, so a hand or info trigger gets its fixed name and index
    /// even if its payload describes a step itself. A trigger without a step yields an empty name
    /// and -1.
    /// </summary>
    private static (string Name, int Index) StepOf(TournamentAnalyticTriggerPayload trigger) => trigger switch
    {
        { TriggerType: FtueHandShown or FtueHandRemoved } => ("hand", 1),
        { TriggerType: FtueInfoClicked or FtueInfoClosed } => ("info", 2),
        TournamentFtueAnalyticTriggerPayload step => (step.StepDescription, step.StepIndex),
        _ => ("", -1),
    };

    /// <summary>
    /// Race is what remains when the three checks fail. The prefix is joined to the page, so "Race"
    /// and "JoinPopup" give "RaceJoinPopup".
    /// </summary>
    private string GetPrefixPageName() => _data.IsTournament ? "Tournament" : _data.IsStreakQuest ? "StreakQuest" : _data.IsRushRace ? "RushRace" : "Race";

    private void SendAnalyticSignal(TournamentAnalyticTriggerPayload trigger)
    {
        var type = trigger.TriggerType;
        var common = GetAnalyticsCommonPayload(GetPrefixPageName() + PageOf(type), trigger.ImpressionSource);
        var (user, step) = (common.UserStateData, StepOf(trigger));
        switch (type)
        {
            case TournamentActivated:
                SignalBus.Get<TournamentActivatedSignal>().Invoke(new(_eventId, _data));
                break;
            case BadgeAppeared:
                SignalBus.Get<TournamentIconShownSignal>().Invoke(new(_eventId, _data, _states.CurrentRoundIndex, user, user.IsWinner));
                break;
            case BadgeClicked:
                SignalBus.Get<TournamentIconClickedSignal>().Invoke(
                    new(_eventId, common.CurrentLeaderboardSize, _data, user, _states.CurrentRoundIndex, IsIndicatorOn, _states.IsBadgeIndicationShowing));
                break;
            // The ranges here and below compare the enum's numeric values, so they rest on the
            // order in which its members are declared. Adding or moving a member inside a range
            // changes which signal it raises.
            case >= InfoPopupAppeared and <= LeaderboardPopupAppeared:
                SignalBus.Get<TournamentPopupShownSignal>().Invoke(new(common, _eventId, _data, IsIndicatorOn, _states.IsBadgeIndicationShowing, FirstRankRewards));
                break;
            case >= InfoPopupClosed and <= LeaderboardPopupClosed:
                SignalBus.Get<TournamentPopupCloseSignal>().Invoke(new(common, FirstRankRewards));
                break;
            case >= JoinXButtonClicked and <= EndPopupXButtonClicked:
                SignalBus.Get<TournamentPopupClickedSignal>().Invoke(new(common, ButtonOf(type), FirstRankRewards));
                break;
            case AreYouSurePopupDisplayed:
                // The copy changes Source for this report alone; the trigger's own impression
                // source is not passed on.
                SignalBus.Get<TournamentAreYouSurePopupShownSignal>().Invoke(common with { Source = "are_you_sure_opened" });
                break;
            case PreLevelBannerDisplayed:
                SignalBus.Get<TournamentPreLevelBannerPopupShownSignal>().Invoke(common);
                break;
            case PreLevelBannerClicked:
                SignalBus.Get<TournamentPreLevelBannerPopupClickedSignal>().Invoke(common);
                break;
            case FtueHandShown or FtueInfoClicked or StreakQuestFtueStepAppeared:
                SignalBus.Get<TournamentFtueStepStartedSignal>().Invoke(new(common, step.Name, step.Index));
                break;
            // Whatever has no case above ends here, such as FtueHandRemoved and FtueInfoClosed. A
            // new trigger type without its own case would be reported as a completed step.
            default:
                SignalBus.Get<TournamentFtueStepCompletedSignal>().Invoke(new(common, step.Name, step.Index));
                break;
        }
    }
}
