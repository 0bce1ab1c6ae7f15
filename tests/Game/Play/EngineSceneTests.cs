using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.EngineScene;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Play.Levels.Sources;
using Oravine.Game.Play.Levels.Tutorials;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Tests.Play;

public sealed class EngineSceneTests
{
    [Fact]
    public void Substitutes_fill_only_what_the_scene_has_not_bound()
    {
        using var scene = new Container();
        var own = Silent.Of<IMetricsReporter>();
        scene.Instance(own);
        scene.Install<CommonMonoInstaller>();

        Assert.Same(own, scene.Resolve<IMetricsReporter>());
        var toggles = scene.Resolve<IConfigDefaultsService>();
        Assert.Equal((true, false), (toggles.GetToggle("new_board_ui", false), toggles.GetToggle("level_recovery_mode", true)));
    }

    [Fact]
    public void A_board_is_played_in_a_scene_of_its_own_and_the_game_above_counts_nothing()
    {
        using var game = new TestGame { Level = 12 }.Start();
        using var scene = new Container(game.Services);
        var settings = new InLevelTutorialSettings();
        scene.Install(new GenericScriptableInstaller(null, settings));
        scene.Install<CommonMonoInstaller>();
        scene.Start();

        using (var run = new LevelRun(scene.Resolve<ILogger>(), scene.Resolve<IConfigDefaultsService>()))
        {
            run.Start(BoardDocument.Parse(LevelBuildInSource.Read(1)));
            Assert.True(run.TapQueue(0));
            run.RunUntil(5);
            Assert.True(run.State.CellsDestroyed.Value > 0);
        }

        Assert.Same(settings, scene.Resolve<InLevelTutorialSettings>());
        Assert.NotSame(game.Get<ILevelSnapshotService>(), scene.Resolve<ILevelSnapshotService>());
        Assert.Throws<NotImplementedException>(() => scene.Resolve<ILevelAttemptNumberService>().GetLevelAttemptNumber());
        Assert.Equal(0, game.Get<ILevelAttemptNumberService>().GetLevelAttemptNumber());
        foreach (var service in scene.ResolveAll<IService>().Except(game.Services.ResolveAll<IService>()))
            game.Finish(service.DeinitializeAsync());
    }
}
