using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

/// <summary>What may be going on in a level that a booster has to wait for.</summary>
public enum InputActionType
{
    Hint = 0,
    Shuffle = 1,
    Undo = 2,
    SuperUndo = 3,
    Magnet = 4,
    Placement = 5,
    Plane = 6,
    Spring = 7,
    Tutorial = 8,
    SuperBooster = 9,
}

/// <summary>Decides whether a booster may start. Locks and running actions end with their level; a booster that is switched off stays so.</summary>
public sealed class BoosterInputService : IListener
{
    private static readonly BoosterType[] Boosters = [BoosterType.Propeller, BoosterType.Merger, BoosterType.Claw, BoosterType.AddSlot];

    private readonly List<string> _lockers = [];
    private readonly Dictionary<BoosterType, bool> _enabled = Boosters.ToDictionary(booster => booster, _ => true);
    private readonly Dictionary<InputActionType, int> _runningInputActions = [];
    private Dictionary<BoosterType, List<Func<bool>>> _conditions = [];

    /// <summary>While it is set, no booster starts.</summary>
    public bool TakingTileFromBoardEnabled { get; set; }

    public static bool AllTrue(IEnumerable<Func<bool>> conditions) => conditions.All(condition => condition());

    public void Listen(Subscriptions signals) => signals.On<LevelStartSignal>(ResetLocks);

    public void ResetLocks()
    {
        _lockers.Clear();
        _runningInputActions.Clear();
    }

    public void Lock(string id)
    {
        if (!_lockers.Contains(id))
            _lockers.Add(id);
    }

    public void Unlock(string id) => _lockers.Remove(id);

    /// <param name="reason">Who has held a lock longest.</param>
    public bool IsLocked([NotNullWhen(true)] out string? reason) => (reason = _lockers.FirstOrDefault()) != null;

    public void RecordInputActionStart(InputActionType type) => _runningInputActions[type] = _runningInputActions.GetValueOrDefault(type) + 1;

    public void RecordInputActionEnd(InputActionType type) => _runningInputActions[type] = _runningInputActions.GetValueOrDefault(type) - 1;

    public void SetTakingTileFromBoard(bool value) => TakingTileFromBoardEnabled = value;

    public void Enable(BoosterType booster) => _enabled[booster] = true;

    public void Disable(BoosterType booster) => _enabled[booster] = false;

    public void SetEnabledAll(bool isEnabled)
    {
        foreach (var booster in Boosters)
            _enabled[booster] = isEnabled;
    }

    /// <summary>Only after <see cref="ClearConditions"/>. Conditions are held for who asks; they stop no booster.</summary>
    public void AddCondition(BoosterType booster, Func<bool> condition) => _conditions[booster].Add(condition);

    public void ClearConditions() => _conditions = Boosters.ToDictionary(booster => booster, _ => new List<Func<bool>>());

    public bool CanStartBooster(BoosterType booster) => !TakingTileFromBoardEnabled && !IsLocked(out _) && _enabled[booster] && !IsAnyBoosterRunning();

    public bool IsAnyBoosterRunning() => _runningInputActions.Values.Any(count => count > 0);

    /// <summary>No blocker of this puzzle keeps a booster from starting.</summary>
    public bool IsAnyBoosterBlockerExists(BoosterType booster) => false;

    public bool CanTakeTileFromBoard() => !IsAnyBoosterRunning();
}

[RootInstaller]
public sealed class BoosterInputInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<BoosterInputService>().AsInterfacesAndSelf();
}
