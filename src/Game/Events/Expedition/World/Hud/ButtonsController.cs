/*
 * Connects the buttons over the map with state changes, analytics and the out-of-currency view. A
 * new UI holder makes HolderWasUpdated forget the former buttons, wire the new ones and apply the
 * present lock; later changes of the lock go through UiButtons to the buttons it has registered.
 * The camera signal separately shows or hides the fly-back button, and showing it ends by applying
 * the lock again.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Events.Expedition.World.Hud;

public interface IExpeditionButtonsController
{
    /// <summary>The camera has left the character.</summary>
    bool IsShowingFlybackButton { get; }
}

/// <summary>Lets the buttons over the map do what they say. None answers while something goes on.</summary>
public class ButtonsController : ExpeditionUiController, IExpeditionButtonsController
{
    private readonly IOutOfCurrencyController _outOfCurrencyController;
    private readonly IExpeditionOfflineService _offlineService;

    public ButtonsController(
        ExpeditionStateModel expeditionStateModel, IOutOfCurrencyController outOfCurrencyController, IExpeditionAnalyticsProvider analyticsProvider,
        IExpeditionOfflineService offlineService)
    {
        (StateModel, AnalyticsProvider) = (expeditionStateModel, analyticsProvider);
        (_outOfCurrencyController, _offlineService) = (outOfCurrencyController, offlineService);
        // Once the registry is emptied, the buttons no longer follow the lock until a UI holder
        // registers them again.
        Subscriptions
            .On(SignalBus.Get<ExpeditionCameraDirectorSwitchedSignal>(), OnCameraDirectorSwitched)
            .On<ExpeditionBeginCloseSignal>(Buttons.ResetAllButtons)
            .On<ExpeditionEnterSignal>(Buttons.ResetAllButtons);
    }

    public bool IsShowingFlybackButton { get; private set; }

    protected ExpeditionStateModel StateModel { get; }

    protected IExpeditionAnalyticsProvider AnalyticsProvider { get; }

    protected UiButtons Buttons { get; } = new();

    protected override void HolderWasUpdated()
    {
        // Without this, changes of the lock would also go to the buttons of the holder before.
        Buttons.ResetAllButtons();
        if (UiHolder is { } holder)
            SetAllButtonsListeners(holder);
        // Comes last, because a lock that began before this holder arrived has not reached the new
        // buttons.
        UpdateLockUiState(IsUiLocked);
    }

    protected override void UpdateLockUiState(bool isLocked) => Buttons.ChangeInteractableState(!isLocked);

    /// <summary>
    /// InitButton passes over a missing button, so a holder need not have them all. Buttons that an
    /// override registers here get the lock too, since it is applied afterwards.
    /// </summary>
    protected virtual void SetAllButtonsListeners(ExpeditionUiHolder holder)
    {
        Buttons.InitButton(holder.BackButton, () => StateModel.ChangeState(ExpeditionState.CLOSE_GAME));
        // One comes when the camera leaves the character, the other stands where the character is.
        Buttons.InitButton(holder.NavigationButton, OnFlyBackButtonPressed);
        Buttons.InitButton(holder.CharacterPositionIndicatorButton, OnFlyBackButtonPressed);
        // The camera may have switched before this holder came, so the new button is brought in
        // line with the remembered state.
        SetCharacterNavigationButtonState();
        Buttons.InitButton(holder.MapButton, OnMapButtonPressed);
        Buttons.InitButton(holder.ProgressMapButton, OnProgressMapButtonPressed);
        Buttons.InitButton(holder.CurrencyPlusButton, () => _outOfCurrencyController.ShowGlobalOutOfCurrency().Forget("Expedition"));
    }

    protected virtual void OnFlyBackButtonPressed()
    {
        AnalyticsProvider.TrackBadgeClicked("back_to_position");
        StateModel.ChangeState(ExpeditionState.FLY_BACK);
    }

    protected virtual void OnProgressMapButtonPressed()
    {
        AnalyticsProvider.TrackBadgeClicked("world_map_bar");
        StateModel.ChangeState(ExpeditionState.WORLD_MAP);
    }

    private void OnMapButtonPressed()
    {
        // The check also does the notifying, so nothing more is said here when it stops the change
        // of state.
        if (!_offlineService.CheckOfflineAndNotify())
            StateModel.ChangeState(ExpeditionState.WORLD_MAP);
    }

    private void OnCameraDirectorSwitched(bool isUsingManualDirector)
    {
        // A repeated signal is dropped, so the scenario does not play again. The flag starts
        // false, so TrackBadgeOut is sent only on the way back from the manual director, not for a
        // first false.
        if (isUsingManualDirector == IsShowingFlybackButton)
            return;
        IsShowingFlybackButton = isUsingManualDirector;
        SetCharacterNavigationButtonState();
        if (!isUsingManualDirector)
            AnalyticsProvider.TrackBadgeOut("back_to_position");
    }

    private void SetCharacterNavigationButtonState()
    {
        if (UiHolder?.NavigationButton is not { } button)
            return;
        (IsShowingFlybackButton ? Show(button) : button.HideButtonWithScenarioAsync(setInteractive: true)).Forget("Expedition");
    }

    private async Task Show(ScenarioButtonItem button)
    {
        // It may have been locked, or freed, on its way in.
        await button.ShowButtonWithScenarioAsync(setInteractive: false);
        button.SetInteractible(!IsUiLocked);
    }
}

/// <summary>The buttons that are locked and freed together.</summary>
public sealed class UiButtons
{
    /// <summary>
    /// Keeps the action given to each button, because the same delegate is needed to detach it from
    /// Clicked.
    /// </summary>
    private readonly Dictionary<Button, Action> _allButtons = [];
    /// <summary>
    /// No action is kept for these, since InitButton clears their click listeners before adding the
    /// new one.
    /// </summary>
    private readonly HashSet<ScenarioButtonItem> _allScenarioButtons = [];

    public void InitButton(Button? button, Action onPress)
    {
        if (!button.Exists())
            return;
        // Registering a button a second time would otherwise run both actions on one click.
        if (_allButtons.Remove(button, out var former))
            button.Clicked -= former;
        button.Clicked += onPress;
        _allButtons[button] = onPress;
    }

    public void InitButton(ScenarioButtonItem? button, Action onPress)
    {
        if (!button.Exists())
            return;
        // Removes listeners added elsewhere as well, so the action given here is the only one
        // left.
        button.RemoveAllClickListeners();
        button.AddButtonClickListener(onPress);
        _allScenarioButtons.Add(button);
    }

    /// <summary>Forgets them; they still do what they did.</summary>
    public void ResetAllButtons()
    {
        _allButtons.Clear();
        _allScenarioButtons.Clear();
    }

    public void ChangeInteractableState(bool isInteractable)
    {
        // A button can be destroyed while it is still registered, so both loops pass over those
        // that no longer exist.
        foreach (var button in _allButtons.Keys.Where(button => button.Exists()))
            button.Interactable = isInteractable;
        foreach (var button in _allScenarioButtons.Where(button => button.Exists()))
            button.SetInteractible(isInteractable);
    }
}
