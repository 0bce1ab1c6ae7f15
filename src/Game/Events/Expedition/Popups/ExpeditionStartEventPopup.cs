using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Invites the player to the expedition.</summary>
public sealed class ExpeditionStartEventPopup : PopupViewBase
{
    private readonly Pill _time = Pill.Timer();
    private readonly TimerView _timerView;
    private IExpeditionEventModel _expeditionEventModel = null!;

    public ExpeditionStartEventPopup() => _timerView = TimerViewWithEnd.On(_time);

    [Inject]
    public void Inject(IExpeditionEventModel expeditionEventModel) => _expeditionEventModel = expeditionEventModel;

    public override async Task ShowAsync()
    {
        _timerView.BindTimer(_expeditionEventModel.TimeLeft);
        await base.ShowAsync();
        SignalBus.Get<ExpeditionStartEventPopupImpressionSignal>().Invoke();
    }

    public override void Close()
    {
        _timerView.UnBindTimer();
        base.Close();
    }

    public void OnLetsGoButtonClicked()
    {
        SignalBus.Get<ExpeditionStartPopupClickedSignal>().Invoke("let's go!");
        SignalBus.Get<ExpeditionMainScreenOpenedSignal>().Invoke("event_started_popup");
        Close();
    }

    public void OnCloseButtonClicked()
    {
        SignalBus.Get<ExpeditionStartPopupClickedSignal>().Invoke("x");
        Close();
    }

    [Template(ExpeditionPopupLayout.Folder + "StartEvent")]
    private static SceneObject Build()
    {
        var view = new ExpeditionStartEventPopup();
        return ExpeditionPopupLayout.Panel(
            view, "Expedition invitation", "EXPEDITION_TITLE", view.OnCloseButtonClicked, "headers/expedition",
            view._time, ExpeditionPopupLayout.Words("EXPEDITION_START_TEXT"), ExpeditionPopupLayout.Go("EXPEDITION_START_GO", view.OnLetsGoButtonClicked));
    }
}

public sealed class ExpeditionStartEventPopupController(
    ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider, IPopupService popupService)
    : ExpeditionPopupController<ExpeditionStartEventPopup>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionStartEventPopupController
{
    protected override string BundleName => "start-event-popup";

    public async Task ShowUntilClosedAsync()
    {
        if (await ShowAsync())
            await UntilClosed();
    }
}
