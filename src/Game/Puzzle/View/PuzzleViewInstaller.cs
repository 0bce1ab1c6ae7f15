using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.View.Treadmill;

namespace Oravine.Game.Puzzle.View;

[RootInstaller]
public sealed class PuzzleViewInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(container => PuzzlePool.Describe(container.Resolve<VedevIvuveConfiguration>()));
        bind.Single<ObjectPoolImpl>().AsInterfaces();
        bind.Single<BoardProgress>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<LevelScenery>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveBoardActivatedController>().AsInterfaces();
        bind.Single<ExtraSkateboards>().AsInterfaces();
    }
}
