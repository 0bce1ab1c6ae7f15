using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>The parts of the game that have queues of their own; an action may wait in several.</summary>
[Flags]
public enum SequenceKind
{
    None = 0,
    Loading = 2,
    Lobby = 4,
    Level = 8,
    Curtain = 16,
    Vanity = 32,
    Album = 64,
    MiniGame = 128,
    Expedition = 256,
}

public static class SequenceKinds
{
    /// <summary>Where the player usually is; the other kinds have to be named.</summary>
    public const SequenceKind Any = SequenceKind.Loading | SequenceKind.Lobby | SequenceKind.Level;

    /// <summary>All places where the player acts, for what must not wait until they go elsewhere.</summary>
    public const SequenceKind Played =
        SequenceKind.Lobby | SequenceKind.Level | SequenceKind.Vanity | SequenceKind.Album | SequenceKind.MiniGame | SequenceKind.Expedition;
}

/// <summary>The queues of another kind have become the active ones.</summary>
public sealed class SequenceKindChangedSignal : Signal<SequenceKind>;
