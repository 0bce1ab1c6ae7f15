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

    public VedevIvuveLevelLayout Read(LevelModel level) => _folder.Read(level.boardModels.FirstOrDefault()?.id ?? 0);
}
