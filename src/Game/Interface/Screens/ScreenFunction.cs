namespace Oravine.Game.Interface.Screens;

/// <summary>A companion that the catalogue gives a screen when it is built.</summary>
public abstract class ScreenFunction;
