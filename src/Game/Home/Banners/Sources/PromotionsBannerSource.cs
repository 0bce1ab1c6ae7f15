/*
 * Turns the active promotions into carousel banners. GetBanners filters and sorts them, then pairs
 * each one's asset with its view data. Fill receives that same view data later, when the visual
 * has been built, while Describe reads it at once for the reports.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Banners.Sources;

/// <summary>A banner for each running promotion that wants one.</summary>
public sealed class PromotionsBannerSource(ILiveOpsService liveOps, IIapService products, IConfigDefaultsService configDefaults) : IBannerSource
{
    public string Key => "promotions";

    public int Priority => configDefaults.GetClientDefault("banner_single_promotion_priority", 3);

    public IReadOnlyList<BannerData> GetBanners(BannerContext context)
    {
        var banners = new List<BannerData>();
        foreach (var promotion in liveOps.GetActiveEvents<IPromotionLiveOp>().Where(promotion => promotion.ShowBanner).OrderBy(promotion => promotion.Priority))
        {
            // A promotion without an asset or view data is skipped. Its own priority counts only
            // in the sorting above, as the banner carries the source's.
            if (promotion.GetBannerAsset() is { } asset && promotion.GetViewData() is { } viewData)
                banners.Add(new(Key, Priority, asset, banner => Fill(banner, viewData), Describe(promotion, viewData)));
        }

        return banners;
    }

    private static void Fill(SceneObject banner, PromotionViewData viewData)
    {
        banner.Get<PromotionPopupView>()?.Initialize(viewData);
        banner.Get<DynamicTextComponentController>()?.HandleData(viewData);
    }

    private BannerAnalyticsData Describe(IPromotionLiveOp promotion, PromotionViewData viewData)
    {
        // Only the first offer is described. Without offers the payment is null, so the SKU is
        // null too and the button type becomes "buy".
        var offer = viewData.OffersData is [var first, ..] ? first : null;
        var payment = offer?.PaymentData;
        var data = new BannerAnalyticsData(Key)
        {
            ProductId = viewData.Id, ProductName = viewData.PromotionName, Sku = payment?.Sku, Type = promotion.Type, SubType = promotion.SubType,
            ButtonType = payment is { PaymentKind: OfferPaymentKind.Virtual } ? $"{payment.CurrencyKind}" : BannerAnalyticsData.BuyButton,
        };
        // WithProduct gives null for a missing or unknown SKU, and the promotion's own id and name
        // then stay.
        return (data.WithProduct(products, payment?.Sku) ?? data).WithRewards(offer?.Rewards);
    }
}
