using Oravine.Game.Teams.Screens.Cards;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Binds what the team services need of the rest of the game.</summary>
[RootInstaller]
public sealed class TeamsCreationWalletInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TeamsCreationWallet>().AsInterfaces();
        bind.Single<TeamsAnalyticsService>().AsInterfaces();
        bind.Single<TeamsProfileSyncService>().AsInterfaces();
        bind.Single<TeamsFriendsProvider>().AsInterfaces();
        bind.Single<TeamsChatReadState>().AsInterfaces();
        bind.Single<TeamsChatProfanity>().AsInterfaces();
        bind.Single<TeamsLivesWallet>().AsInterfaces();
        bind.Single<TeamsLivesAvailabilityObserver>().AsInterfaces();
        bind.Single<TeamsAlbumCardRequestsService>().AsInterfaces();
    }
}
