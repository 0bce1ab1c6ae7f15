/*
 * Shows a store bundle as a card that can be pressed inside a banner. Build creates the component
 * with its click trigger, and ShopBannerSource later calls InitializeBundle to add the card.
 * Presses on the bundle and on the card around it both go through the trigger, which tells the
 * carousel's cell.
 */
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Home.Banners.Sources;

namespace Oravine.Game.Home.Banners.Views;

/// <summary>A product's card as a banner. Its price buys it; the rest of the card opens the store.</summary>
public sealed class ShopCarouselBanner(BannerClickTrigger trigger) : Component, IBannerAnalyticsContext
{
    private BundleController? _bundle;

    public void InitializeBundle(InAppBundleParam offer, OpenStoreReason openStoreReason, string impressionSource)
    {
        var bundle = _bundle = BundleCards.Large();
        bundle.Clicked += trigger.Click;
        var card = bundle.Card;
        var button = new Button("Shop banner", () => OpenStore(openStoreReason)) { Size = card.Size, PressedScale = 0.98f, Content = [card] };
        // It may appear under a pointer that is still clicking on the board.
        foreach (var pressed in button.GetAllBelow<Button>(inactive: true))
            pressed.Spends = true;
        Owner.Add(button);
        bundle.InitializeBundle(offer, openStoreReason, impressionSource, isFailScreen: true);
    }

    /// <summary>
    /// Does nothing before InitializeBundle has made the bundle, so it has to be called after it.
    /// </summary>
    public void SetBannerAnalyticsContext(int offerIndex, string itemsList) =>
        _bundle?.SetBannerPurchaseParams(new Dictionary<string, object?> { ["offer_index"] = offerIndex, ["items_list"] = itemsList });

    private void OpenStore(OpenStoreReason reason)
    {
        // The click goes out before the store opens, as the trigger loses its callback once the
        // cell lets go of the banner.
        trigger.Click();
        new OpenStoreCommand(reason).Execute();
    }

    [Template(ShopBannerSource.BannerAssetKey)]
    private static SceneObject Build()
    {
        var trigger = new BannerClickTrigger();
        return new Slot("Shop") { Content = [trigger, new ShopCarouselBanner(trigger)] };
    }
}
