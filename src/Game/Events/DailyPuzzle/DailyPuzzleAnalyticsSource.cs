/*
 * Answers the analytics from the calendar and the standing: the day played, the state of this
 * month's missions and the boards of the day. These are read afresh at each call, whereas the
 * times are pushed in through SetTimeValues and kept, so they read 0 until it has been called.
 */
using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Tells the game's events and stats of the day that is played, and of this month's missions.</summary>
public sealed class DailyPuzzleAnalyticsSource(IDailyPuzzleController calendar, IDailyPuzzleStanding standing) : IDailyPuzzleAnalytics, IBoardIdsSource
{
    private int _duration;
    private int _timeLeft;

    public GameState GameState => GameState.DAILYQUEST;

    public string AnalyticsGameState => standing.AnalyticsGameState;

    /// <summary>Every day is a board of the puzzle.</summary>
    public bool IsFindingQuilloAlgo => false;

    public DateTime PlayedDay => calendar.CurrentSelectedDay;

    public DailyMissionProgress? Missions
    {
        get
        {
            if (standing.CurrentMission is not var (points, target))
                return null;

            var (missions, done) = (calendar.GetMissions(calendar.Today), calendar.GetCompletedDays(calendar.Today));
            // With targets of 5, 10 and 20 and 12 days done, two of three missions count as
            // completed. Target goes before points here, the reverse of their order in the
            // standing.
            return new(missions.Count, missions.Count(mission => mission.TargetPoint <= done), target, points, done);
        }
    }

    public string GetAnalyticsValueForSelectedLevelsAlgo() => "daily_puzzle";

    public void SetTimeValues(float duration, float timeLeft) => (_duration, _timeLeft) = ((int)duration, (int)timeLeft);

    public IReadOnlyDictionary<string, object?> AddTimeRelatedParameters(LevelStatus status)
    {
        var values = new Dictionary<string, object?> { ["daily_puzzle_time"] = _duration.ToString(CultureInfo.InvariantCulture) };
        // The time left is told only once the level has begun.
        if (status != LevelStatus.Start)
            values["time_left"] = _timeLeft.ToString(CultureInfo.InvariantCulture);
        return values;
    }

    /// <summary>
    /// Boards 12 and 7 give "12-7", and a day without a level gives null.
    /// </summary>
    public string? GetBoardIds() =>
        calendar.GetQuest(PlayedDay).levelModel is { } level ? string.Join('-', level.boardModels.Select(board => board.id)) : null;
}
