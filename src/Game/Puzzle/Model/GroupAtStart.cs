namespace Oravine.Game.Puzzle.Model;

/// <summary>
/// A group of cells as it stood when its level began, in its own order. What is shot away piece by piece is drawn by it,
/// however much of it is left.
/// </summary>
public sealed record GroupAtStart(IReadOnlyList<GridPoint> Cells, int Health);
