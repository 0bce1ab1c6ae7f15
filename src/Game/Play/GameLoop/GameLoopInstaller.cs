using Oravine.Game.Home.Startup.Commands;
using Oravine.Game.Play.GameLoop.Changers;

namespace Oravine.Game.Play.GameLoop;

[RootInstaller]
public sealed class GameLoopInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GameStateManager>().AsInterfacesAndSelf();
        bind.Single<LevelAttemptNumberService>().AsInterfaces();
        bind.Single<LevelBoards>();
        bind.Single<AttemptBoard>();
        bind.Single<LevelUpdateRunner>().AsInterfaces();
        bind.Single<LevelWinRewards>();
        bind.Single<LevelOpening>();
        bind.Single<SuperUndoTutorial>();
        bind.Single<CurtainManager>();
        bind.Single<LevelReturnRefreshCommand>();
        bind.Single<EnvironmentGameStateChangerParams>();
        bind.Single<EnvironmentGameStateChangerFactory>();
        bind.Single<EnvironmentGameStateController>();
        bind.Single<EnvironmentManager>();
        bind.Single<LevelParameters>().AsInterfaces();
    }
}
