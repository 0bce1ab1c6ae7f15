/*
 * Congratulates the player and shows the event's remaining time until the pop-up is dismissed. The
 * container fills in the event model, ShowAsync binds the timer to it, and CloseAsync lets go of
 * it again. The controller covers the whole life of the pop-up in one call: load, show, report,
 * wait, unload.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Congratulates a player who has been through the whole expedition.</summary>
public sealed class ExpeditionEventCompletedPopup : PopupViewBase
{
    private readonly Pill _time = Pill.Timer();
    private readonly TimerView _timerView;
    /// <summary>
    /// Has to be injected before ShowAsync, which reads TimeLeft from it without a check.
    /// </summary>
    private IExpeditionEventModel _eventModel = null!;

    /// <summary>
    /// Field initializers run before this body, so _time exists by now. Build puts the same pill in
    /// the panel, and so the timer writes to what the player sees.
    /// </summary>
    public ExpeditionEventCompletedPopup() => _timerView = TimerViewWithEnd.On(_time);

    /// <summary>Plays while the pop-up goes.</summary>
    public ScenarioBase? ClosePopupScenario { get; init; }

    [Inject]
    public void Construct(IExpeditionEventModel eventModel) => _eventModel = eventModel;

    public override Task ShowAsync()
    {
        _timerView.BindTimer(_eventModel.TimeLeft);
        return base.ShowAsync();
    }

    public override Task CloseAsync()
    {
        _timerView.UnBindTimer();
        // Not awaited, so the scenario plays alongside the base closing and does not delay it.
        ClosePopupScenario.ExecuteSafe();
        return base.CloseAsync();
    }

    public void OnGotItClicked() => OnButtonClicked("got_it");

    public void OnCloseClicked() => OnButtonClicked("x");

    /// <summary>
    /// Both buttons end here and differ only in the name reported, "got_it" or "x". The signal goes
    /// out before the closing starts.
    /// </summary>
    public void OnButtonClicked(string buttonName)
    {
        SignalBus.Get<ExpeditionEventCompletedPopupClickedSignal>().Invoke(buttonName);
        CloseAsync().Forget();
    }

    [Template(ExpeditionPopupLayout.Folder + "EventCompleted")]
    private static SceneObject Build()
    {
        var view = new ExpeditionEventCompletedPopup();
        return ExpeditionPopupLayout.Panel(
            view, "Expedition completed", "EXPEDITION_DONE_TITLE", view.OnCloseClicked, "headers/expedition-prize",
            ExpeditionPopupLayout.Words("EXPEDITION_DONE_TEXT"), view._time, ExpeditionPopupLayout.Go("EXPEDITION_GOT_IT", view.OnGotItClicked));
    }
}

public sealed class ExpeditionEventCompletedPopupController(
    IPopupService popupService, ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider)
    : ExpeditionPopupController<PopupViewBase>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionEventCompletedPopupController
{
    protected override string BundleName => "completed-event-popup";

    public async Task ShowPopupUntilClosed()
    {
        // If the preload fails, no show is tried; either failure returns early, so no impression
        // is reported for a pop-up that never appeared.
        if (!await PreloadAsset() || !await ShowAsync())
            return;
        SignalBus.Get<ExpeditionEventCompletedPopupImpressionSignal>().Invoke();
        await UntilClosed();
        // Comes after the wait, as the pop-up needs its assets for as long as it is open.
        Unload();
    }
}
