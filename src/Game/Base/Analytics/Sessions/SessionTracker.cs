/*
 * Keeps the start and end of a session as Unix seconds in the preferences, so that they outlast
 * the process. Pausing or quitting marks an end; coming to the foreground decides whether that end
 * was final, and if so reports the old session and begins a new one.
 */
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Sessions;

/// <summary>Ends a session when the game has been in the background, or closed, for more than half an hour, and reports it at the return.</summary>
public sealed class SessionTracker(IAppCycleAnalyticsService analytics)
{
    public const string SESSION_START = "session_start";
    public const string SESSION_END = "session_end";

    private const long SecondsBetweenSessions = 1800;

    private static long Now => Stage.Clock.UtcNow.ToUnixTime();

    public void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
            MarkEnd();
        else
            OnAppForeground();
        analytics.SendIsInternetActive(isPaused);
    }

    public void OnApplicationQuit() => MarkEnd();

    public void OnAppForeground()
    {
        var now = Now;
        var (start, end) = (Preferences.Current.GetLong(SESSION_START), Preferences.Current.GetLong(SESSION_END));
        // With an end at 10000, a return at 11800 continues the session and one at 11801 ends it.
        // Had it started at 9400, the reports would be 600 seconds played and 1801 away.
        var isOver = end > 0 && now - end > SecondsBetweenSessions;
        if (isOver && start > 0)
        {
            analytics.SendPrevSessionDuration(end - start);
            analytics.SendLogPreviousSessionStat(now - end);
        }

        // A session that goes on keeps its start; its old end stays until the next pause
        // overwrites it.
        if (!isOver && start > 0)
            return;

        Preferences.Current.Set(SESSION_START, now);
        Preferences.Current.Delete(SESSION_END);
        Preferences.Current.Flush();
    }

    private static void MarkEnd()
    {
        Preferences.Current.Set(SESSION_END, Now);
        // Written out at once, since the process may not run again after a pause or quit.
        Preferences.Current.Flush();
    }
}
