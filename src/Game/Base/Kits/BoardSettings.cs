namespace Oravine.Game.Base.Kits;

/// <summary>The measures to which the camera fits a board.</summary>
/// <param name="gridLenght">A cell's side in the world.</param>
public sealed record BoardSettings(float gridLenght, Vector2 layerOfset, GridPoint gridSize);
