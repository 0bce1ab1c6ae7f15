using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels;

/// <summary>A failed level plays on.</summary>
public sealed class LevelReviveSignal : Signal;
