using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Play.Boosters.ShooterPicker;

/// <summary>
/// The claw: the player takes any shooter of the queue, also from behind others, straight to the treadmill, or sets off
/// a key or a firework there. It is spent with the choice and can be put away before.
/// </summary>
public sealed class VedevIvuveShooterPickerBoosterController(
    BoardClock clock,
    IVedevIvuveMachineQueueViewController queueMoves,
    KeyFlights keyFlights,
    VedevIvuveConnectedShootersController connectedShooters) : IShooterPickingBooster, IVedevIvuveService
{
    // The camera moves to the queue first.
    private const int ArrivalTicks = BoardClock.TicksPerSecond / 2;

    private readonly Subscriptions _subscriptions = new();
    private VedevIvuveLevelState _state = null!;

    // The player has chosen, and the claw brings the shooter to the treadmill.
    private bool _isCarrying;
    private int _startTick;

    public bool IsActive { get; private set; }

    // The queue and the holder hear a tap first and leave it to the claw, which may be done with it.
    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _subscriptions.On(SignalBus.Get<VedevIvuveTryToPlaceMachineSignal>(), OnTapped);
        _subscriptions.On(SignalBus.Get<VedevIvuveMachineBeforePlaceOnTreadmillSignal>(), OnShooterLifted);
        _subscriptions.On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnShooterPlaced);
        _subscriptions.On(SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>(), PutAway);
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelFailedSignal>(), OnLevelFailed);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        if (IsActive)
            Close(atOnce: true);
        _state = null!;
    }

    /// <summary>Lets the player choose. Nothing happens while the treadmill is full.</summary>
    public void ActivateBooster()
    {
        if (IsActive || _state.TreadmillMachineCount.Value >= _state.MaxTreadmillMachines)
            return;
        (IsActive, _startTick) = (true, clock.Level.Ticks);
        SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>().Invoke();
        SignalBus.Get<VedevIvuveDisableBoosterUISignal>().Invoke(true);
        SignalBus.Get<VedevIvuveShowBoosterRegretContainerSignal>().Invoke();
    }

    private void OnTapped(int itemId)
    {
        if (!IsActive || _isCarrying || clock.Level.Ticks < _startTick + ArrivalTicks || _state.World.GetEntity(itemId) is not { } item)
            return;
        var column = _state.MachineQueue.FindIndex(column => column.Contains(itemId));
        if (column < 0)
            return;
        if (item.HasComponent<UnlockComponent>())
            UseKey(itemId, column);
        else if (item.TryGetComponent<FireworkComponent>(out var firework))
            Launch(itemId, firework);
        else if (item.HasComponent<ShooterComponent>())
            Lift(itemId);
    }

    private void UseKey(int keyId, int column)
    {
        if (keyFlights.IsInFlight(keyId))
            return;
        queueMoves.HandleKeyActivationAsync(keyId, column, fromShooterPicker: true).Forget();
        Spend();
        End(atOnce: true);
    }

    private void Launch(int fireworkId, FireworkComponent firework)
    {
        if (firework.IsActivated)
            return;
        SignalBus.Get<VedevIvuveMachineClickedSignal>().Invoke(Source.ShooterPicker, fireworkId);
        Spend();
        End(atOnce: true);
    }

    private void Lift(int machineId)
    {
        if (_state.World.Has<LockedComponent>(machineId) || connectedShooters.IsAnyConnectedMachineLocked(machineId))
            return;
        _state.TotalShootersTapped++;
        SignalBus.Get<VedevIvuveMachineClickedSignal>().Invoke(Source.ShooterPicker, machineId);

        // The members of a glued group are placed one by one when the claw has come down. From now on there is no way back.
        if (!_isCarrying && _state.MachineGroupsBeingAddedToConveyor.Contains(connectedShooters.GetGroupId(machineId)))
            BeginToCarry();
    }

    private void OnShooterLifted(Source source, int machineId)
    {
        if (IsActive && !_isCarrying && source == Source.ShooterPicker)
            BeginToCarry();
    }

    private void OnShooterPlaced(Source source, int machineId)
    {
        if (_isCarrying && source == Source.ShooterPicker)
            End(atOnce: true);
    }

    private void BeginToCarry()
    {
        _isCarrying = true;
        Spend();
        SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Invoke(null);
        SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>().Invoke(true);
    }

    private void PutAway()
    {
        if (IsActive && !_isCarrying)
            End(atOnce: false);
    }

    // Time can run out over the choice. What the claw had already taken will not be placed any more.
    private void OnLevelFailed()
    {
        if (IsActive)
            End(atOnce: true);
    }

    private void End(bool atOnce)
    {
        Close(atOnce);
        SignalBus.Get<VedevIvuveClawBoosterFinishedSignal>().Invoke();
    }

    private void Close(bool atOnce)
    {
        (IsActive, _isCarrying) = (false, false);
        SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>().Invoke(atOnce);
        SignalBus.Get<VedevIvuveDisableBoosterUISignal>().Invoke(false);
        SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>().Invoke();
    }

    private static void Spend() => SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Invoke(BoosterType.Claw);
}
