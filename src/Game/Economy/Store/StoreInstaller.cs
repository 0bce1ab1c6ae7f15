using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Older;
using Oravine.Game.Economy.Store.PiggyBank;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.RefillBundle;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store;

[RootInstaller]
public sealed class IapInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<InAppConfigDataService>();
        bind.Single<IapService>().As<IIapService>();
        bind.Single<StandInPlatformStore>().As<IPlatformStore>().UnlessBound();
        bind.Single<IAPVerifier>();
        bind.Single<IAPAck>();
        bind.Single<PurchaseReports>();
        bind.Single<InAppManager>();
        bind.Single<InAppController>().AsInterfacesAndSelf();
        bind.Single<CatalogueProducts>().AsInterfaces();
    }
}

[RootInstaller]
public sealed class StoreInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<NewStoreConfigRepository>().AsInterfaces();
        bind.Single<NewStoreService>().AsInterfaces();
        bind.Single<StoreRevampService>().AsInterfaces();
        bind.Single<StorePasses>();
        bind.Single<InAppModelConverterService>();
        bind.Single<StoreLayoutService>();
        bind.Single<StoreShelves>();
        bind.Single<SaleAnnouncer>();
        bind.Single<StoreSaleService>().As(typeof(StoreSaleService), typeof(IService), typeof(IParameterSource));
        bind.Single<StoreSaleService>().As<IStoreSaleService>().UnlessBound();
        bind.Single<NewStoreStatSender>().AsInterfacesAndSelf();
        bind.Single<StoreDoor>();
        bind.Single<PromotionOutOfCoinsStoreOpenService>().AsInterfaces();
        bind.Single<PiggyBankOffer>().AsInterfaces();
        bind.Single<RefillBundlePackConfigRepository>();
        bind.Single<RefillBundlePackRepository>();
        bind.Single<RefillBundleStatSender>();
        bind.Single<RefillBundlePackService>().AsInterfaces();
        bind.Single<StoreReturnProduct>().AsInterfaces();
    }
}

[RootInstaller]
public sealed class DynamicStoreInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DynamicStorePackageParam>();
        bind.Single<DynamicInAppModelConverterService>();
        bind.Single<DynamicStoreLayoutService>();
        bind.Single<DynamicStorePurchaseService>().AsInterfacesAndSelf();
    }
}
