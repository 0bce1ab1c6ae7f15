/*
 * Makes at most one banner, for the season pass that the events manager ranks first among those on
 * sale. GetBanners drops it when offline, without assets, with nothing to show or once purchased,
 * then picks the visual and its fill callback by screen. The callback runs later, on the built
 * visual. Describe prepares the report data, whose sale part is worked out anew each time it is
 * asked for.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.LiveOps.Sales;

namespace Oravine.Game.Home.Banners.Sources;

/// <summary>One banner for the most urgent season pass that the player has not bought.</summary>
public sealed class QiroPassBannerSource(
    IIapService products, IConfigDefaultsService configDefaults, IOfflineService offline, IGameStateManager gameState, ITimeProvider time, ILogger logger,
    IQiroPassEventsManager passes, IQiroPassBalanceDataProvider balance, QiroPassSaleResolver sales) : IBannerSource
{
    public string Key => "qiro_pass";

    public int Priority => configDefaults.GetClientDefault("banner_qiro_pass_priority", 1);

    public IReadOnlyList<BannerData> GetBanners(BannerContext context)
    {
        // BannerService checks for offline as well, but BundleBannerController calls this method
        // directly and relies on the check here.
        if (offline is { IsEnable: true, IsOffline: true } || passes.GetAssetsForPurchasableMostPriorityEvent() is not { } assets)
            return [];
        var pass = passes.GetMostPriorityPurchasableEventData();
        var paidRewards = pass?.Config?.Missions?.Find(mission => mission.MissionIndex == 0)?.PaidRewards;
        // Both must be missing to drop the banner. A null picture list does not match Count: 0, so
        // only a list that exists and is empty counts.
        var hasNothingToOffer = assets.QiroPassPerkImages is { Count: 0 } && paidRewards == null;
        // When TryGetPurchased returns false the pass counts as not purchased, and the banner
        // stays.
        if (hasNothingToOffer || (balance.TryGetPurchased(assets.EventId, out var isPurchased) && isPurchased))
            return [];

        // Read now and captured by the callback, so the view gets the reason that held when the
        // banner was made.
        var failReason = gameState.FailReason;
        var (visual, fill) = context == BannerContext.NoLives
            ? (assets.OldStoreBanner, FillStoreBanner)
            : (assets.AreYouSureBanner, new Action<SceneObject>(banner => FillAreYouSureBanner(banner, assets, failReason)));
        return visual == null ? [] : [new(Key, Priority, visual, fill, Describe(pass, paidRewards))];
    }

    private void FillStoreBanner(SceneObject banner)
    {
        if (banner.GetBelow<IQiroPassV2BundleView>(inactive: true) is { } view)
            view.Activate(null, new(OpenStoreReason.Refill, "NoLivesScreen", IsFailScreen: false));
        else
            logger.Error("Failed to get QiroPassV2BundleView from banner asset.", BannerConst.LogTag);
    }

    private void FillAreYouSureBanner(SceneObject banner, QiroPassBannerAssets assets, string failReason)
    {
        // Works on a copy, so that swapping the ticket picture leaves the event's assets as they
        // are. The picture is only replaced, not added: without that perk the ticket is ignored.
        var pictures = new OrderedDictionary<string, Sprite>(assets.QiroPassPerkImages ?? []);
        if (assets.DailyPuzzleTicketAysAsset is { } ticket && pictures.ContainsKey(QiroPassLiveOpConst.DailyPuzzleTicketPerk))
            pictures[QiroPassLiveOpConst.DailyPuzzleTicketPerk] = ticket;
        if (banner.Get<IQiroPassBannerView>() is { } view)
            view.Initialize(assets.EventId, pictures, failReason, logger);
        else
            logger.Error("Failed to get QiroPassBannerView from banner asset.", BannerConst.LogTag);
    }

    private BannerAnalyticsData Describe(QiroPassLiveOpData? pass, GenericRewardsData? paidRewards)
    {
        var sku = pass?.Settings?.PassOfferSKU is { Length: > 0 } offered ? offered : null;
        var data = new BannerAnalyticsData(Key) { Sku = sku, Type = "pass", SubType = pass?.EventSubType, ExtraParamsProvider = () => GetSaleParams(pass) };
        // Rewards and the "buy" button are reported only if the store knows the product. Otherwise
        // the SKU, type and sale parameters still go out.
        return data.WithProduct(products, sku) is { } sold ? sold.WithRewards(paidRewards) with { ButtonType = BannerAnalyticsData.BuyButton } : data;
    }

    // The sale may have begun or ended since the banner was made.
    private OrderedDictionary<string, object?> GetSaleParams(QiroPassLiveOpData? pass)
    {
        if (pass == null)
            return [];
        var sale = sales.Resolve(pass);
        var parameters = sale.ToAnalyticsParams(time.ServerTimeInMilliseconds, SaleAnalyticsFields.Timing | SaleAnalyticsFields.Positions | SaleAnalyticsFields.Prices);
        // During a sale the sale's SKU replaces the pass's own. If it is null or unknown to the
        // store, the product fields below are null and the price is 0.
        var sku = sale.IsOnSale ? sale.Display?.Sku : pass.Settings?.PassOfferSKU;
        var model = string.IsNullOrEmpty(sku) ? null : products.GetInAppModel(sku);
        parameters["SKU_1"] = sku;
        parameters["product_id"] = model?.id;
        parameters["product_name"] = model?.name;
        parameters["price"] = (float)(model?.localizedPrice ?? 0);
        parameters["currency"] = model?.isoCurrencyCode;
        return parameters;
    }
}
