using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store;

[RootInstaller]
public sealed class StoreInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<InAppConfigDataService>();
        bind.Single<IapService>().As<IIapService>();
        bind.Single<StandInPlatformStore>().As<IPlatformStore>().UnlessBound();
        bind.Single<IAPVerifier>();
        bind.Single<InAppManager>();
        bind.Single<InAppController>().AsInterfacesAndSelf();
        bind.Single<NewStoreService>().AsInterfacesAndSelf();
        bind.Single<StoreLayoutService>();
        bind.Single<CalendricStoreSaleService>();
        bind.Single<DefaultStoreSaleService>();
        bind.Single<StoreSaleService>().AsInterfaces().UnlessBound();
        bind.Single<PurchaseReports>();
    }
}
