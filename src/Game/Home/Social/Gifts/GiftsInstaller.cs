namespace Oravine.Game.Home.Social.Gifts;

[RootInstaller]
public sealed class GiftsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GiftsDataModel>().AsInterfacesAndSelf().With("TradingDataModel");
        bind.Single<GiftsState>().AsInterfaces();
    }
}
