using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Screens;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>A bundle of the store below the pop-up. When it is bought, the next one takes its place.</summary>
internal sealed class AreYouSureBannerViewController : Element
{
    public AreYouSureBannerViewController() : base("Special offer") => (Dock, Offset, Size) = (Side.Bottom, new(0, 40), new(BundleCards.RowWidth, 384));

    public void InitializeBundle(AreYouSureViewData viewData, AreYouSureBannerService banners, Subscriptions subscriptions)
    {
        subscriptions.On<StorePurchaseClaimedSignal>(() => ShowBundle(viewData.AnalyticsDataWrapper, banners));
        ShowBundle(viewData.AnalyticsDataWrapper, banners);
    }

    private void ShowBundle(AreYouSureAnalyticsDataWrapper analytics, AreYouSureBannerService banners)
    {
        foreach (var shown in Children.ToList())
            shown.Destroy();
        if (banners.FindOffer() is not { } offer)
            return;

        var bundle = banners.Describe(offer);
        SignalBus.Get<AreYouSureBannerImpressionSignal>().Invoke(new(analytics, bundle));
        var card = BundleCards.Large(offer, () =>
        {
            SignalBus.Get<AreYouSureBannerClickedSignal>().Invoke(new(analytics, bundle));
            new BundleController(offer).OnPurchaseButtonDown();
        });
        foreach (var button in card.GetAllBelow<Button>())
            button.Spends = true;
        Add(card);
        card.PopIn();
    }
}
