using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.Rules.Replays;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Puzzle.Rules.Treadmill;

/// <summary>
/// The end of a level: once every shooter left fits on the treadmill nothing is left to decide, so all of them
/// go by themselves and circle fast until they are empty.
/// </summary>
public sealed class TreadmillEndLoop(
    BoardClock clock,
    VedevIvuveConfiguration configuration,
    TreadmillController treadmill,
    TreadmillPlacement placement,
    TreadmillLandings landings,
    VedevIvuveConnectedShootersController connectedShooters,
    VedevIvuvePairedBlockerController pairs,
    IVedevIvuveUILockService uiLock,
    BoardDoor door,
    IConfigDefaultsService configDefaults,
    IReadOnlyPlayerProgress? playerProgress = null) : IVedevIvuveService, IBoardTickable
{
    private VedevIvuveLevelState? _state;
    private bool _movesAllShooters;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _movesAllShooters = door.Ask("last_shooters_go", () =>
            (playerProgress?.Progress ?? 0) >= configDefaults.GetClientDefault("vi_min_level_5_last_shooters_animation", 0));
    }

    public void DeinitializeLevel()
    {
        uiLock.Release(this);
        _state = null;
    }

    // The end loop waits for shooters that have just landed, and then begins though nothing else happens.
    public bool IsStill => clock.Movement.IsPaused || !landings.HasMachinesInFlight;

    public void BoardTick()
    {
        if (_state == null || clock.Movement.IsPaused || _state.IsInFastLoopAnimation.Value || !IsTimeForFastLoop(_state))
            return;

        _state.SetConveyorDuration(configuration.TreadmillFastAnimationLoopDuration);
        _state.EnterFastLoopAnimation();
        if (!_movesAllShooters)
            return;
        uiLock.Lock(this);
        MoveAllShooters(_state).Forget("VedevIvuveTreadmill");
    }

    private bool IsTimeForFastLoop(VedevIvuveLevelState state)
    {
        var waitingFireworks = 0;
        foreach (var firework in state.World.GetEntitiesWithComponent<FireworkComponent>())
            if (!firework.GetComponent<FireworkComponent>().IsActivated)
                waitingFireworks++;
        if (state.TotalMachinesRemaining.Value - waitingFireworks > state.MaxTreadmillMachines
            || landings.HasMachinesInFlight
            || state.MachineGroupsBeingAddedToConveyor.Count > 0
            || treadmill.IsAnyGroupBeingReturned)
            return false;
        return IsNothingLeftToDecide(state);
    }

    // Apart from the counts above, which are asked at every tick and must make no garbage.
    private static bool IsNothingLeftToDecide(VedevIvuveLevelState state)
        => !state.TreadmillMachines.Exists(id => HasLaterPhase(state, id)) && !WaitingMachines(state).Exists(id
            => HasLaterPhase(state, id) || state.World.Has<LockedComponent>(id));

    private async Task MoveAllShooters(VedevIvuveLevelState state)
    {
        var machines = WaitingMachines(state);
        for (var i = 0; i < machines.Count; i++)
        {
            var id = machines[i];
            if (state.World.GetEntity(id) is not { } machine || state.TreadmillMachines.Contains(id) || machine.HasComponent<LockedComponent>())
                continue;
            if (i > 0)
                await clock.Movement.Wait(configuration.ShootersAnimationsConfiguration.LastLoopAnimationMoveToTreadmillDelay);

            // It may have gone with its group or been emptied during the wait. Half of a pair waits for the other half, which is on its way.
            if (state.World.GetEntity(id) == null || state.TreadmillMachines.Contains(id) || pairs.IsClaimedForMeeting(id))
                continue;
            var members = connectedShooters.GetConnectedMachines(id);
            members.RemoveAll(member => state.World.GetEntity(member) == null || state.TreadmillMachines.Contains(member));
            if (members.Count > 1)
            {
                state.TreadmillMachineCount.Value += members.Count;
                await placement.AddConnectedMachinesToTreadmillAsync(members, Source.Queue, connectedShooters.GetGroupId(id));
            }
            else if (machine.HasComponent<ShooterComponent>() && !placement.TryRedirectToPairedPartner(Source.Queue, id))
            {
                state.TreadmillMachineCount.Value++;
                placement.AddMachineToTreadmill(Source.Queue, id);
            }
        }
    }

    // The holder from its last slot on, then the extra holder and the queue.
    private static List<int> WaitingMachines(VedevIvuveLevelState state)
        => [.. Enumerable.Reverse(state.MachineHolder), .. state.ExtraHolder, .. state.MachineQueue.SelectMany(column => column)];

    private static bool HasLaterPhase(VedevIvuveLevelState state, int machineId)
        => state.World.GetEntity(machineId) is { } machine
            && machine.TryGetComponent<ColorPhasesComponent>(out var colors)
            && colors.HasLaterPhase;
}
