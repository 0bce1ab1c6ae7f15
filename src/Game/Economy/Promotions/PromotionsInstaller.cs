using Oravine.Game.Economy.Promotions.Fallbacks;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Presentation;
using Oravine.Game.Economy.Promotions.Purchases;
using Oravine.Game.Economy.Promotions.Reports;

namespace Oravine.Game.Economy.Promotions;

[RootInstaller]
public sealed class PromotionsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PromotionLiveOpRegistry>().AsInterfaces();
        bind.Single<PromotionPurchaseService>().AsInterfaces();
        bind.Transient<RewardClaimStrategyFactory>().AsInterfaces();
        bind.Single<PromotionsMetricsService>().AsInterfaces();
        bind.Single<PromotionsDeactivationService>().AsInterfaces();
        bind.Single<DefaultPromotionGroupsValidator>().AsInterfaces();
        bind.Single<DefaultPromotionTriggersValidator>().AsInterfaces();
        bind.Single<PromotionsRemoteSpriteConfig>().AsInterfacesAndSelf();
        bind.Single<PromotionGroupValidatorProvider>();
        bind.Single<PromotionTriggersValidatorProvider>();
        bind.Single<LocalPromotionJsonProvider>();
        bind.Transient<PromotionDataAdapter>();
        bind.Transient<BoosterPromotionDataAdapter>().As<BasePromotionDataAdapter>();
        bind.Transient<PreboosterPromotionDataAdapter>().As<BasePromotionDataAdapter>();
        bind.Single<PromotionOffersHandlingStrategyFactory>().As<OffersHandlingStrategyFactory>();
        bind.Single<PromotionPopupOrderController>().AsInterfacesAndSelf();
        bind.Single<ExpeditionMediatorController>().AsInterfaces();
    }
}

[RootInstaller]
public sealed class PromotionsMigrationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PromotionLiveOpModelDataProvider>().AsInterfaces();
        bind.Single<PromotionsLiveOpState>().AsInterfaces();
    }
}

[RootInstaller]
public sealed class PromotionsAnalyticsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PromotionsAnalyticsService>().AsInterfacesAndSelf();
}
