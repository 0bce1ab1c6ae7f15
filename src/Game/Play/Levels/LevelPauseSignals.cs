using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels;

/// <summary>Something covers the running level: its time stands still.</summary>
public sealed class LevelPauseSignal : Signal;

public sealed class LevelContinueSignal : Signal;
