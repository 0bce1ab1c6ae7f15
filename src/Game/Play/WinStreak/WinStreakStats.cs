/*
 * Brings the streak into analytics by two routes. WinStreakStats fills a dictionary for the game
 * stats and logs the press of the lobby button; WinStreakParameters adds fields to single events.
 * Both ask IWinStreakService at the moment of the call and keep no copy.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Analytics.Parameters;

namespace Oravine.Game.Play.WinStreak;

/// <summary>The streak's share of the game stats.</summary>
/// <param name="stats">It asks this class in turn.</param>
public sealed class WinStreakStats(IWinStreakService streak, Lazy<GameStatsManager> stats) : IGameStatsSource
{
    /// <summary>
    /// Sends null, not 0, as timeLeft when the streak has no remaining time to report. The Lazy is
    /// opened only on the press, which keeps the two classes from needing each other while they are
    /// being built.
    /// </summary>
    public void OnLobbyButtonDown() => stats.Value.LogWithStats("OnWinStreakLobbyClick", new() { ["timeLeft"] = GetTimeLeft(out var seconds) ? seconds : null });

    public bool GetTimeLeft(out int seconds) => streak.TryGetRemainingDurationAsSeconds(out seconds);

    public void AddStat(GameStatsGroup group, Dictionary<string, object?> dictionary)
    {
        if (group == GameStatsGroup.WinStreak)
            streak.AddStat(dictionary);
    }
}

/// <summary>Tells with every event how long the streak is, and in which event it runs.</summary>
public sealed class WinStreakParameters(IWinStreakService streak) : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        // Without this check, an event sent before the kind is chosen would carry the count of the
        // disabled placeholder.
        if (!streak.IsInitialized())
            return;
        if (group == ParameterGroup.WinStreak)
            analyticsEvent.AddParam("win_streak", streak.GetDirectWinStreakCount());
        // The checks run from left to right: an id is asked for only in the right group and while
        // the streak is active, and without an id none of the three fields is added.
        if (group == ParameterGroup.FortunePath && streak.IsActive() && streak.TryGenerateEventId(out var id))
        {
            analyticsEvent
                .AddParam("fortune_path_event_id", id)
                .AddParam("fortune_path_configuration_id", id)
                .AddParam("fortune_path_step", streak.GetCurrentWinStreak());
        }
    }
}
