namespace Oravine.Engine.Maths;

/// <summary>A cell of a grid.</summary>
public readonly record struct GridPoint(int X, int Y);
