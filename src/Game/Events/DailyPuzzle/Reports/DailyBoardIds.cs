using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.DailyPuzzle.Playing;

namespace Oravine.Game.Events.DailyPuzzle.Reports;

/// <summary>Tells the game's stats which boards a day has.</summary>
public sealed class DailyBoardIds(DailyLevels levels, IDailyPuzzleController calendar) : IBoardIdsSource
{
    public GameState GameState => GameState.DAILYQUEST;

    public string? GetBoardIds() => levels.GetLevel(calendar.PlayedDay)?.GetLevelId();
}
