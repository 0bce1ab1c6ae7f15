using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels;

/// <summary>Something covers the running level: its time stands still.</summary>
public sealed class LevelPauseSignal : Signal;

public sealed class LevelContinueSignal : Signal;

/// <summary>The level's clock has been stopped, by whatever.</summary>
public sealed class OnLevelPauseSignal : Signal;

/// <summary>Nothing covers the level any more.</summary>
public sealed class ZeroLockCounterReachedSignal : Signal;

/// <summary>Whether the level takes the player's taps.</summary>
public sealed class EnableUserInputSignal : Signal<bool>;
