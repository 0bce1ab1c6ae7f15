namespace Oravine.Game.Puzzle.Model;

/// <summary>A board cell and its colour.</summary>
public readonly record struct VedevIvuveCellData(int X, int Y, int ColorIndex);
