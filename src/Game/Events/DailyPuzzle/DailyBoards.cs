using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The boards for daily puzzles. Each month brings them in another order, so that no picture comes twice in it.</summary>
public sealed class DailyBoards(VedevIvuveConfiguration configuration)
{
    private readonly BoardFolder _folder = new("daily-boards", configuration);

    public LevelModel GetLevel(DateTime day)
    {
        var order = Enumerable.Range(0, _folder.Count).ToArray();
        new Random(day.Year * 12 + day.Month).Shuffle(order);
        return new() { boardModels = [new() { id = order[(day.Day - 1) % order.Length] }] };
    }

    /// <summary>A level names its board, or has its number.</summary>
    public VedevIvuveLevelLayout Read(LevelModel level)
    {
        var board = level.boardModels.FirstOrDefault();
        var named = _folder.IndexOf(board?.assetRef);
        return _folder.Read(named >= 0 ? named : board?.id ?? 0);
    }
}
