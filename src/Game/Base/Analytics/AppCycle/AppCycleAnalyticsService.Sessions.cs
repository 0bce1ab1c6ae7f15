/*
 * Reports how sessions start, end and resume, whether there is a connection, and how smoothly the
 * game runs. Some methods send just what the caller gives, while others read the state at the
 * moment of the call, such as the reachability, the current screen or the last session's duration.
 * It matters therefore when those are called, as nothing is remembered here.
 */
using Oravine.Game.Base.Analytics.Sessions;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Base.Analytics;

// Sessions, the background, and how smoothly the game runs.
public partial interface IAppCycleAnalyticsService
{
    void SendSoftReload(string reason);

    /// <summary>Its "connection" is true when the device has none; the reports are read that way.</summary>
    void SendIsInternetActive(bool background);

    void SendPrevSessionDuration(float duration);

    void SendLogPreviousSessionStat(float timeDiffBtwnSession);

    void SendOnSessionStartStat();

    void SendSessionEndStat(string reason);

    void SendReturnFromBackgroundStat();

    void SendFrameRateReport(IStatReporter figures);
}

public sealed partial class AppCycleAnalyticsService
{
    /// <summary>
    /// Asks for an immediate flush, which the other events of sessions and frame rate leave at its
    /// default.
    /// </summary>
    public void SendSoftReload(string reason) => CreateEvent("app_soft_reload").AddParam("reason", reason).Send(flushImmediately: true);

    public void SendIsInternetActive(bool background) => CreateEvent("isInternetActive")
        .AddParam("state", background ? "background" : "foreground")
        .AddParam("connection", (Internet.Current.Reachability == Reachability.None).ToAnalyticsBool())
        .Send();

    public void SendPrevSessionDuration(float duration) => CreateEvent("prevSessionDuration").AddParam("duration", duration).Send();

    /// <summary>
    /// Sends the time between two sessions, although its key is duration as in
    /// SendPrevSessionDuration; the event name tells them apart.
    /// </summary>
    public void SendLogPreviousSessionStat(float timeDiffBtwnSession) =>
        CreateEvent("timeDiffBtwnSession").AddParam("duration", timeDiffBtwnSession).Send();

    /// <summary>
    /// The duration is read from the tracker now, so this must be called while the tracker still
    /// holds the previous session.
    /// </summary>
    public void SendOnSessionStartStat() =>
        CreateEvent("OnSessionStart").AddParam("prev_session_duration", SessionDurationTrackerData.GetLastSessionDuration()).Send();

    public void SendSessionEndStat(string reason) => CreateEvent("session_end").AddParam("reason", reason).Send();

    /// <summary>
    /// The screen and the game state are those at the time of the call, not those from when the
    /// game was left.
    /// </summary>
    public void SendReturnFromBackgroundStat() => CreateEvent("return_from_background")
        .AddParam("page_name", AnalyticUtils.GetCurrentScreenAnalyticsName())
        .AddParam("game_state", GameState)
        .Send();

    /// <summary>
    /// The reporter chooses the keys itself by filling a new dictionary, so no figures carry over
    /// from an earlier report. It must be filled before AddParams reads it.
    /// </summary>
    public void SendFrameRateReport(IStatReporter figures)
    {
        var values = new Dictionary<string, object?>();
        figures.AddStat(values);
        CreateEvent("fps_report").AddParams(values).Send();
    }
}
