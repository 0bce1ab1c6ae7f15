using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels;

/// <summary>An attempt begins, whatever kind of level it is for.</summary>
public sealed class LevelStartSignal : Signal;
