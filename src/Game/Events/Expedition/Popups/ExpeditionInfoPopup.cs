/*
 * Explains the expedition in three steps, each a picture beside a text, and closes on a button or
 * when the expedition begins to close. Build makes the currency view for the first step and also
 * gives it to the pop-up, which initializes it in OnCreate. The controller loads the asset before
 * it shows the pop-up.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Events.Expedition.World.Hud;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Explains the expedition. It closes by itself when the expedition does.</summary>
public sealed class ExpeditionInfoPopup : PopupViewBase
{
    private const float PictureSize = 190;

    /// <summary>Where the event's own currency is shown.</summary>
    public IReadOnlyList<ExpeditionCurrencyHolderView> CurrencyHolderView { get; init; } = [];

    public override async Task ShowAsync()
    {
        // The impression is reported after the base showing is through, so a showing that throws
        // is not counted.
        await base.ShowAsync();
        SignalBus.Get<ExpeditionInfoPopupImpressionSignal>().Invoke();
    }

    /// <summary>
    /// Serves both the close button and the "got it" button; the signal does not say which was
    /// pressed.
    /// </summary>
    public void OnCloseButtonClicked()
    {
        SignalBus.Get<ExpeditionInfoPopupClickedSignal>().Invoke();
        Close();
    }

    protected override void OnCreate()
    {
        foreach (var currency in CurrencyHolderView)
            currency.Init();
        // Closes directly and not through the click handler, so a closing by the expedition is not
        // reported as a click.
        Subscriptions.Of(this).On<ExpeditionBeginCloseSignal>(Close);
    }

    [Template(ExpeditionPopupLayout.Folder + "Info")]
    private static SceneObject Build()
    {
        var (place, currency) = Currency();
        var view = new ExpeditionInfoPopup { CurrencyHolderView = [currency] };
        return ExpeditionPopupLayout.Panel(
            view, "Expedition help", "EXPEDITION_INFO_TITLE", view.OnCloseButtonClicked, "headers/expedition",
            Step(place, "EXPEDITION_INFO_EARN"), Step(Scene("world/boulder-1"), "EXPEDITION_INFO_CLEAR"), Step(Scene("world/chest"), "EXPEDITION_INFO_REACH"),
            ExpeditionPopupLayout.Go("EXPEDITION_GOT_IT", view.OnCloseButtonClicked));
    }

    /// <summary>
    /// The minimum equals the wanted size, so that the row does not squeeze the picture in favour
    /// of the text.
    /// </summary>
    private static Picture Scene(string picture) => new(picture) { Size = new(PictureSize), MinSize = new(PictureSize), KeepShape = true, Shadow = 8 };

    /// <summary>
    /// Returns two ends of one thing: the slot goes into the row, the view to the pop-up.
    /// </summary>
    private static (Slot Place, ExpeditionCurrencyHolderView View) Currency()
    {
        var place = new Slot("Currency") { Size = new(PictureSize), MinSize = new(PictureSize) };
        var reward = new ContainerGenericRewardView(new Slot("Loading"));
        var view = new ExpeditionCurrencyHolderView(reward);
        // The reward is given to the view and placed in the slot as well, so what the view works
        // on is also what is displayed.
        place.Content = [reward, view];
        return (place, view);
    }

    /// <summary>
    /// Picture and text are fixed at 190 and 580 across, 770 together before the spacing, so the
    /// three texts line up. The text's height is given as 0 because FitHeight sets it.
    /// </summary>
    private static Row Step(Element picture, string text) => new(36)
    {
        Content =
        [
            picture,
            new Label(Text.Of(text)) { Size = new(580, 0), MinSize = new(580, 0), FitHeight = true, Style = Lettering.Plain(46) with { Align = TextAlign.Left, EvenLines = true }, Color = Palette.Plum },
        ],
    };
}

public sealed class ExpeditionInfoPopupController(
    ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider, IPopupService popupService)
    : ExpeditionPopupController<PopupViewBase>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionInfoPopupController
{
    protected override string BundleName => "info-popup";

    /// <summary>
    /// A failed preload gives false without trying to show.
    /// </summary>
    public async Task<bool> Show() => await PreloadAsset() && await ShowAsync();
}
