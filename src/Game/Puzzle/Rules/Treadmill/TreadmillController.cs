using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Game.Puzzle.Rules.Treadmill;

/// <summary>
/// The treadmill: it carries shooters round the board, lets them fire, and after a lap sends those with bullets left
/// to the holder. Empty ones are destroyed.
/// </summary>
public sealed class TreadmillController(
    BoardClock clock,
    TreadmillFiring firing,
    TreadmillLandings landings,
    VedevIvuveConnectedShootersController connectedShooters,
    IMachineDestroyer machineDestroyer,
    VedevIvuveHolderController holder,
    Lazy<VedevIvuvePairedBlockerController> pairs) : IVedevIvuveService, IBoardTickable
{
    private readonly Dictionary<int, TreadmillMachine> _machines = [];
    private readonly HashSet<int> _groupsBeingReturned = [];
    private readonly List<int> _snapshot = [];
    private VedevIvuveLevelState? _state;

    /// <summary>Whether part of a glued group has left for the holder while the rest still rides.</summary>
    public bool IsAnyGroupBeingReturned => _groupsBeingReturned.Count > 0;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Subscribe(ForgetAll);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Unsubscribe(ForgetAll);
        ForgetAll();
        _state = null;
    }

    public bool IsStill => _state == null || clock.Movement.IsPaused || _state.TreadmillMachines.Count == 0;

    /// <summary>Takes a shooter onto the treadmill. It moves and fires once it has landed.</summary>
    public void Take(int machineId)
    {
        var progress = new TreadmillProgressComponent();
        _state!.World.AddComponentToEntity(machineId, progress);
        _machines[machineId] = new TreadmillMachine(_state.World.GetEntity(machineId)!, progress);
        _state.TreadmillMachines.Add(machineId);
        _state.UpdateTotalMachineCount();
        _state.TotalShootersPlacedOnTreadmill++;
    }

    /// <summary>The part of its lap that a shooter is seen to have done, between two ticks too.</summary>
    public float GetSeenProgress(int machineId, float secondsSinceTick)
    {
        if (!_machines.TryGetValue(machineId, out var machine))
            return 0f;
        var progress = machine.Progress.PathProgress.Value;
        return IsMoving(machine) ? Math.Min(1f, progress + secondsSinceTick / _state!.CurrentLoopDuration) : progress;
    }

    public void BoardTick()
    {
        if (_state == null || clock.Movement.IsPaused || _state.TreadmillMachines.Count == 0)
            return;

        if (_groupsBeingReturned.Count > 0)
            _groupsBeingReturned.RemoveWhere(HasLeftTreadmill);
        DestroyEmptyMachines();
        Advance();
    }

    /// <summary>Makes a shooter wait where it is for its other half.</summary>
    public void FreezeMachineForPairMeeting(int machineId)
    {
        if (_machines.TryGetValue(machineId, out var machine))
            machine.IsFrozen = true;
    }

    public void UnassignFromTreadmill(int machineId)
    {
        if (_state!.TreadmillMachines.Remove(machineId))
        {
            _state.TreadmillMachineCount.Value--;
            _state.UpdateTotalMachineCount();
        }
        _state.World.RemoveComponentFromEntity<TreadmillProgressComponent>(machineId);
        _machines.Remove(machineId);
    }

    public void DestroyMachineOnTreadmill(
        int machineId, VedevIvuveMachineDestroyAnimationType animationType, VedevIvuveMachineDestroyLocation? forcedLocation)
    {
        SignalBus.Get<VedevIvuveRemoveItemFromQueueSignal>().Invoke(machineId);
        machineDestroyer.DestroyMachine(machineId, animationType, forcedLocation);
        _machines.Remove(machineId);
    }

    private bool IsMoving(TreadmillMachine machine) => machine is { Progress.IsViewReady: true, IsFrozen: false } && !clock.Movement.IsPaused;

    private bool HasLeftTreadmill(int groupId)
        => !connectedShooters.GetEntityIdsByGroupId(groupId).Exists(_state!.TreadmillMachines.Contains);

    private void ForgetAll()
    {
        _machines.Clear();
        _groupsBeingReturned.Clear();
        landings.Clear();
    }

    // A shooter that fired its last bullet is gone already. These were emptied by others, or wait for the rest of their glued group.
    private void DestroyEmptyMachines()
    {
        foreach (var id in Snapshot())
            if (_machines.TryGetValue(id, out var machine) && machine is { HasBullets: false, IsPaired: false })
            {
                machineDestroyer.DestroyMachine(id, VedevIvuveMachineDestroyAnimationType.Normal);
                ForgetIfGone(id);
            }
    }

    private void Advance()
    {
        var step = BoardClock.TickSeconds / _state!.CurrentLoopDuration;
        foreach (var id in Snapshot())
        {
            // Another shooter's shot may have ended this one, or the level.
            if (_state == null)
                return;
            if (!_state.TreadmillMachines.Contains(id))
            {
                _machines.Remove(id);
                continue;
            }
            if (!_machines.TryGetValue(id, out var machine))
                throw new InvalidOperationException($"Can't update machine because we are missing cache for {id}. should never happen, breaks game flow.");
            if (!IsMoving(machine))
                continue;

            machine.Progress.PathProgress.Value += step;
            var isLapOver = machine.Progress.PathProgress.Value >= 1f;
            firing.CheckAlignmentAndFire(machine, isLapOver);
            if (isLapOver)
                EndLap(machine);
            ForgetIfGone(id);
        }
    }

    private void EndLap(TreadmillMachine machine)
    {
        if (_state == null || !_state.TreadmillMachines.Contains(machine.Id))
            return;
        if (machine.IsPaired && pairs.Value.TryGetHolderPartner(machine.Id, out var partner))
        {
            pairs.Value.HandleTreadmillExitTowardHolderPartner(machine.Id, partner);
            return;
        }

        if (_state.IsInFastLoopAnimation.Value)
        {
            SignalBus.Get<VedevIvuveMachineLoopingSignal>().Invoke(machine.Id);
            machine.Progress.PathProgress.Value %= 1f;
            machine.BeginLap();
            return;
        }

        // Another shooter's shot may have taken its last bullet just now.
        if (machine is { HasBullets: false, IsPaired: false })
            machineDestroyer.DestroyMachine(machine.Id, VedevIvuveMachineDestroyAnimationType.Normal);
        if (!_state.TreadmillMachines.Contains(machine.Id))
            return;

        if (connectedShooters.IsConnected(machine.Id))
            _groupsBeingReturned.Add(connectedShooters.GetGroupId(machine.Id));
        SignalBus.Get<VedevIvuveMachineAboutToReturnToHolderSignal>().Invoke(machine.Id);

        // Without a place it waits at the end of its lap and asks again.
        if (_state.TreadmillMachines.Contains(machine.Id) && holder.ReturnMachineToHolder(machine.Id))
            UnassignFromTreadmill(machine.Id);
    }

    private void ForgetIfGone(int machineId)
    {
        if (_state == null || !_state.TreadmillMachines.Contains(machineId))
            _machines.Remove(machineId);
    }

    private List<int> Snapshot()
    {
        _snapshot.Clear();
        _snapshot.AddRange(_state!.TreadmillMachines);
        return _snapshot;
    }
}
