using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model;

/// <summary>
/// The state of one puzzle attempt beside its world: where every shooter is, the capacities and the counters.
/// Shooters, keys, locks and fireworks are named by entity id; rules, boosters and views read and change it.
/// </summary>
public sealed class VedevIvuveLevelState(LevelDifficulty levelDifficulty)
{
    public LevelDifficulty LevelDifficulty { get; } = levelDifficulty;

    /// <summary>The attempt's own source of chance, so that nothing else disturbs it.</summary>
    public Random Chance { get; init; } = new();

    public int GridWidth { get; private set; }
    public int GridHeight { get; private set; }

    /// <summary>The attempt's entities; set once the board's size is known, before anything is created.</summary>
    public VedevIvuveWorld World { get; private set; } = null!;

    /// <summary>The groups on the board as they stood at first, by their ids.</summary>
    public IReadOnlyDictionary<int, GroupAtStart> GroupsAtStart { get; private set; } = new Dictionary<int, GroupAtStart>();

    /// <summary>The queue columns, each with its head first.</summary>
    public List<List<int>> MachineQueue { get; } = [];

    /// <summary>The shooters on the treadmill, in the order in which they were placed.</summary>
    public List<int> TreadmillMachines { get; } = [];

    public List<int> MachineHolder { get; } = [];
    public List<int> ExtraHolder { get; } = [];

    public int MaxTreadmillMachines { get; private set; }
    public BindableProperty<int> TreadmillMachineCount { get; } = new();

    /// <summary>The holder's slots, locked ones included.</summary>
    public BindableProperty<int> CurrentHolderCapacity { get; } = new();

    public int HolderSlotsLocked => World?.CountEntitiesWithComponent<HolderLockComponent>() ?? 0;
    public int UsableHolderCapacity => CurrentHolderCapacity.Value - HolderSlotsLocked;

    /// <summary>The board cells still to clear; the level is won at 0.</summary>
    public BindableProperty<int> RemainingCells { get; } = new();

    public BindableProperty<int> CellsDestroyed { get; } = new();

    /// <summary>Everything left in the queue, on the treadmill and in the holders; keys, locks and fireworks count too.</summary>
    public BindableProperty<int> TotalMachinesRemaining { get; } = new();

    /// <summary>The treadmill has switched to its fast loop at the end of the level.</summary>
    public BindableProperty<bool> IsInFastLoopAnimation { get; } = new();

    /// <summary>Seconds that one lap takes.</summary>
    public float CurrentLoopDuration { get; private set; }

    public float GameplayTimeElapsed { get; set; }

    public Dictionary<string, bool> BoosterStates { get; } = [];

    public int HolderReachedFullCount { get; set; }
    public int TotalShootersPlacedOnTreadmill { get; set; }
    public int TotalShootersTapped { get; set; }
    public int ShootersOneClickRemoved { get; set; }

    /// <summary>Every shooter that ever came back to the holder.</summary>
    public HashSet<int> MachinesReturnedToHolder { get; } = [];

    /// <summary>The glued groups that are on their way to the treadmill.</summary>
    public HashSet<int> MachineGroupsBeingAddedToConveyor { get; } = [];

    /// <summary>For each shooter colour, the cell colours that it hits.</summary>
    public IReadOnlyDictionary<int, HashSet<int>>? MachineToPixelColorMap { get; private set; }

    /// <summary>For each cell colour, the shooter colour that hits it.</summary>
    public IReadOnlyDictionary<int, int>? PixelToMachineColorMap { get; private set; }

    /// <summary>The shortest time between two taps on shooters; 0 for none.</summary>
    public int MachineClickCooldownMs { get; private set; }

    public void InitializeGrid(int width, int height, VedevIvuveWorld world)
    {
        GridWidth = width;
        GridHeight = height;
        World = world;
    }

    /// <summary>To be called once all groups stand, before anything is played.</summary>
    public void RememberGroups() => GroupsAtStart = World.GetEntitiesWithComponent<GroupComponent>()
        .Where(member => member.HasComponent<PositionComponent>() && !member.HasComponent<QueueItemComponent>())
        .GroupBy(member => member.GetComponent<GroupComponent>().GroupId)
        .ToDictionary(group => group.Key, group => new GroupAtStart(
            [
                .. group.OrderBy(member => member.GetComponent<GroupComponent>().SequenceIndex).Select(member => member.GetComponent<PositionComponent>())
                    .Select(place => new GridPoint(place.X, place.Y)),
            ],
            VedevIvuveWorldUtilities.GetGroupHealth(World, group.Key)));

    public void SetMaxTreadmillMachines(int count) => MaxTreadmillMachines = count;

    public void SetMachineClickCooldownMs(int milliseconds) => MachineClickCooldownMs = milliseconds;

    public void SetConveyorDuration(float seconds) => CurrentLoopDuration = seconds;

    public void EnterFastLoopAnimation() => IsInFastLoopAnimation.Value = true;

    public void SetColorMappings(IReadOnlyDictionary<int, HashSet<int>> machineToPixels, IReadOnlyDictionary<int, int> pixelToMachine)
    {
        MachineToPixelColorMap = machineToPixels;
        PixelToMachineColorMap = pixelToMachine;
    }

    public void UpdateTotalMachineCount()
    {
        var total = TreadmillMachines.Count + MachineHolder.Count + ExtraHolder.Count;
        foreach (var column in MachineQueue)
            total += column.Count;
        TotalMachinesRemaining.Value = total;
    }

    /// <summary>The bullets that a shooter has left; 0 for anything else.</summary>
    public int BulletsOf(int machineId)
        => World.GetEntity(machineId) is { } machine && machine.TryGetComponent<ShooterComponent>(out var shooter) ? shooter.Amount.Value : 0;

    public bool IsMachineInQueue(int machineId)
    {
        foreach (var column in MachineQueue)
            if (column.Contains(machineId))
                return true;
        return false;
    }

    public void RevealHiddenShooter(int machineId) => World.RemoveComponentFromEntity<HiddenShooterComponent>(machineId);
}
