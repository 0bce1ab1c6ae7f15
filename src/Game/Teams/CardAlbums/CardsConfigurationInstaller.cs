namespace Oravine.Game.Teams.CardAlbums;

[RootInstaller]
public sealed class CardsConfigurationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<UnlockLevelsData>().AsInterfaces();
        bind.Single<CardsActiveEvent>().AsInterfaces().UnlessBound();
        bind.Single<CardsTutorialService>().AsInterfaces();
        bind.Single<CardsTradingConfigDataProvider>().AsInterfaces();
    }
}
