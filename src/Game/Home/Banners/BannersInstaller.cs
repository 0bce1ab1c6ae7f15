/*
 * Binds the carousel's three offer sources, the service that merges them and the analytics
 * service, and holds the shared log tag and toggle key. The pass source is bound as itself too,
 * because BundleBannerController injects that concrete class.
 */
using Oravine.Game.Home.Banners.Sources;

namespace Oravine.Game.Home.Banners;

/// <summary>The names of the carousel of offers.</summary>
public static class BannerConst
{
    public const string LogTag = "Banners";
    public const string CarouselToggleKey = "single_promotion_banners";
}

[RootInstaller]
public sealed class BannersInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Sources of equal priority keep this order.
        bind.Single<QiroPassBannerSource>().AsInterfacesAndSelf();
        bind.Single<ShopBannerSource>().AsInterfaces();
        bind.Single<PromotionsBannerSource>().AsInterfaces();
        bind.Single<BannerService>().AsInterfacesAndSelf();
        bind.Single<BannerAnalyticsService>().AsInterfaces();
    }
}
