namespace Oravine.Game.Puzzle.Model.Signals;

/// <summary>One bullet: who fired it, where on the lap (0 to 1), its colour, and what it will do to its target.</summary>
/// <param name="ColorId">The shooter's colour; for a joker, the shooter colour that fits the target.</param>
/// <param name="GroupId">The target's group, or 0.</param>
/// <param name="GroupCellsDestroyed">The cells that die with the target, or null.</param>
public sealed record VedevIvuveBulletFiredSignalPayload(
    int MachineId,
    float PathProgress,
    int ColorId,
    VedevIvuveCellData TargetCell,
    int RemainingHealth,
    bool Destroyed,
    int GroupId = 0,
    bool GroupDestroyed = false,
    IReadOnlyList<VedevIvuveCellData>? GroupCellsDestroyed = null);

/// <summary>What a bullet, a firework or an unlock did to the cell that it reached; for a grouped cell the health is the group's.</summary>
public sealed record VedevIvuveBulletHitPayload(
    VedevIvuveCellData Target,
    int RemainingHealth,
    bool Destroyed,
    int GroupId = 0,
    bool GroupDestroyed = false,
    IReadOnlyList<VedevIvuveCellData>? GroupCellsDestroyed = null);

/// <summary>One damaged cell, the shooter that hit it, and what became of the cell and its group.</summary>
/// <param name="CellColorId">The cell's colour, or -1.</param>
/// <param name="GroupId">The cell's group, or 0.</param>
/// <param name="InitialGroupSize">The group's members before the hit.</param>
public sealed record VedevIvuveCellDamagedPayload(
    int X,
    int Y,
    int Damage,
    int RemainingHealth,
    bool Destroyed,
    int ShooterEntityId,
    int ShooterColorId,
    int CellColorId,
    int GroupId = 0,
    bool GroupDestroyed = false,
    IReadOnlyList<VedevIvuveCellData>? GroupCellsDestroyed = null,
    string? ViewTypeId = null,
    int InitialGroupSize = 0);

/// <summary>A blocker in the queue took a hit.</summary>
public sealed record VedevIvuveBlockerDamagedPayload(string? BlockerViewTypeId, int BlockerGroupId);

/// <summary>A collectable was collected and its cells cleared.</summary>
public sealed record VedevIvuveCollectableCollectedPayload(int CollectableEntityId, int GroupId, IReadOnlyList<GridPoint> ClearedCells);

/// <summary>A colour-changing group took its next colour.</summary>
public sealed record VedevIvuveColorPhaseChangedPayload(int GroupId, int NewColorIndex);

/// <summary>The place of a cupcake that left its tray.</summary>
public sealed record VedevIvuveCupcakeRemovedPayload(int UnitIndex);

/// <summary>A shooter or another queue item is about to go: how, and from where.</summary>
public sealed record VedevIvuveDestroyMachineSignalPayload(
    int EntityId,
    VedevIvuveMachineDestroyAnimationType AnimationType,
    VedevIvuveMachineDestroyLocation DestroyLocation);

public enum VedevIvuveMachineDestroyAnimationType
{
    Normal = 0,
    Merger = 1,
    Propeller = 2,
    None = 3,
}

public enum VedevIvuveMachineDestroyLocation
{
    Queue = 0,
    Holder = 1,
    ExtraHolder = 2,
    Propeller = 3,
    Treadmill = 4,
}

/// <summary>A holder slot came free because its collectable was collected.</summary>
public sealed record VedevIvuveHolderLockReleasedPayload(int GroupId, int CollectableEntityId, int LockEntityId);

/// <summary>A shooter with several colours moved on to its next.</summary>
public sealed record VedevIvuveShooterColorLayerChangedPayload(int OldColorIndex, int NewColorIndex);

/// <summary>Blockers leave the player without a move: the kind to blame, every kind involved, and how many block.</summary>
public sealed record VedevIvuveBlockerDeadlockPayload(
    BlockerType SelectedBlockerType,
    IReadOnlyList<BlockerType> AllBlockerSources,
    int BlockingBlockersCount);

/// <summary>The joker shooters that a pre-booster made.</summary>
public sealed record VedevIvuveJokerActivatedSignalPayload(IReadOnlyList<int> JokerMachineIds, int TransferredBullets);

/// <summary>A nesting jelly split into shooters of its colours left.</summary>
public sealed record VedevIvuveNestingJellySplitSignalPayload(int SourceMachineId, IReadOnlyList<int> NewMachineIds);
