using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Levels.EngineScene;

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
}
