/*
 * Offers the current bundle of the store's funnel as a single banner. GetBanners refers to the
 * visual by BannerAssetKey, the key under which ShopCarouselBanner declares its template. Once
 * that is built, Fill hands the bundle to the ShopCarouselBanner in it, and Describe supplies the
 * report data.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Home.Banners.Views;

namespace Oravine.Game.Home.Banners.Sources;

/// <summary>One banner for the special offer that the player has come to in the store's funnel. The classic store has none.</summary>
public sealed class ShopBannerSource(
    INewStoreService store, IStoreSaleService sales, DynamicInAppModelConverterService converter, IIapService products, IConfigDefaultsService configDefaults,
    ILogger logger) : IBannerSource
{
    public const string BannerAssetKey = "ShopCarouselBanner";

    public string Key => "shop";

    public int Priority => configDefaults.GetClientDefault("banner_special_offer_priority", 2);

    public IReadOnlyList<BannerData> GetBanners(BannerContext context)
    {
        sales.ShowOnOffers();
        // The 0 does not move the banner forward: BannerService sorts by the source's Priority, 2
        // by default, and does not look at the banner's.
        return store.IsDynamicStoreEnable() && converter.GetCurrentFunnelInAppBundleParam() is { } offer
            ? [new(Key, Priority: 0, new AddressableAsset(BannerAssetKey), banner => Fill(banner, offer), Describe(offer))]
            : [];
    }

    private void Fill(SceneObject banner, InAppBundleParam offer)
    {
        if (banner.Get<ShopCarouselBanner>() is { } bundle)
            bundle.InitializeBundle(offer, OpenStoreReason.AreYouSure, "FailScreen");
        else
            logger.Error("Failed to get BundleController from banner asset.", BannerConst.LogTag);
    }

    /// <summary>
    /// For a product that the store does not know, only the source key is reported, without type,
    /// rewards or button.
    /// </summary>
    private BannerAnalyticsData Describe(InAppBundleParam offer) => new BannerAnalyticsData(Key).WithProduct(products, offer.ID) is { } data
        ? data.WithRewards(offer.Rewards) with { Type = "Funnel", SubType = $"{offer.InAppType}", ButtonType = BannerAnalyticsData.BuyButton }
        : new(Key);
}
