/*
 * Runs a booster's introduction in two stages that share _runtimeData. When a level initializes,
 * OnLevelInitialized finds the booster to introduce, marks the attempt for recovery, and either
 * refreshes the button of a restored attempt or announces the unlock. StartGuidedTutorial then
 * takes that data and lets Guide show the popup until the booster is pressed or the attempt
 * closes. Only a press leads to the booster being used.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Boosters.Tutorials;

/// <summary>Announces the booster that a level unlocks, once in each attempt, and can lead the player's hand to its button.</summary>
public sealed class BoosterTutorialController(BoosterButtonsHolder boosterButtonsHolder) : Component
{
    private IBoosterTutorialTriggerService _trigger = null!;
    private IBoosterTutorialLevelRecoveryHandler _recovery = null!;
    private BoosterManager _boosters = null!;
    private IVedevIvuveUILockService _inputLock = null!;
    /// <summary>
    /// Set only between the announcement and the start of the guide; null means there is nothing to
    /// guide.
    /// </summary>
    private BoosterTutorialRuntimeData? _runtimeData;

    [Inject]
    public void Inject(IBoosterTutorialTriggerService trigger, IBoosterTutorialLevelRecoveryHandler recovery, BoosterManager boosters, IVedevIvuveUILockService inputLock) =>
        (_trigger, _recovery, _boosters, _inputLock) = (trigger, recovery, boosters, inputLock);

    /// <summary>Holds the level until the player has pressed the new booster, and uses it then. The boards' own lessons don't need this.</summary>
    public async Task StartGuidedTutorial()
    {
        if (_runtimeData is not { } tutorial || !_trigger.TryActivateTutorial(tutorial.BoosterType))
            return;
        // Cleared before the first wait, so a second call during the tutorial returns at once.
        _runtimeData = null;
        try
        {
            await Guide(tutorial, ButtonOf(tutorial.BoosterType));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            CoreLogger.LogError($"Something went wrong with starting tutorial for {Json.Write(tutorial)} Exception: {e}", ErrorTags.Global);
        }
    }

    protected override void OnCreate() => Subscriptions.Of(this)
        .On<LevelEntranceDetails>(add => EventManager.LevelInitializeEvent += add, remove => EventManager.LevelInitializeEvent -= remove, OnLevelInitialized);

    /// <summary>
    /// Throws when no button matches; if several do, the last one is taken.
    /// </summary>
    private BoosterButtonController ButtonOf(BoosterType type) => boosterButtonsHolder.Buttons.Last(button => button.IsBoosterTypeEquals(type));

    private void OnLevelInitialized(LevelEntranceDetails details)
    {
        _runtimeData = null;

        // The play screen of another mode may wait hidden with a controller of its own.
        if (GetAbove<Screen>() is { IsShown: false })
            return;
        _recovery.ResetTutorialTriggered();
        if (!_trigger.TryGetBoosterTutorialRuntimeData(out var tutorial))
            return;
        // Marking first does not affect the check below, which reads the loaded snapshot and not
        // this flag. The mark is what the next snapshot will store.
        _recovery.MarkTutorialTriggered();
        if (_recovery.WasTutorialAlreadyTriggeredForAttempt)
        {
            ButtonOf(tutorial.BoosterType).UpdateBoosterButtonUi();
            return;
        }

        // The board of this attempt has started already, so there is nothing to wait for.
        _runtimeData = tutorial;
        SignalBus.Get<BoosterUnlockedSignal>().Invoke(tutorial.BoosterType);
    }

    private async Task Guide(BoosterTutorialRuntimeData tutorial, BoosterButtonController button)
    {
        var booster = tutorial.BoosterType;
        // The first outcome wins: true for a press, false for a closed attempt. Later attempts to
        // set it do nothing.
        var pressed = new TaskCompletionSource<bool>();
        // Listening starts before the popup appears, so a press or a closed attempt during its
        // opening is not lost. Clicks on other boosters are ignored.
        using var listening = new Subscriptions()
            .On(SignalBus.Get<BoosterTutorialClickedSignal>(), clicked => _ = clicked == booster && pressed.TrySetResult(true))
            .On<LevelAttemptClosedSignal>(() => pressed.TrySetResult(false));
        var popup = QiroApplication.RootContainer.Spawn(BoosterTutorialPopupView.Template, Owner).Get<BoosterTutorialPopupView>()!;
        try
        {
            _inputLock.Lock(this);
            button.SetDisableForTutorial(true);
            button.UpdateBoosterButtonUi();
            popup.Initialize(button.GetOrAdd<Canvas>(), button.WorldPosition, tutorial.BoosterTutorialData.LocalizationKey, booster);
            await popup.ShowAsync();
            SignalBus.Get<BoosterTutorialPopupOpenedSignal>().Invoke(booster);
            // Destroying this component cancels the wait; the exception runs the finally block and
            // passes through StartGuidedTutorial without being logged.
            if (await pressed.Task.WaitAsync(DestroyToken))
                SignalBus.Get<BoosterTutorialButtonClickedSignal>().Invoke(booster);
            await popup.CloseAsync();
        }
        finally
        {
            // Runs after success, failure and cancellation alike, so the lock and the button's
            // tutorial state never outlast the popup.
            _inputLock.Release(this);
            button.SetDisableForTutorial(false);
            popup.Owner.Destroy();
        }

        // The task is complete by now, so this does not wait. The booster is clicked only after
        // the lock and the button's tutorial state are lifted.
        if (await pressed.Task)
            _boosters.TryClickBoosterButton(booster);
    }
}
