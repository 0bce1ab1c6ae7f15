using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Tells the game's events and stats of the day that is played, and of this month's missions.</summary>
public sealed class DailyPuzzleAnalyticsSource(IDailyPuzzleController calendar, IDailyPuzzleStanding standing) : IDailyPuzzleAnalytics, IBoardIdsSource
{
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
            return new(missions.Count, missions.Count(mission => mission.TargetPoint <= done), target, points, done);
        }
    }

    public string? GetBoardIds() =>
        calendar.GetQuest(PlayedDay).levelModel is { } level ? string.Join('-', level.boardModels.Select(board => board.id)) : null;
}
