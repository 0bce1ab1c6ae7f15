using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels;

/// <summary>An attempt begins, whatever kind of level it is for.</summary>
public sealed class LevelStartSignal : Signal;

/// <summary>The board stands and its attempt is open. A restored attempt takes its saved state back now.</summary>
public sealed class LevelAttemptStartedSignal : Signal;
