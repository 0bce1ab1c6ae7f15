namespace Oravine.Game.Economy.Rewards.CardPacks;

[RootInstaller]
public sealed class CardsInventoryInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PackContentProvider>().AsInterfaces();
        bind.Single<PackAnalyticsProvider>().AsInterfacesAndSelf();
        bind.Single<CardsDataFetcherService>().AsInterfaces();
    }
}

public static class CardsInventoryConst
{
    public const string LogsTag = "cards-inventory";
}
