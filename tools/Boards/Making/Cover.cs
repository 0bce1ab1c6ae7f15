using Oravine.Tools.Boards.Solving;

namespace Oravine.Tools.Boards.Making;

/// <summary>Something that shields cells until one of these things has happened.</summary>
internal sealed record Cover(int Group)
{
    /// <summary>The type of the key that has to come to the head of its column.</summary>
    public string? Key { get; init; }

    /// <summary>So many cells have to go.</summary>
    public int? Cells { get; init; }

    /// <summary>Shooters of these colours have to be used up.</summary>
    public int[]? Cupcakes { get; init; }

    public bool IsFreedByClearLine { get; init; }

    /// <summary>Whether it opens by itself now, after so many shooters of each colour.</summary>
    public bool IsDue(BoardSketch board, int[] usedUp)
        => Cells <= board.CellsCleared
            || Cupcakes?.GroupBy(color => color).All(color => usedUp[color.Key] >= color.Count()) == true
            || IsFreedByClearLine && board.IsFree(Group);
}
