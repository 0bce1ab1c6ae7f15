using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Play.GameLoop;

[RootInstaller]
public sealed class GameLoopInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GameStateManager>().AsInterfacesAndSelf();
        bind.Single<LevelAttemptNumberService>().AsInterfaces();
        bind.Single<PlayOnUsage>().AsInterfacesAndSelf();
        bind.Single<PlayOnOffer>();
        bind.Single<LevelBoards>();
        bind.Single<NormalSequence>().As<ILevelMode>();
        bind.Single<VedevIvuveLevelManager>();
        bind.Single<EnvironmentManager>();
        bind.Single<LevelParameters>().AsInterfaces();
    }
}
