/*
 * Binds the service, the strategy factory and the data model as singles but the handler as
 * transient, so the service can make one per currency.
 */
namespace Oravine.Game.Base.PlayerData.Currencies.Refill;

[RootInstaller]
public sealed class CurrencyRefillInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<CurrencyRefillStrategyFactory>().AsInterfaces();
        bind.Single<CurrencyRefillService>().AsInterfacesAndSelf();
        bind.Single<CurrenciesRefillDataModel>().AsInterfaces().With(nameof(CurrenciesRefillDataModel));
        bind.Transient<CurrencyRefillHandler>();
    }
}
