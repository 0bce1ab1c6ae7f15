using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Play.Boosters.Propeller;

/// <summary>
/// The propeller: the player picks a waiting or riding shooter, which flies over the board and fires all its bullets
/// at once. Everybody else stands still meanwhile. It is spent with the choice and can be put away before.
/// </summary>
public sealed class VedevIvuvePropellerBoosterController(
    BoardClock clock,
    VedevIvuveConfiguration configuration,
    PropellerStateProvider propeller,
    PropellerTargets targets,
    VedevIvuveGridController grid,
    VedevIvuveColorMatcherController colorMatcher,
    ShooterFiringSystem firing,
    IVedevIvuveUILockService uiLock) : IShooterPickingBooster, IVedevIvuveService
{
    private const float ReturnSeconds = 0.5f;

    // Bullets from above the board fly as long as those from the middle of the lap.
    private const float PathProgress = 0.5f;

    private readonly Subscriptions _subscriptions = new();
    private VedevIvuveLevelState _state = null!;

    /// <summary>From the moment when the player may pick until the board plays on.</summary>
    public bool IsActive { get; private set; }

    private bool IsWaitingForChoice => IsActive && propeller.ActivePropellerEntityId == PropellerStateProvider.Nobody;
    private VedevIvuveShooterAnimationsConfiguration Timing => configuration.ShootersAnimationsConfiguration;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _subscriptions.On(SignalBus.Get<VedevIvuveTryToPlaceMachineSignal>(), OnTapped);
        _subscriptions.On(SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>(), PutAway);
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelFailedSignal>(), PutAway);
    }

    // A flight ends with the board's time.
    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        if (IsActive)
            SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>().Invoke(true);
        Reset();
        _state = null!;
    }

    public void ActivatePropeller()
    {
        if (IsActive)
            return;
        IsActive = true;
        SignalBus.Get<VedevIvuvePropellerBoosterStartedSignal>().Invoke();
        SignalBus.Get<VedevIvuveDisableBoosterUISignal>().Invoke(true);
        SignalBus.Get<VedevIvuveShowBoosterRegretContainerSignal>().Invoke();
        SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Invoke(FindSelectableMachines());
    }

    private HashSet<int> FindSelectableMachines()
    {
        IEnumerable<int> heads = _state.MachineQueue.Where(column => column.Count > 0).Select(column => column[0]);
        return [.. _state.TreadmillMachines.Concat(_state.MachineHolder).Concat(_state.ExtraHolder).Concat(heads).Where(IsSelectable)];
    }

    // Nobody is taken who would come back with bullets.
    private bool IsSelectable(int machineId)
        => _state.BulletsOf(machineId) > 0
            && !_state.World.Has<LockedComponent>(machineId)
            && targets.CanBeFullyCleared(_state, _state.World.GetEntity(machineId)!);

    private void OnTapped(int machineId)
    {
        if (!IsWaitingForChoice || !FindSelectableMachines().Contains(machineId))
            return;
        propeller.ActivePropellerEntityId = machineId;
        SignalBus.Get<VedevIvuveMachinePickedByPropellerSignal>().Invoke(machineId);
        uiLock.Lock(this);
        SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Invoke(null);
        SignalBus.Get<VedevIvuveDisableBoosterUISignal>().Invoke(false);
        SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>().Invoke(true);
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Invoke(BoosterType.Propeller);
        SignalBus.Get<VedevIvuvePropellerBoosterFinishedSignal>().Invoke();
        Fly(_state.World.GetEntity(machineId)!).Forget("Propeller");
    }

    private async Task Fly(Entity machine)
    {
        try
        {
            var first = targets.GetTargetCellsRoundRobin(_state, machine, out _);
            SignalBus.Get<VedevIvuvePropellerLiftsSignal>().Invoke(machine.Id, first.Count > 0 ? first[0] : null);
            await clock.Bullets.Wait(Timing.Propeller.PrepareDelay + Timing.Propeller.Duration);
            await FireAtAllPixels(machine);

            // It has another colour left, or the others of its glued group are still needed.
            if (_state.World.GetEntity(machine.Id) != null)
            {
                SignalBus.Get<VedevIvuvePropellerReturnsSignal>().Invoke(machine.Id, ReturnSeconds);
                await clock.Bullets.Wait(ReturnSeconds);
            }
        }
        finally
        {
            End();
        }

        if (_state is { RemainingCells.Value: < 1 })
            SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
    }

    private async Task FireAtAllPixels(Entity machine)
    {
        var colors = machine.HasComponent<JokerComponent>()
            ? null
            : colorMatcher.GetValidCellColorIndices(machine.GetComponent<ColorComponent>().ColorIndex);
        var bullets = machine.GetComponent<ShooterComponent>().Amount;
        var interval = Timing.PropellerBulletShootingDuration / bullets.Value;
        while (bullets.Value > 0 && await FireRound(machine, colors, interval))
        {
        }
        propeller.PropellerBypassLockChecks = false;
    }

    // A cell that survives its hit has its next turn in the next round.
    private async Task<bool> FireRound(Entity machine, HashSet<int>? colors, float interval)
    {
        var hasFired = false;
        var round = targets.GetTargetCellsRoundRobin(_state, machine, out var areBlocked);
        propeller.PropellerBypassLockChecks |= areBlocked;
        foreach (var target in round)
        {
            if (machine.GetComponent<ShooterComponent>().Amount.Value == 0)
                break;
            if (grid.GetCellData(target.X, target.Y, CellQueryMode.Layer1Only) is not { } cell)
                continue;

            // The next colour of a shooter of several is for another time.
            if (colors?.Contains(cell.ColorIndex) == false)
                break;
            if (!firing.TryFireBullet(_state, machine.Id, cell, PathProgress, VedevIvuveMachineDestroyAnimationType.Propeller))
                continue;
            hasFired = true;
            await clock.Bullets.Wait(interval);
        }
        return hasFired;
    }

    private void PutAway()
    {
        if (!IsWaitingForChoice)
            return;
        SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Invoke(null);
        SignalBus.Get<VedevIvuveDisableBoosterUISignal>().Invoke(false);
        SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>().Invoke(false);
        SignalBus.Get<VedevIvuvePropellerBoosterFinishedSignal>().Invoke();
        End();
    }

    private void End()
    {
        Reset();
        SignalBus.Get<VedevIvuvePropellerBoosterEndedSignal>().Invoke();
    }

    private void Reset()
    {
        uiLock.Release(this);
        IsActive = false;
        propeller.ActivePropellerEntityId = PropellerStateProvider.Nobody;
        propeller.PropellerBypassLockChecks = false;
    }
}
