using Oravine.Game.Home.Banners.Views;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>A promotion's offer in a carousel, which takes it away when there is nothing more to sell.</summary>
public sealed class PromotionBannerView(BannerClickTrigger trigger) : PromotionPopupView
{
    protected override void OnOfferPurchaseClicked(PromotionOfferClickedData offerClickedData)
    {
        trigger.Click();
        base.OnOfferPurchaseClicked(offerClickedData);
    }

    // It covers nothing, so a level must not hear that a pop-up has closed.
    protected override void CloseInternal()
    {
    }
}
