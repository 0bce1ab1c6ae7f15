using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Base.Common;

// The steps of an attempt.
public static partial class EventManager
{
    /// <summary>An attempt is about to be built.</summary>
    public static event Action<LevelEntranceDetails>? PreLevelInitializeEvent;

    /// <summary>The level stands, perhaps still behind the curtain.</summary>
    public static event Action<LevelEntranceDetails>? LevelInitializeEvent;

    /// <summary>The player may act. A restored attempt takes its saved state back now.</summary>
    public static event Action<LevelEntranceDetails>? LevelStartEvent;

    /// <summary>The attempt has failed; the player may still play on.</summary>
    public static event Action<LevelLostEventParams>? LevelFailEvent;

    /// <summary>The player plays on.</summary>
    public static event Action<LevelReviveParams>? LevelReviveEvent;

    /// <summary>Another attempt at the same level has started.</summary>
    public static event Action<LevelEntranceDetails>? LevelRestartEvent;

    /// <summary>The level is won, and the progress has moved on.</summary>
    public static event Action<LevelWinParams>? LevelWinEvent;

    /// <summary>The player has left the level.</summary>
    public static event Action<LevelCancelParams>? LevelCancelledEvent;

    public static void InvokePreLevelInitializeEvent(LevelEntranceDetails details) => PreLevelInitializeEvent?.Invoke(details);

    public static void InvokeLevelInitializeEvent(LevelEntranceDetails details) => LevelInitializeEvent?.Invoke(details);

    public static void InvokeLevelStartEvent(LevelEntranceDetails details) => LevelStartEvent?.Invoke(details);

    public static void InvokeLevelFailEvent(LevelLostEventParams lost) => LevelFailEvent?.Invoke(lost);

    public static void InvokeLevelReviveEvent(LevelReviveParams revived) => LevelReviveEvent?.Invoke(revived);

    public static void InvokeLevelRestartEvent(LevelEntranceDetails details) => LevelRestartEvent?.Invoke(details);

    public static void InvokeLevelWonEvent(LevelWinParams won) => LevelWinEvent?.Invoke(won);

    public static void InvokeLevelCancelledEvent(LevelCancelParams cancelled) => LevelCancelledEvent?.Invoke(cancelled);
}
