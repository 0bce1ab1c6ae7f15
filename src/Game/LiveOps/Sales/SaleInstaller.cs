/*
 * Binds the services of sales as single instances, most of them by their interfaces alone.
 */
namespace Oravine.Game.LiveOps.Sales;

[RootInstaller]
public sealed class SaleInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<SaleLiveOpRegistry>().AsInterfaces();
        bind.Single<SaleRegistry>().AsInterfaces();
        bind.Single<SaleStatusRegistry>().AsInterfaces();
        bind.Single<SkuPriceMatcher>().AsInterfaces();
        bind.Single<SaleService>().AsInterfaces();
        // Bound as itself too, since SaleLiveOp asks for the concrete class.
        bind.Single<SalesAllDataModel>().AsInterfacesAndSelf().With(nameof(SalesAllDataModel));
    }
}
