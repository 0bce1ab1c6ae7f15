/*
 * Registers the classes around offline analytics at the root, most by their interfaces; the
 * interceptor is bound only as itself, so it must be requested by its own type.
 */
namespace Oravine.Game.Base.Analytics.Offline;

[RootInstaller]
public sealed class OfflineModeAnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<OfflineModeAnalyticsService>().AsInterfaces();
        bind.Single<OfflineAnalyticsStorageService>().AsInterfacesAndSelf();
        bind.Single<OfflineAnalyticsBatchSender>().AsInterfacesAndSelf();
        bind.Single<AnalyticsOfflineInterceptor>();
        bind.Single<OfflineOnlineSyncHandler>().AsInterfaces();
    }
}
