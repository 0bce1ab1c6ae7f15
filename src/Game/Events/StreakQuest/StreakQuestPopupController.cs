/*
 * Stands between a streak quest page and the quest's service. Its properties read the service
 * afresh at each call, while the constructor keeps the quest's id and a set of report values from
 * the moment of opening. The page calls OpenInfoAsync for the explanation and CloseAsync before it
 * goes itself, so that the explanation doesn't stay behind. ReportDisplayed and ReportClosed send
 * at most one report each, and the second needs the first. StreakQuestPopupAnalytics builds the
 * values they send.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>Holds what a page of the quest shows, opens the explanation on top of the map, and reports the page as the quest stood when it opened.</summary>
public sealed class StreakQuestPopupController
{
    private readonly StreakQuestPopupData _data;
    private readonly LiveEventAnalyticsService _analytics;
    private readonly CancellationToken _token;
    private readonly string _questId;
    private readonly OnlineGaeEvent? _analyticsEvent;
    /// <summary>
    /// Null when the constructor failed to build the values, which turns both reports off.
    /// </summary>
    private readonly Dictionary<string, object?>? _analyticsParameters;
    /// <summary>
    /// Set while the explanation is being opened. It bars a second opening and lets CloseAsync wait
    /// for the one under way.
    /// </summary>
    private Task<IPopupView?>? _infoOpening;
    private IPopupView? _infoView;
    private bool _closing;
    private bool _displayReported;
    private bool _closeReported;

    /// <param name="token">Ends with the page.</param>
    public StreakQuestPopupController(StreakQuestPopupData data, LiveEventAnalyticsService analytics, CancellationToken token)
    {
        (_data, _analytics, _token) = (data, analytics, token);
        // Kept so that IsOver can tell this quest from a successor. It stands outside the try, so
        // a failure here reaches the caller.
        _questId = Quest.GenerateEventId();
        try
        {
            _analyticsEvent = Quest.CreateGaeEventStat("popup_displayed", "defaultTheme");
            _analyticsParameters = StreakQuestPopupAnalytics.CreateParameters(
                _analyticsEvent, Quest.GenerateConfigurationId(), Quest.GetStreakQuestMultiplier(), Quest.GetStreakQuestWinStreak(), data.IsInfo, data.IsFtue, Stages);
        }
        catch (Exception e)
        {
            // A page opens also where it can't be reported.
            CoreLogger.LogException(e);
        }
    }

    public int Points => Quest.GetGoldenTile();

    public int Target => Quest.GetCurrentStepTargetGoldenTileCount();

    public IReadOnlyList<int> Multipliers => Quest.GetStreakQuestMultipliers();

    public int MultiplierIndex => Quest.GetStreakQuestMultiplierIndex();

    public IReadOnlyList<ImprovedGoldenTileQuestStep> Stages => Quest.GetStreakQuestStages();

    /// <summary>
    /// A negative index from the service counts as the first stage.
    /// </summary>
    public int CurrentStage => Math.Max(0, Quest.GetCurrentGoldenTileQuestStepIndex());

    /// <summary>Another quest has taken the place of the one that the page shows.</summary>
    public bool IsOver => Quest.GenerateEventId() != _questId;

    public int RemainingSeconds => Math.Max(0, Quest.GetRemainingDurationAsSeconds());

    private GoldenTileServiceProxy Quest => _data.Service;

    private string Page => _data.IsInfo ? "Info" : "Map";

    public async Task OpenInfoAsync()
    {
        // Refuses while the page closes, while an explanation is on its way and while one is open.
        // After the explanation has been closed it can be opened again.
        if (_closing || _infoOpening != null || _infoView is { IsClosed: false })
            return;
        try
        {
            // Copies the page's data with IsInfo changed, so the service and the FTUE flag carry
            // over. The task is kept before it is awaited, for CloseAsync to find.
            _infoOpening = _data.PopupService.ShowAsync(StreakQuestPopupFlow.Asset, _data with { IsInfo = true }, _token);
            _infoView = await _infoOpening;
        }
        catch (OperationCanceledException)
        {
            // The map has been closed meanwhile.
        }
        finally
        {
            _infoOpening = null;
        }
    }

    /// <summary>Closes the explanation, also one that is still on its way.</summary>
    public async Task CloseAsync()
    {
        // Set before the first wait, so no new explanation can start while this method waits for
        // the old one.
        _closing = true;
        try
        {
            // Awaits the same task as OpenInfoAsync and stores its result here too, so closing
            // doesn't depend on which of the two goes on first.
            if (_infoOpening is { } opening)
                _infoView = await opening;
        }
        catch (OperationCanceledException)
        {
            // It has not come.
        }

        if (_infoView is { IsClosed: false } info)
            await info.CloseAsync();
    }

    public void ReportDisplayed()
    {
        // The flag is set before sending, so a report that fails isn't tried again.
        if (_closing || _displayReported || _analyticsParameters == null)
            return;
        _displayReported = true;
        Report(_analytics.SendSpecialEventPopupDisplayedStat);
    }

    public void ReportClosed()
    {
        // A page that was closed before it was reported as shown sends nothing at all.
        if (!_displayReported || _closeReported)
            return;
        _closeReported = true;
        Report(_analytics.SendSpecialEventPopupClosedStat);
    }

    private void Report(Action<OnlineGaeEvent, string, Dictionary<string, object?>> send)
    {
        try
        {
            // Worked out at each sending, unlike the other values. Whole minutes are kept, so 90.5
            // becomes 90, and an event that has ended gives 0. Both fields are set here, because
            // ReportDisplayed has checked the parameters.
            _analyticsParameters!["time_left"] = Math.Max(0, (int)(_analyticsEvent!.endTime - ServerClock.Current.UtcNow).TotalMinutes);
            send(_analyticsEvent, Page, _analyticsParameters);
        }
        catch (Exception e)
        {
            // A failed report is logged and goes no further, so opening and closing carry on.
            CoreLogger.LogException(e);
        }
    }
}

/// <summary>What the reports of the quest's pages tell.</summary>
public static class StreakQuestPopupAnalytics
{
    /// <param name="stages">Told on the map alone.</param>
    public static Dictionary<string, object?> CreateParameters(
        OnlineGaeEvent gaeEvent, string configurationId, int multiplier, int streak, bool isInfo, bool isFtue, IReadOnlyList<ImprovedGoldenTileQuestStep> stages)
    {
        var parameters = new Dictionary<string, object?>
        {
            ["configuration_id"] = configurationId,
            ["start_date"] = Milliseconds(gaeEvent.startTime),
            ["end_date"] = Milliseconds(gaeEvent.endTime),
            ["gae_event_id"] = gaeEvent.eventId,
            ["gae_multiplier"] = multiplier,
            ["gae_streak"] = streak,
            ["gae_mission_index"] = gaeEvent.missionIndex,
            ["current_mission_index"] = gaeEvent.missionIndex,
            ["mission_target"] = gaeEvent.currentMissionTarget,
            ["current_points_in_mission"] = gaeEvent.currentMissionProgress,
            ["is_ftue"] = isFtue ? 1 : 0,
            ["state"] = gaeEvent.State,
        };
        // The stages are written as one JSON text, with indexes from 0, although the cards on the
        // map are numbered from 1.
        if (!isInfo)
            parameters["rewards_configuration"] = Json.Write(stages.Select((stage, index) =>
                new { mission_index = index, mission_target = stage.targetGoldenTileCount, reward_items = StreakQuestRewards.Of(stage) }));
        return parameters;
    }

    /// <summary>
    /// Brings the time to UTC first, then gives Unix milliseconds.
    /// </summary>
    private static long Milliseconds(DateTime time) => new DateTimeOffset(Stage.Clock.ToUtc(time)).ToUnixTimeMilliseconds();
}
