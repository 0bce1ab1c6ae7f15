/*
 * Makes one pass over the boosters that FindTimeToShow returns: hold back input, let Prepare act,
 * wait for a clear level, read the boosters anew, pause the timers that should stop, open the
 * pop-up and wait until it is closed. The level can end during a wait; OnInterrupted then sets
 * _isLevelOver and closes the pop-up, which lets both waits in Show run out. Whatever way Show
 * ends, its finally block returns the input and completes the action.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>Shows the boosters that are free for a while, as soon as nothing else lies over the level, and ends with it.</summary>
public class TryShowTutorialAction : GameAction
{
    private readonly Subscriptions _subscriptions = new();

    private IPopupService _popups = null!;
    private IConfigDefaultsService _toggles = null!;
    private IVedevIvuveUILockService _inputLock = null!;
    private IVedevIvuveController _puzzle = null!;
    private BoardClock _clock = null!;
    private IPopupView? _popup;
    /// <summary>
    /// True only while this action holds the input back, so GiveInputBack may be called from
    /// several places and still signals once.
    /// </summary>
    private bool _isUserInteractionDisabled;
    private bool _isLevelOver;

    public TryShowTutorialAction(int priority) : base(priority) =>
        _subscriptions.On<LevelDestroySignal>(OnLevelDestroy).On<VedevIvuveLevelUnloadSignal>(OnLevelDestroy).On<LevelAttemptClosedSignal>(OnLevelDestroy);

    protected IBoosterInventoryService Inventory { get; private set; } = null!;

    [Inject]
    public void Inject(
        IPopupService popups, IBoosterInventoryService inventory, IConfigDefaultsService toggles, IVedevIvuveUILockService inputLock, IVedevIvuveController puzzle,
        BoardClock clock) =>
        (_popups, Inventory, _toggles, _inputLock, _puzzle, _clock) = (popups, inventory, toggles, inputLock, puzzle, clock);

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget("Free boosters");
    }

    /// <summary>Called before anything is shown, also when there is nothing to show.</summary>
    protected virtual void Prepare(LimitedTimeBoostersTutorialViewData data) { }

    protected override void OnInterrupted()
    {
        // Ends the first wait in Show, which otherwise would go on until the level is clear.
        _isLevelOver = true;
        _popup?.Close();
        GiveInputBack();
    }

    protected override void Dispose() => _subscriptions.Clear();

    private static void StopTimerIfItShouldStop(LimitedTimeBoostersTutorialViewData data)
    {
        foreach (var booster in data.SortedBoosterTypeList.Where(booster => booster.ShouldStopTimer))
            SignalBus.Get<BoosterButtonTimerPauseSignal>().Invoke(booster.BoosterType, BoosterTimerStateKind.Pause);
    }

    private void OnLevelDestroy()
    {
        // Cleared first, so that a second of the three signals no longer finds a listener.
        _subscriptions.Clear();
        Cancel();
    }

    private async Task Show()
    {
        try
        {
            _isUserInteractionDisabled = TryDisableUserInteraction();
            Prepare(GetTutorialViewData());
            // The end of the level is enough by itself, as && binds tighter than ||; otherwise the
            // level must have arrived and no overlay may hold the clock. A missing LevelView
            // counts as arrived.
            await Wait.Until(() => _isLevelOver || _puzzle.LevelView?.IsArriving != true && !_clock.Has(VedevIvuvePauseReason.UiOverlay));
            // Read again, because the list from before the wait may be out of date.
            if (_isLevelOver || GetTutorialViewData() is not { ShouldShowTutorial: true } data)
                return;

            StopTimerIfItShouldStop(data);
            SignalBus.Get<PreventUseBoosterSignal>().Invoke();
            _popup = await ShowTutorial(data);
            GiveInputBack();
            // If the level ended while the pop-up was loading, OnInterrupted had nothing to close
            // yet.
            if (_isLevelOver)
                _popup?.Close();
            // With no pop-up the comparison is null against false, which differs, so the wait ends
            // at once.
            await Wait.Until(() => _popup?.IsClosed != false);
        }
        finally
        {
            GiveInputBack();
            Complete();
        }
    }

    // Nobody should use a booster that is about to be shown.
    private bool TryDisableUserInteraction()
    {
        // Nothing to show leaves the input alone, and GiveInputBack then sends nothing either.
        if (Inventory.FindTimeToShow().Count == 0)
            return false;
        SignalBus.Get<EnableUserInputSignal>().Invoke(false);
        return true;
    }

    private void GiveInputBack()
    {
        if (_isUserInteractionDisabled)
            SignalBus.Get<EnableUserInputSignal>().Invoke(true);
        _isUserInteractionDisabled = false;
    }

    private LimitedTimeBoostersTutorialViewData GetTutorialViewData()
    {
        // Without the toggle the boosters are sorted by type; with it by unlock level, so 8 comes
        // before 12.
        var data = new LimitedTimeBoostersTutorialViewData(_toggles.GetToggle(BoosterInventoryService.BoosterImprovementsOnToggleKey, false));
        foreach (var handler in Inventory.FindTimeToShow())
        {
            data.EnableShowingTutorial();
            data.AddBooster(handler.Type, handler.GetBoosterUnlockLevel(), handler.ShouldStopTimerWhileTutorialPlaying());
        }

        return data;
    }

    private async Task<IPopupView?> ShowTutorial(LimitedTimeBoostersTutorialViewData data)
    {
        _inputLock.Lock(this);
        try
        {
            return await _popups.ShowAsync(new ResourceAsset(LimitedTimeBoosterTutorialPopup.Asset), data);
        }
        finally
        {
            // Released even when loading fails, or the lock would outlive this action.
            _inputLock.Release(this);
        }
    }
}

/// <summary>The same before a level's first move; it also gives each booster its free use of the level.</summary>
public sealed class InitializeLimitedTimeBoosterAndTryShowTutorialAction(int priority) : TryShowTutorialAction(priority)
{
    /// <summary>
    /// Runs before the wait in Show and for every type: if only Claw is to be shown, Claw gets true
    /// and the others false.
    /// </summary>
    protected override void Prepare(LimitedTimeBoostersTutorialViewData data)
    {
        foreach (var type in Enum.GetValues<BoosterType>())
            Inventory.OnNewLevelStart(type, willPlayTutorial: data.SortedBoosterTypeList.Exists(booster => booster.BoosterType == type));
    }
}
