using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Says which board a day plays. Each month brings them in another order, so that no picture comes twice in it.</summary>
public sealed class DailyBoards
{
    private List<(int Id, string File)> Boards => field ??= LevelBuildInSource.List(LevelBuildInSource.DailyFolder);

    public LevelModel GetLevel(DateTime day)
    {
        int[] order = [.. Boards.Select(board => board.Id)];
        new Random(day.Year * 12 + day.Month).Shuffle(order);
        return new() { boardModels = [new() { id = order[(day.Day - 1) % order.Length] }] };
    }

    /// <summary>A configured level has the id of its board, or names it, as "pumpkin".</summary>
    public LevelModel WithIds(LevelModel level) => new()
    {
        duration = level.duration,
        boardModels = Array.ConvertAll(level.boardModels, board => new BoardModel { id = IdOf(board), dif = board.dif, assetRef = board.assetRef }),
    };

    private int IdOf(BoardModel board) =>
        Boards.Find(own => Path.GetFileNameWithoutExtension(own.File) == $"{own.Id}-{board.assetRef}") is (var id, not null) ? id : board.id;
}
