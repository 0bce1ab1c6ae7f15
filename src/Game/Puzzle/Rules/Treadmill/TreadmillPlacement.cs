using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Queue;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Puzzle.Rules.Treadmill;

/// <summary>Decides whether a tapped shooter may go onto the treadmill, and puts it there, alone or with its glued group.</summary>
public sealed class TreadmillPlacement(
    BoardClock clock,
    VedevIvuveConfiguration configuration,
    TreadmillController treadmill,
    TreadmillTrays trays,
    VedevIvuveConnectedShootersController connectedShooters,
    VedevIvuveHolderController holder,
    VedevIvuvePairedBlockerController pairs,
    ILogger logger) : IVedevIvuveService
{
    private const string Tag = "VedevIvuveTreadmill";

    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private VedevIvuveLevelLayout _layout = null!;
    private VedevIvuveLevelState _state = null!;
    private CancellationTokenSource _placements = new();

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _layout = layout;
        _state = state;
        _subscriptions
            .On(SignalBus.Get<VedevIvuveMachineClickedSignal>(), OnMachineClicked)
            .On(SignalBus.Get<VedevIvuvePlayOnActivatedSignal>(), OnPlayOnActivated)
            .On(SignalBus.Get<VedevIvuveLevelFailedSignal>(), CancelPlacements);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        CancelPlacements();
        _layout = null!;
        _state = null!;
    }

    /// <summary>
    /// Puts a shooter onto the treadmill whose place there is already taken into account. Members of a glued group
    /// tell their turn; they were lifted together.
    /// </summary>
    public void AddMachineToTreadmill(Source source, int machineId, int connectedSequenceIndex = -1)
    {
        if (_state.World.GetEntity(machineId) is not { } machine || !machine.HasComponent<ShooterComponent>())
            return;

        var wasCovered = machine.HasComponent<HiddenShooterComponent>() || machine.HasComponent<LockedComponent>();
        _state.World.RemoveComponentFromEntity<HiddenShooterComponent>(machineId);
        _state.World.RemoveComponentFromEntity<LockedComponent>(machineId);
        if (source is Source.Queue or Source.ShooterPicker && (wasCovered || !IsHead(machineId)))
            SignalBus.Get<VedevIvuveMachineBecameHeadSignal>().Invoke(machineId);

        SignalBus.Get<VedevIvuveRemoveItemFromQueueSignal>().Invoke(machineId);
        treadmill.Take(machineId);
        _state.ExtraHolder.Remove(machineId);
        holder.OnMachinePlacedOnTreadmill(machineId);
        _state.UpdateTotalMachineCount();
        SignalBus.Get<VedevIvuveMachineBeforePlaceOnTreadmillSignal>().Invoke(source, machineId);
        if (source != Source.ShooterPicker || connectedSequenceIndex >= 0)
        {
            SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Invoke(source, machineId);
            return;
        }

        // A play-on may take it off the treadmill before the claw has it.
        SignalBus.Get<VedevIvuveClawLiftsSignal>().Invoke(machineId);
        clock.Board.After(configuration.ShootersAnimationsConfiguration.ClawLiftDuration, () =>
        {
            if (_state.TreadmillMachines.Contains(machineId))
                SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Invoke(source, machineId);
        });
    }

    /// <summary>Puts the members of a glued group onto the treadmill, one shortly after the other. Their places are already taken.</summary>
    public async Task AddConnectedMachinesToTreadmillAsync(IReadOnlyList<int> machineIds, Source source, int groupId)
    {
        var state = _state;
        var token = _placements.Token;
        var waiting = new List<int>(machineIds);
        var placed = 0;
        state.MachineGroupsBeingAddedToConveyor.Add(groupId);
        try
        {
            if (source == Source.ShooterPicker)
            {
                SignalBus.Get<VedevIvuveClawLiftsSignal>().Invoke(machineIds[0]);
                await clock.Board.Wait(configuration.ShootersAnimationsConfiguration.ClawLiftDuration, token);
            }
            foreach (var id in machineIds)
            {
                if (placed > 0)
                    await clock.Movement.Wait(configuration.ShootersAnimationsConfiguration.QueueConnectedShootersDelay, token);
                waiting.Remove(id);

                // A member that was destroyed on the way has given back its place itself.
                if (state.World.GetEntity(id) is not { } machine)
                    continue;
                if (machine.HasComponent<HiddenShooterComponent>())
                {
                    state.RevealHiddenShooter(id);
                    SignalBus.Get<VedevIvuveMachineBecameHeadSignal>().Invoke(id);
                }
                AddMachineToTreadmill(source, id, placed++);
            }
            await clock.Movement.Wait(BoardClock.TickSeconds, token);
        }
        catch (OperationCanceledException)
        {
            // If the set was cleared meanwhile, the treadmill has been recounted already.
            if (state.MachineGroupsBeingAddedToConveyor.Contains(groupId))
                state.TreadmillMachineCount.Value -= waiting.Count(id => state.World.GetEntity(id) != null);
        }
        finally
        {
            state.MachineGroupsBeingAddedToConveyor.Remove(groupId);
        }
    }

    /// <summary>Sends half of a pair straight to its other half, if that waits somewhere. This takes no place on the treadmill.</summary>
    public bool TryRedirectToPairedPartner(Source source, int machineId)
    {
        if (!pairs.TryFindPartner(machineId, out var partnerId))
            return false;
        SignalBus.Get<VedevIvuveRemoveItemFromQueueSignal>().Invoke(machineId);
        pairs.SendToPartner(machineId, partnerId);
        SignalBus.Get<VedevIvuveMachineBeforePlaceOnTreadmillSignal>().Invoke(source, machineId);
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Invoke(source, machineId);
        return true;
    }

    private void OnMachineClicked(Source source, int machineId)
    {
        // Half of a pair that the other half is on its way to stays where it is.
        if (_state.World.GetEntity(machineId) is not { } machine || !machine.HasComponent<ShooterComponent>() || pairs.IsClaimedForMeeting(machineId))
            return;
        if (machine.HasComponent<LockedComponent>() && WhyLocked(source, machine) is { } lockedReason)
        {
            Deny(machineId, lockedReason);
            return;
        }
        if (_state.MachineGroupsBeingAddedToConveyor.Count > 0)
            return;

        var members = connectedShooters.GetConnectedMachines(machineId);
        if (members.Count > 1 && !MayGroupGo(source, machineId, members))
            return;

        if (TryRedirectToPairedPartner(source, machineId))
            return;

        if (!trays.HasAvailable(members.Count))
        {
            Deny(machineId, MachineClickDeniedReason.TreadmillFull);
            return;
        }

        _state.TreadmillMachineCount.Value += members.Count;
        if (members.Count > 1)
            AddConnectedMachinesToTreadmillAsync(members, source, connectedShooters.GetGroupId(machineId)).Forget(Tag);
        else
            AddMachineToTreadmill(source, machineId);
    }

    // The shooter picker takes locked shooters too, unless their unlock condition is still open.
    private MachineClickDeniedReason? WhyLocked(Source source, Entity machine)
    {
        if (source != Source.ShooterPicker)
            return trays.HasAvailable(1)
                ? MachineClickDeniedReason.Other
                : MachineClickDeniedReason.TreadmillFull;
        return machine.TryGetComponent<GroupComponent>(out var group)
            && _layout.UnlockConditions.Find(condition => condition.Id == group.GroupId) is { } condition
            && condition.Progress.Value < condition.Goal
                ? MachineClickDeniedReason.Locked
                : null;
    }

    private bool MayGroupGo(Source source, int machineId, List<int> members)
    {
        if (members.Find(_state.TreadmillMachines.Contains) is > 0 and var riding)
        {
            logger.Info($"Cannot select connected machine {machineId} - machine {riding} from same group is already on treadmill", Tag);
            return false;
        }
        if (source == Source.Queue && !connectedShooters.AreAllConnectedMachinesAvailable(machineId))
        {
            Deny(machineId, MachineClickDeniedReason.NotAtHead);
            logger.Info(
                $"Cannot select connected machine group {connectedShooters.GetGroupId(machineId)} - not all machines are at head of queue or consecutive in same column",
                Tag);
            return false;
        }
        if (connectedShooters.IsAnyConnectedMachineLocked(machineId))
        {
            Deny(machineId, MachineClickDeniedReason.Locked);
            return false;
        }
        return true;
    }

    private bool IsHead(int machineId)
        => _state.MachineQueue.Find(column => column.Contains(machineId)) is not { } column || column[0] == machineId;

    private void OnPlayOnActivated()
    {
        _state.MachineGroupsBeingAddedToConveyor.Clear();
        CancelPlacements();
    }

    private void CancelPlacements()
    {
        var cancelled = _placements;
        _placements = new CancellationTokenSource();
        cancelled.Cancel();
        cancelled.Dispose();
    }

    private static void Deny(int machineId, MachineClickDeniedReason reason)
        => SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Invoke(machineId, reason);
}
