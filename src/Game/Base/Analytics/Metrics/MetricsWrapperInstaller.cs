/*
 * Registers the metrics services in the container; the reporter is bound by its interface, the
 * tracker manager also as itself.
 */
namespace Oravine.Game.Base.Analytics.Metrics;

[RootInstaller]
public sealed class MetricsWrapperInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<MetricsReporter>().As<IMetricsReporter>();
        bind.Single<MetricsTrackerManager>().AsInterfacesAndSelf();
        bind.Single<DefaultMetricDimensions>();
        bind.Single<GameMetricsTrackService>();
    }
}
