/*
 * Binds the services of this namespace, including the two realtime listeners, each as a single
 * instance offered by its interfaces and not by its own type.
 */
namespace Oravine.Game.Base.Configuration.Changes;

[RootInstaller]
public sealed class ConfigurationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ConfigurationChangesService>().AsInterfaces();
        bind.Single<ConfigurationChangesAnalyticsService>().AsInterfaces();
        bind.Single<PushedProfileUpdateFetcher>().AsInterfaces();
        bind.Single<SegmentationUpdatedFetcher>().AsInterfaces();
    }
}
