using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Treadmill;

namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>Brings the two sides of a pair shooter together. They vanish when they meet.</summary>
public sealed class VedevIvuvePairedBlockerController(
    BoardClock clock, VedevIvuveConfiguration configuration, Lazy<TreadmillController> treadmill) : IVedevIvuveService
{
    private readonly Dictionary<int, int> _meetings = [];
    private VedevIvuveLevelState _state = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Subscribe(OnMachinePlaced, SignalCallbackPhase.PostLate);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Unsubscribe(OnMachinePlaced);
        _meetings.Clear();
        _state = null!;
    }

    /// <summary>True from the moment when one half sets off until both are gone.</summary>
    public bool IsClaimedForMeeting(int machineId) => _meetings.ContainsKey(machineId);

    /// <summary>The half that this one meets just now.</summary>
    public bool TryGetMeeting(int machineId, out int partnerId) => _meetings.TryGetValue(machineId, out partnerId);

    /// <summary>The other half to go to: one in the holder first, then on the treadmill, then in the extra holder.</summary>
    public bool TryFindPartner(int machineId, out int partnerId)
        => TryGetHolderPartner(machineId, out partnerId)
            || TryGetPartner(_state.TreadmillMachines, machineId, out partnerId)
            || TryGetPartner(_state.ExtraHolder, machineId, out partnerId);

    public bool TryGetHolderPartner(int machineId, out int partnerId) => TryGetPartner(_state.MachineHolder, machineId, out partnerId);

    public void SendToPartner(int moverId, int partnerId)
    {
        var isOnTreadmill = _state.TreadmillMachines.Contains(partnerId);
        if (isOnTreadmill)
            treadmill.Value.FreezeMachineForPairMeeting(partnerId);
        Meet(moverId, partnerId, isOnTreadmill ? VedevIvuveMachineDestroyLocation.Treadmill : null, null).Forget("PairedBlocker");
    }

    public void HandleTreadmillExitTowardHolderPartner(int moverId, int partnerId)
    {
        treadmill.Value.UnassignFromTreadmill(moverId);
        Meet(moverId, partnerId, null, VedevIvuveMachineDestroyLocation.Treadmill).Forget("PairedBlocker");
    }

    // Both halves of a glued group come to the treadmill, one after the other.
    private void OnMachinePlaced(VedevIvuveMachineClickedSignal.Source source, int machineId)
    {
        if (!TryGetPartner(_state.TreadmillMachines, machineId, out var partnerId))
            return;
        treadmill.Value.FreezeMachineForPairMeeting(partnerId);
        treadmill.Value.UnassignFromTreadmill(machineId);
        Meet(machineId, partnerId, VedevIvuveMachineDestroyLocation.Treadmill, VedevIvuveMachineDestroyLocation.Treadmill).Forget("PairedBlocker");
    }

    private async Task Meet(
        int moverId, int targetId, VedevIvuveMachineDestroyLocation? targetLocation, VedevIvuveMachineDestroyLocation? moverLocation)
    {
        (_meetings[moverId], _meetings[targetId]) = (targetId, moverId);
        LeaveGroup(moverId);
        LeaveGroup(targetId);
        var timing = configuration.ShootersAnimationsConfiguration;
        var travelSeconds = timing.PairMeetTravel.PrepareDelay + timing.PairMeetTravel.Duration;
        SignalBus.Get<VedevIvuvePairTravelsSignal>().Invoke(moverId, targetId, travelSeconds);

        // A half that waits on the treadmill stands still there, but its place is free for others at once.
        if (targetLocation == VedevIvuveMachineDestroyLocation.Treadmill)
            treadmill.Value.UnassignFromTreadmill(targetId);

        await clock.Movement.Wait(travelSeconds + timing.PairMeetDuration);
        treadmill.Value.DestroyMachineOnTreadmill(moverId, VedevIvuveMachineDestroyAnimationType.Normal, moverLocation);
        treadmill.Value.DestroyMachineOnTreadmill(targetId, VedevIvuveMachineDestroyAnimationType.Normal, targetLocation);
        SignalBus.Get<VedevIvuvePairedBlockerDestroyedSignal>().Invoke(moverId);
        _meetings.Remove(moverId);
        _meetings.Remove(targetId);
    }

    // Shooters glued to this half stay in the queue and stop waiting for it.
    private void LeaveGroup(int machineId)
    {
        if (!_state.World.GetEntity(machineId)!.TryGetComponent<GroupComponent>(out var group))
            return;
        _state.World.RemoveComponentFromEntity<GroupComponent>(machineId);
        SignalBus.Get<VedevIvuveMachineDisconnectedFromGroupSignal>().Invoke(machineId, group.GroupId);
    }

    private bool TryGetPartner(List<int> candidates, int machineId, out int partnerId)
    {
        partnerId = -1;
        if (SideOf(machineId) is not { } side)
            return false;
        foreach (var candidate in candidates)
            if (candidate != machineId && SideOf(candidate) is { Length: > 0 } other && other != side)
            {
                partnerId = candidate;
                return true;
            }
        return false;
    }

    private string? SideOf(int machineId)
        => !IsClaimedForMeeting(machineId) && _state.World.GetEntity(machineId) is { } machine && machine.TryGetComponent<PairComponent>(out var pair)
            ? pair.Side
            : null;
}
