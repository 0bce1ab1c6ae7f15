using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Explains the expedition. It closes by itself when the expedition does.</summary>
public sealed class ExpeditionInfoPopup : PopupViewBase
{
    public override async Task ShowAsync()
    {
        await base.ShowAsync();
        SignalBus.Get<ExpeditionInfoPopupImpressionSignal>().Invoke();
    }

    public void OnCloseButtonClicked()
    {
        SignalBus.Get<ExpeditionInfoPopupClickedSignal>().Invoke();
        Close();
    }

    protected override void OnCreate() => Subscriptions.Of(this).On<ExpeditionBeginCloseSignal>(Close);

    [Template(ExpeditionPopupLayout.Folder + "Info")]
    private static SceneObject Build()
    {
        var view = new ExpeditionInfoPopup();
        return ExpeditionPopupLayout.Panel(
            view, "Expedition help", "EXPEDITION_INFO_TITLE", view.OnCloseButtonClicked, "headers/expedition",
            Step("icons/acorn", "EXPEDITION_INFO_EARN"), Step("world/boulder-1", "EXPEDITION_INFO_CLEAR"), Step("world/chest", "EXPEDITION_INFO_REACH"),
            ExpeditionPopupLayout.Go("EXPEDITION_GOT_IT", view.OnCloseButtonClicked));
    }

    private static Row Step(string picture, string text) => new(36)
    {
        Content =
        [
            new Picture(picture) { Size = new(190), MinSize = new(190), KeepShape = true, Shadow = 8 },
            new Label(Text.Of(text)) { Size = new(580, 0), MinSize = new(580, 0), FitHeight = true, Style = Lettering.Plain(46), Color = Palette.Plum },
        ],
    };
}

public sealed class ExpeditionInfoPopupController(
    ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider, IPopupService popupService)
    : ExpeditionPopupController<PopupViewBase>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionInfoPopupController
{
    protected override string BundleName => "info-popup";

    public async Task<bool> Show() => await PreloadAsset() && await ShowAsync();
}
