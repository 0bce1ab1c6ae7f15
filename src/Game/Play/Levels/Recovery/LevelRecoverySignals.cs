using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>A snapshot was read and decoded.</summary>
public sealed class LevelRecoverySnapShotSignal : Signal;

/// <summary>The snapshot was discarded, and why.</summary>
public sealed class LevelRecoveryInvalidatedSignal : Signal<string>;

/// <summary>The snapshot can't be used, and the game starts over.</summary>
public sealed class LevelSnapshotCorruptedSignal : Signal;

/// <summary>A step on the way into the restored level.</summary>
public sealed class LevelRecoveryFlowSignal : Signal<string>;

/// <summary>The restored level could not be entered.</summary>
public sealed class LevelRecoveryFailedSignal : Signal;

/// <summary>A write has ended: its status and the reason.</summary>
public sealed class LevelRecoverySnapShotSavedSignal : Signal<string, string>;

/// <summary>A restored attempt goes on, but its board can't be played again and begins anew.</summary>
public sealed class LevelRecoveryBoardLostSignal : Signal;

/// <summary>Whether the next pass of the saving loop has something new to save.</summary>
public sealed class LevelRecoveryModeSaveTriggerSignal : Signal<bool>;

internal static class LevelRecoveryLog
{
    public const string Tag = "LevelRecoveryMode";
}
