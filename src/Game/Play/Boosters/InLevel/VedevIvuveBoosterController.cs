/*
 * Carries a booster request to the board and reports whether it took effect. TryUseBooster sends
 * the kind through the door; VedevIvuveBoosterRequestedSignal runs Answer, which checks the state
 * of the board, lets Use do the work and leaves the outcome in _hasWorked for TryUseBooster to
 * read. That works only if the signal is answered before door.Enter returns. StartLevel must come
 * first, as it supplies the state and subscribes, and DeinitializeLevel undoes both.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.Propeller;
using Oravine.Game.Play.Boosters.ShooterPicker;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.Boosters.InLevel;

/// <summary>The one way in which a running board uses its boosters. It never spends the inventory.</summary>
public sealed class VedevIvuveBoosterController(
    BoardClock clock,
    BoardDoor door,
    VedevIvuveHolderController holder,
    VedevIvuveShooterPickerBoosterController claw,
    VedevIvuvePropellerBoosterController propeller) : IVedevIvuveBoosterController, IVedevIvuveService
{
    public const string BoosterPeekMachines = "peek_machines";
    public const string BoosterShuffleQueue = "shuffle_queue";
    public const string BoosterIncreaseHolder = "increase_holder";
    public const string BoosterMagnet = "magnet";
    public const string BoosterFreeze = "freeze";
    public const string BoosterPropeller = "propeller";

    private VedevIvuveLevelState? _state;
    private bool _hasWorked;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        // IsUsedUp reads its entry by key, so it must exist from the start; false makes AddSlot
        // usable again in each level.
        foreach (var key in (string[])[BoosterPeekMachines, BoosterShuffleQueue, BoosterIncreaseHolder])
            state.BoosterStates[key] = false;
        SignalBus.Get<VedevIvuveBoosterRequestedSignal>().Subscribe(Answer);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveBoosterRequestedSignal>().Unsubscribe(Answer);
        _state = null;
    }

    public bool IsPropellerActive() => propeller.IsActive;

    /// <summary>
    /// Only AddSlot can be used up; with no level running the null comparison gives false.
    /// </summary>
    public bool IsUsedUp(BoosterType boosterKind) =>
        boosterKind == BoosterType.AddSlot && _state?.BoosterStates[BoosterIncreaseHolder] == true;

    public bool TryUseBooster(BoosterType boosterKind, float duration)
    {
        if (!Enum.IsDefined(boosterKind))
            return false;
        // Cleared first, since a closed door may leave Answer uncalled and the last booster's
        // success would still stand here.
        _hasWorked = false;
        if (_state != null && door.IsOpen)
            door.Enter(BoardInput.Booster, (int)boosterKind);
        if (!_hasWorked)
            SignalBus.Get<VedevIvuveBoosterCannotUseSignal>().Invoke(boosterKind);
        // The pattern covers both names. A claw that has started gives false here, yet no refusal
        // was signalled, because _hasWorked is true.
        return _hasWorked && boosterKind is BoosterType.Merger or BoosterType.AddSlot;
    }

    /// <summary>
    /// Use changes the board, so it stands last and runs only when the checks before it pass.
    /// </summary>
    private void Answer(BoosterType boosterKind) =>
        _hasWorked = _state is { } state && !claw.IsActive && !propeller.IsActive && !IsDecided(state) && Use(boosterKind, state);

    // Won, lost, or playing itself out: whatever is used now would be wasted.
    private bool IsDecided(VedevIvuveLevelState state) => state.RemainingCells.Value == 0
        || state.IsInFastLoopAnimation.Value
        || clock.Has(VedevIvuvePauseReason.OutOfSpace)
        || clock.Has(VedevIvuvePauseReason.BlockerDeadlock)
        || clock.Has(VedevIvuvePauseReason.LevelFailed);

    private bool Use(BoosterType boosterKind, VedevIvuveLevelState state) => boosterKind switch
    {
        BoosterType.Merger => MergeHolder(),
        BoosterType.AddSlot => AddHolderSlot(state),
        BoosterType.Claw => StartClaw(state),
        BoosterType.Propeller => StartPropeller(state),
        _ => false,
    };

    private bool MergeHolder()
    {
        if (!holder.HasMergeOptions())
            return false;
        // The merge happens while the argument is evaluated, so listeners find it done.
        SignalBus.Get<VedevIvuveMergeBoosterActivatedSignal>().Invoke(holder.MergeMachinesByColor());
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Invoke(BoosterType.Merger);
        SignalBus.Get<VedevIvuveBoosterActivatedSignal>().Invoke(BoosterMagnet);
        return true;
    }

    /// <summary>Once in a level.</summary>
    private bool AddHolderSlot(VedevIvuveLevelState state)
    {
        if (IsUsedUp(BoosterType.AddSlot))
            return false;
        // Marked before the signals go out, so a button that redraws itself finds IsUsedUp true.
        state.BoosterStates[BoosterIncreaseHolder] = true;
        state.CurrentHolderCapacity.Value++;
        SignalBus.Get<VedevIvuveAddSlotBoosterActivatedSignal>().Invoke();
        SignalBus.Get<VedevIvuveBoosterActivatedSignal>().Invoke(BoosterIncreaseHolder);
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
        return true;
    }

    private bool StartClaw(VedevIvuveLevelState state)
    {
        // An unlocked machine at any depth of a column will do, whereas the propeller looks only
        // at heads: in the queue, a locked head with a free machine behind it is enough for the
        // claw but not for the propeller.
        if (!state.MachineQueue.Exists(column => column.Exists(id => IsFree(state, id))))
            return false;
        claw.ActivateBooster();
        // The claw is announced as freeze and the merger as magnet; listeners get these words, not
        // the booster type.
        SignalBus.Get<VedevIvuveBoosterActivatedSignal>().Invoke(BoosterFreeze);
        return true;
    }

    private bool StartPropeller(VedevIvuveLevelState state)
    {
        // Anything on the treadmill or in either holder is enough; only when all three are empty
        // must a column begin with an unlocked shooter. Empty columns don't match the pattern.
        if (state.TreadmillMachines.Count + state.MachineHolder.Count + state.ExtraHolder.Count == 0
            && !state.MachineQueue.Exists(column => column is [var head, ..] && IsFree(state, head) && state.World.Has<ShooterComponent>(head)))
            return false;
        propeller.ActivatePropeller();
        SignalBus.Get<VedevIvuveBoosterActivatedSignal>().Invoke(BoosterPropeller);
        return true;
    }

    /// <summary>
    /// An id without an entity gives null, which is not false, so it counts as not free.
    /// </summary>
    private static bool IsFree(VedevIvuveLevelState state, int id) => state.World.GetEntity(id)?.HasComponent<LockedComponent>() == false;
}
