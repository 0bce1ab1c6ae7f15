using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>Takes the player's taps on queue items and shooters, and drops those that come while nothing may be tapped.</summary>
public sealed class MachineTaps(
    BoardClock clock,
    VedevIvuveConfiguration configuration,
    IConnectedShooters connectedShooters,
    IVedevIvuveUILockService uiLock,
    IVedevIvuveQueueItemBlockingService blocking,
    BoardDoor door) : IVedevIvuveService
{
    // From which time on, in seconds, a shooter can be tapped again.
    private readonly Dictionary<int, float> _returnedAt = [];
    private readonly Dictionary<int, float> _cooledDownAt = [];
    private VedevIvuveLevelState _state = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>().Subscribe(OnReturnedToHolder);
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Subscribe(OnClickDenied);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>().Unsubscribe(OnReturnedToHolder);
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Unsubscribe(OnClickDenied);
        _returnedAt.Clear();
        _cooledDownAt.Clear();
        _state = null!;
    }

    /// <summary>Nothing keeps the player from the board.</summary>
    public bool IsOpen => !uiLock.IsLocked && !clock.Has(VedevIvuvePauseReason.UiOverlay);

    /// <summary>One tap. False when it was dropped without an answer; the rules answer all others.</summary>
    public bool Tap(int machineId)
    {
        if (!_state.IsInFastLoopAnimation.Value && clock.Level.Time < _cooledDownAt.GetValueOrDefault(machineId))
            return false;

        SignalBus.Get<VedevIvuveShooterClickedSignal>().Invoke();
        if (!IsOpen
            || blocking.IsBlocked(LocationOf(machineId))
            || connectedShooters.GetConnectedMachines(machineId).Exists(IsReturningToHolder))
            return false;

        SignalBus.Get<VedevIvuveQueueItemViewClickedSignal>().Invoke(machineId);
        door.Enter(BoardInput.Tap, machineId);
        return true;
    }

    /// <summary>True for most of a shooter's flight back to the holder.</summary>
    public bool IsReturningToHolder(int machineId) => clock.Movement.Time < _returnedAt.GetValueOrDefault(machineId);

    public QueueItemLocation LocationOf(int machineId)
    {
        if (_state.TreadmillMachines.Contains(machineId))
            return QueueItemLocation.Treadmill;
        if (_state.ExtraHolder.Contains(machineId))
            return QueueItemLocation.ExtraHolder;
        if (_state.MachineHolder.Contains(machineId))
            return QueueItemLocation.Holder;
        return _state.IsMachineInQueue(machineId) ? QueueItemLocation.Queue : QueueItemLocation.None;
    }

    private void OnReturnedToHolder(int machineId)
    {
        var timing = configuration.ShootersAnimationsConfiguration;
        var threshold = timing.ReturnToHolderClickableThreshold;
        _returnedAt[machineId] = clock.Movement.Time
            + timing.ReturnToHolder.PrepareDelay
            + timing.ReturnToHolder.Duration * threshold
            + (threshold >= 1 ? timing.ReturnToHolderClickableDelay : 0);
    }

    // A shooter that wears a blocker may be tapped again at once.
    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        if (_state.World.GetEntity(machineId) is not { } machine || machine.HasComponent<ExtraLayerViewComponent>()
            || !machine.TryGetComponent<ViewComponent>(out var view)
            || view.ViewTypeId is not (ViewTypeIds.Machine or ViewTypeIds.MachineHard or ViewTypeIds.MachineSuperHard or ViewTypeIds.Joker))
            return;
        _cooledDownAt[machineId] = clock.Level.Time + _state.MachineClickCooldownMs / 1000f;
    }
}
