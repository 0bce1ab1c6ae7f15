using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Teams.CardAlbums;

[RootInstaller]
public sealed class CardsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<CardsActiveEvent>().AsInterfaces().UnlessBound();
        bind.Single<CardsTutorialService>().AsInterfaces();
        bind.Single<CardsPackDataProvider>().AsInterfaces().UnlessBound();
        bind.Single<UnlockLevelsData>().AsInterfaces();
        bind.Single<CardsTradingConfigDataProvider>().AsInterfaces();
        bind.Single<CardsTeamServices>().UnlessBound();
        bind.Single<CardsTeamTradingService>().AsInterfaces();
        bind.Single<TeamsGiftService>().AsInterfaces().UnlessBound();
        bind.Single<CardsMassCompHandler>().AsInterfaces();
        bind.Single<CardViewPool>();
        bind.Single<RemoteSpriteConfigCards>().AsInterfacesAndSelf();
        bind.Single<RemoteSpriteConfigSets>().AsInterfacesAndSelf();
        bind.Single<PacksQueueController>().AsInterfacesAndSelf();
        bind.Single<AlbumSeasonDataModel.Factory>();
        bind.Single<CardsAssetsController.Factory>();
        bind.Single<AlbumViewController.Factory>();
        bind.Single<CardsTradingController.Factory>();
        bind.Single<CardsDataProviderFactory>();
        bind.Single<CardsLiveOpRegistry>().AsInterfaces();
    }
}
