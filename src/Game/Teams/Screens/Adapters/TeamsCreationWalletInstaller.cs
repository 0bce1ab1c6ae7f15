using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Teams.Screens.Cards;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Screens.Tutorial;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Binds what the team services need of the rest of the game.</summary>
[RootInstaller]
public sealed class TeamsCreationWalletInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TeamsCreationWallet>().AsInterfaces();
        bind.Single<TeamsTutorialService>().As<TeamsTutorialService, IService>();
        bind.From<ITeamsTutorialService>(static services => services.Resolve<TeamsTutorialService>()).UnlessBound();
        bind.Single<TeamsTutorialFlowService>();
        bind.Single<TutorialFlowController<TeamsTutorialFlowService>>();
        bind.Single<TeamsScreenEntrance>().AsInterfaces().UnlessBound();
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
