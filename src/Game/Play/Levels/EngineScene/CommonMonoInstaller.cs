using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.SuperBooster;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>For a scene that plays boards without the game around them: stands in for the services that it has not bound itself.</summary>
public sealed class CommonMonoInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DefaultConfig>().As<IConfigDefaultsService>().UnlessBound();
        bind.Single<EditorLogger>().As<ILogger>().UnlessBound();
        bind.Single<PreBoosterProviderContainerSubstitute>().As<IPreBoosterProviderContainer>().UnlessBound();
        bind.Single<MetricsReporterSubstitute>().As<IMetricsReporter>().UnlessBound();
        bind.Single<SuperboosterEngineSceneService>().As<ISuperBoosterService>().UnlessBound();
    }
}
