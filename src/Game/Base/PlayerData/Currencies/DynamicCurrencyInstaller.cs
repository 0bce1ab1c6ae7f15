namespace Oravine.Game.Base.PlayerData.Currencies;

[RootInstaller]
public sealed class DynamicCurrencyInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DynamicCurrencyBalanceData>().AsInterfacesAndSelf().With(nameof(DynamicCurrencyBalanceData));
        bind.Single<DynamicCurrencyStateService>().AsInterfaces();
        bind.Single<DynamicCurrencyService>().AsInterfaces();
        bind.Single<DynamicCurrencyAnalyticsProvider>().AsInterfacesAndSelf();
    }
}
