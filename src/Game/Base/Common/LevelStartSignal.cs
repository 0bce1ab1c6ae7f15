namespace Oravine.Game.Base.Common;

/// <summary>An attempt begins, whatever kind of level it is for.</summary>
public sealed class LevelStartSignal : Signal;
