using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.Rules.Replays;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Puzzle.Rules.Deadlocks;

/// <summary>
/// Watches for blockers that leave the player without a move. By default it takes them away one by one; with the
/// toggle "vi_blockers_level_fail_flow" the level fails instead, and a play-on takes them away.
/// </summary>
public sealed class VedevIvuveAutoRemoveBlockerController(
    BoardClock clock,
    VedevIvuveColorMatcherController colorMatcher,
    VedevIvuveConnectedShootersController connectedShooters,
    KeyFlights keyFlights,
    BlockerRemover remover,
    BoardDoor door,
    IConfigDefaultsService configDefaults) : IVedevIvuveService
{
    private const float FailFlowDelaySeconds = 0.5f;
    private const int MaxAutoRemoveIterations = 100;

    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private VedevIvuveLevelState _state = null!;
    private DeadlockDetector _detector = null!;
    private BlockerMap _cachedDeadlocks = [];
    private TaskCompletionSource? _machineDestroyed;
    private bool _isFailFlowEnabled;
    private bool _failFlowTriggered;
    private bool _holderIsFull;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _detector = new DeadlockDetector(state, layout, colorMatcher, connectedShooters);
        _isFailFlowEnabled = door.Ask("fails_when_blocked", () => configDefaults.GetToggle("vi_blockers_level_fail_flow", false));

        _subscriptions
            .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), (_, _) => CheckDeadlock(), SignalCallbackPhase.PostLate)
            .On(SignalBus.Get<VedevIvuveMachineLoopingSignal>(), _ => CheckDeadlock())
            .On(SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>(), _ => CheckDeadlock())
            .On(SignalBus.Get<VedevIvuveKeyActivationCompletedSignal>(), CheckDeadlock)
            .On(SignalBus.Get<UnlockerActivatedSignal>(), _ => CheckDeadlockNextTick())
            .On(SignalBus.Get<VedevIvuveDestroyMachineSignal>(), OnMachineDestroyed, SignalCallbackPhase.Late)
            .On(SignalBus.Get<VedevIvuveHolderFullSignal>(), _ => _holderIsFull = true)
            .On(SignalBus.Get<VedevIvuveDeadlockPlayOnActivatedSignal>(), OnPlayOn)
            .On(SignalBus.Get<VedevIvuvePlayOnActivatedSignal>(), OnPlayOn)
            .On(SignalBus.Get<LevelReviveSignal>(), CheckDeadlockNextTick);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _cachedDeadlocks = [];
        _machineDestroyed = null;
        _failFlowTriggered = false;
        _holderIsFull = false;
        _state = null!;
    }

    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload destroyed)
    {
        var waiting = _machineDestroyed;
        _machineDestroyed = null;
        waiting?.TrySetResult();

        // A firework, which leaves the queue without one of these, was a move while it stood there.
        if (destroyed.DestroyLocation != VedevIvuveMachineDestroyLocation.Queue
            || destroyed.AnimationType is VedevIvuveMachineDestroyAnimationType.Propeller or VedevIvuveMachineDestroyAnimationType.None)
            CheckDeadlockNextTick();
    }

    // By the next tick the rest of what belongs to this event has happened.
    private void CheckDeadlockNextTick() => clock.Level.After(BoardClock.TickSeconds, CheckDeadlock);

    private void CheckDeadlock()
    {
        if (FindDeadlock() is not { } blockers)
            return;
        if (_isFailFlowEnabled)
            TryTriggerFailFlow(blockers).Forget();
        else
            TryAutoRemove(blockers, removesAll: false).Forget();
    }

    // What a flying key opens may be the move that is missing.
    private BlockerMap? FindDeadlock()
    {
        if (!_isFailFlowEnabled)
            return _detector.FindRemovableDeadlock();
        return keyFlights.IsAnyKeyInFlight ? null : _detector.FindFailingDeadlock();
    }

    private async Task TryTriggerFailFlow(BlockerMap blockers)
    {
        if (_failFlowTriggered)
            return;
        _failFlowTriggered = true;
        _cachedDeadlocks = blockers;
        await clock.Level.Wait(FailFlowDelaySeconds);

        // A full holder fails the level in its own way.
        if (_holderIsFull)
            return;

        // Something may have opened in the meantime. A level whose time has run out is looked at again when it goes on.
        if (clock.Has(VedevIvuvePauseReason.LevelFailed) || FindDeadlock() is not { } stillBlocking)
        {
            _failFlowTriggered = false;
            _cachedDeadlocks = [];
            return;
        }
        _cachedDeadlocks = stillBlocking;
        Fail(stillBlocking);
    }

    private void Fail(BlockerMap blockers)
    {
        var known = blockers.Where(blocker => blocker.Key != DeadlockType.Unknown).ToList();
        var most = known.Count == 0 ? [] : known.FindAll(blocker => blocker.Value.Count == known.Max(other => other.Value.Count));
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Invoke(new VedevIvuveBlockerDeadlockPayload(
            most.Count == 0 ? BlockerType.None : (BlockerType)most[most.Count == 1 ? 0 : _state.Chance.Next(most.Count)].Key,
            known.ConvertAll(blocker => (BlockerType)blocker.Key),
            known.Sum(blocker => blocker.Value.Count)));
    }

    private async Task TryAutoRemove(BlockerMap blockers, bool removesAll)
    {
        for (var i = 0; i < MaxAutoRemoveIterations; i++)
        {
            if (!TryRemoveBlockers(blockers, removesAll, out var waits))
                return;

            // An opened queue lock leaves its column first.
            if (waits)
            {
                _machineDestroyed ??= new TaskCompletionSource();
                await _machineDestroyed.Task;
                await clock.Level.Wait(BoardClock.TickSeconds);
            }
            if (_state == null || FindDeadlock() is not { } next)
                return;
            blockers = next;
        }
    }

    private bool TryRemoveBlockers(BlockerMap blockers, bool removesAll, out bool waits)
    {
        waits = false;
        var hasRemoved = false;
        foreach (var (type, ids) in blockers)
            foreach (var id in ids)
            {
                if (!BlockerRemover.CanRemove(type))
                    continue;
                remover.Remove(_state, type, id);
                waits |= type == DeadlockType.ConeBlocker;
                hasRemoved = true;
                if (!removesAll)
                    return true;
            }
        return hasRemoved;
    }

    private void OnPlayOn()
    {
        _holderIsFull = false;

        // Without anything to take away the level would only fail again at once.
        if (!_failFlowTriggered || _cachedDeadlocks.Count == 0)
            return;
        var blockers = _cachedDeadlocks;
        _cachedDeadlocks = [];
        _failFlowTriggered = false;
        TryAutoRemove(blockers, removesAll: true).Forget();
    }
}
