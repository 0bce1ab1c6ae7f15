using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;

namespace Oravine.Game.Puzzle.View.Holder;

/// <summary>
/// The row of places where shooters with bullets left wait. Its first places belong to the locks that are left, the
/// shooters stand on those behind them.
/// </summary>
public sealed class VedevIvuveHolderView(VedevIvuveMachinesView machines) : Component, IFixedUpdate
{
    private const float MachineSpacing = 1.95f;
    private const float MaxHolderWidth = 8.4f;

    // At this distance places stand side by side without touching.
    private const float FullSizeSpacing = 1.75f;
    private const float MachineYOffset = 0.08f;
    private const float MoveDuration = 0.3f;
    private const float SuperBoosterSlotShiftDelay = 0.3f;

    private static readonly Color SuperBoosterSlot = Color.Lerp(Palette.Paper, Palette.Yellow, 0.5f);

    private readonly Subscriptions _subscriptions = new();
    private readonly List<VedevIvuveHolderSlotView> _slots = [];
    private readonly Dictionary<VedevIvuveMachineView, (Tween Tween, Vector3 Target)> _moves = [];
    private readonly HashSet<VedevIvuveMachineView> _returning = [];
    private LevelContext? _level;
    private bool _isWarned;

    public int SlotCount => _slots.Count;

    /// <summary>What sits on the locked slots.</summary>
    public HolderLockedElements? LockedElements { get; private set; }

    public void Initialize(LevelContext level)
    {
        _level = level;
        _isWarned = false;
        AddSlots(level.State.CurrentHolderCapacity.Value);
        for (var i = 0; i < _slots.Count; i++)
            PlaceSlot(i);
        LockedElements = new(level.Pool, Owner, slot => _slots[slot].Owner);
        LockedElements.Spawn(level.State, _slots.Count);
        for (var i = 0; i < level.State.MachineHolder.Count; i++)
            machines.GetMachine(level.State.MachineHolder[i])?.StandInHolder(GetSlotWorldPosition(i));

        level.State.CurrentHolderCapacity.OnValueChanged += OnHolderCapacityChanged;
        _subscriptions
            .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnMachinePlaced)
            .On(SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>(), OnMachineReturned)
            .On(SignalBus.Get<VedevIvuveHolderReorderedSignal>(), UpdateHolderPositions)
            .On(SignalBus.Get<VedevIvuveMergeBoosterActivatedSignal>(), OnMachinesMerged)
            .On(SignalBus.Get<VedevIvuveMachinesMovedToExtraHolderSignal>(), OnMachinesMovedToExtraHolder)
            .On(SignalBus.Get<VedevIvuveSetActiveHolderWarningSignal>(), OnWarning)
            .On(SignalBus.Get<SuperChameleonActivatedSignal>(), OnSuperBoosterExtraSlotApplied);
    }

    public void Cleanup()
    {
        _level!.State.CurrentHolderCapacity.OnValueChanged -= OnHolderCapacityChanged;
        _subscriptions.Clear();
        LockedElements!.Cleanup();
        foreach (var slot in _slots)
            slot.Owner.Destroy();
        _slots.Clear();
        _moves.Clear();
        _returning.Clear();
        _level = null;
    }

    /// <summary>Where the holder's shooter of this index stands, in the world.</summary>
    public Vector3 GetSlotWorldPosition(int index) =>
        Owner.ToWorld(SlotPosition(index + _level!.State.HolderSlotsLocked) + new Vector3(0, MachineYOffset, 0));

    /// <summary>The shooter on a place that is counted from the left, or -1.</summary>
    public int GetMachineIdInSlot(int slot)
    {
        var index = slot - _level!.State.HolderSlotsLocked;
        return index >= 0 && index < _level.State.MachineHolder.Count ? _level.State.MachineHolder[index] : -1;
    }

    public void FixedUpdate()
    {
        if (_level is not { State: var state })
            return;
        var isFull = _isWarned || state.MachineHolder.Count >= state.UsableHolderCapacity;
        foreach (var slot in _slots)
        {
            if (isFull)
                slot.TurnHighlightOn();
            else
                slot.TurnHighlightOff();
        }
    }

    /// <summary>Sends every shooter of the holder to its place.</summary>
    public void UpdateHolderPositions()
    {
        LockedElements!.CloseUp(_level!.State);
        var holder = _level.State.MachineHolder;
        for (var i = 0; i < holder.Count; i++)
        {
            if (machines.GetMachine(holder[i]) is { } machine)
                MoveToSlot(machine, i);
        }
    }

    private void MoveToSlot(VedevIvuveMachineView machine, int index)
    {
        if (_returning.Contains(machine) || machine.IsBeingDestroyed || machine.IsAloft)
            return;
        var target = GetSlotWorldPosition(index);
        var isMoving = _moves.TryGetValue(machine, out var move) && move.Tween.IsActive;
        if (Vector3.DistanceSquared(isMoving ? move.Target : machine.Owner.WorldPosition, target) < 0.0001f)
            return;
        _moves[machine] = (machine.AnimateRepositionToHolder(target), target);
    }

    private void OnMachineReturned(int machineId)
    {
        if (machines.GetMachine(machineId) is not { } machine)
            return;
        _returning.Add(machine);
        machine.ReturnToHolder(() =>
        {
            var index = _level?.State.MachineHolder.IndexOf(machineId) ?? -1;
            return index < 0 ? machine.Owner.WorldPosition : GetSlotWorldPosition(index);
        }).OnKill(() =>
        {
            _returning.Remove(machine);
            if (_level != null)
                UpdateHolderPositions();
        });
        UpdateHolderPositions();
    }

    private void OnMachinePlaced(VedevIvuveMachineClickedSignal.Source source, int machineId)
    {
        if (machines.GetMachine(machineId) is { } machine)
            _moves.Remove(machine);
        UpdateHolderPositions();
    }

    private void OnMachinesMerged(IReadOnlyList<MergeInfo> merges)
    {
        _level!.Configuration.MergerBoosterSound.Play();
        UpdateHolderPositions();
        foreach (var merge in merges)
        {
            var index = _level.State.MachineHolder.IndexOf(merge.TargetMachineId);
            if (index < 0 || machines.GetMachine(merge.TargetMachineId) is not { } target)
            {
                _level.Container.Resolve<ILogger>().Error($"Holder animation failed, can't find target machine on the holder {merge.TargetMachineId}", "VedevIvuve");
                continue;
            }

            foreach (var id in merge.MergedMachineIds)
                machines.GetMachine(id)?.PlayMergeAnimation(GetSlotWorldPosition(index));
            if (_level.World.GetEntity(merge.TargetMachineId)?.GetComponent<ShooterComponent>().Amount.Value > 0)
                target.PlayMergeFinishedAnimation();
        }
    }

    // The others close up; the extra row fetches its own.
    private void OnMachinesMovedToExtraHolder(IReadOnlyList<int> machineIds) => UpdateHolderPositions();

    private void OnWarning(bool isWarned) => _isWarned = isWarned;

    private void OnHolderCapacityChanged(int capacity)
    {
        var former = _slots.Count;
        AddSlots(capacity);

        // The super booster's slot waits for its own moment.
        if (IsOfSuperBooster(capacity - 1))
        {
            _slots[^1].PlayHide();
            return;
        }

        _level!.Configuration.ExtraSlotBoosterSound.Play();
        MakeRoomFrom(former);
        for (var i = former; i < _slots.Count; i++)
            _slots[i].PlayShow(SlotScale, MoveDuration / 2);
    }

    private void OnSuperBoosterExtraSlotApplied() => ShowSuperBoosterSlot(SignalBus.Get<SuperChameleonActivatedSignal>().IsActivationLevel).Forget();

    private async Task ShowSuperBoosterSlot(bool isActivationLevel)
    {
        if (_slots.Count == 0)
            return;
        if (isActivationLevel)
        {
            await Wait.Seconds(SuperBoosterSlotShiftDelay, DestroyToken);
            MakeRoomFrom(_slots.Count - 1);
            _slots[^1].PlayHide();
            await Wait.Seconds(MoveDuration, DestroyToken);
            _slots[^1].PlayShow(SlotScale);
            return;
        }

        for (var i = 0; i < _slots.Count; i++)
            PlaceSlot(i);
    }

    /// <summary>Moves the slots before this one aside; it and those after it are new and stand on their places at once.</summary>
    private void MakeRoomFrom(int firstNew)
    {
        for (var i = 0; i < _slots.Count; i++)
        {
            if (i >= firstNew)
            {
                PlaceSlot(i);
                continue;
            }

            _slots[i].Owner.MoveTo(SlotPosition(i), MoveDuration).Ease(Ease.OutQuad);
            _slots[i].Owner.ScaleTo(SlotScale, MoveDuration).Ease(Ease.OutQuad);
        }

        UpdateHolderPositions();
    }

    // A holder never loses slots during a level.
    private void AddSlots(int capacity)
    {
        while (_slots.Count < capacity)
        {
            var color = IsOfSuperBooster(_slots.Count) ? _level!.Theme?.SuperBoosterHolderSlot ?? SuperBoosterSlot : _level!.Theme?.HolderSlot ?? Palette.Paper;
            var slot = VedevIvuveHolderSlotView.Build($"Slot_{_slots.Count}", color);
            Owner.Add(slot);
            _slots.Add(slot.Get<VedevIvuveHolderSlotView>()!);
        }
    }

    private bool IsOfSuperBooster(int slot) => slot == _level!.Configuration.MaxHolderCapacity
        && _level.Container.TryResolve<ISuperBoosterInLevelService>() is { WasAppliedThisLevel: true, IsFeatureActiveAndUnlocked: true };

    private void PlaceSlot(int slot) => (_slots[slot].Owner.Position, _slots[slot].Owner.Scale) = (SlotPosition(slot), new(SlotScale));

    private float SlotScale => Math.Min(1, SlotDistance / FullSizeSpacing);

    // Shorter rows spread out, longer ones close up.
    private float SlotDistance
    {
        get
        {
            var spread = MathF.Max(0.7f, 1 - 0.1f * (_slots.Count - _level!.Configuration.MaxHolderCapacity));
            return MathF.Min(MachineSpacing * spread, MaxHolderWidth / Math.Max(1, _slots.Count - 1));
        }
    }

    private Vector3 SlotPosition(int slot) => new((slot - (_slots.Count - 1) / 2f) * SlotDistance, 0, 0);
}
