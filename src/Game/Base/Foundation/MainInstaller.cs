/*
 * Binds logging, error reporting and application-wide services for GameServices.Start, which finds
 * this installer by its attribute. Those bound through their interfaces are initialized there if
 * they implement IService, as the log cache and its flush handler do.
 */
using Oravine.Game.Base.Foundation.Commands;
using Oravine.Game.Base.Foundation.Reports;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Foundation;

[RootInstaller]
public sealed class MainInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TickableMainThreadDispatcher>().AsInterfacesAndSelf().Eager();
        // Bound without interfaces, so users such as CoralogixReporter ask for the class itself.
        bind.Single<LocalReporterStorage>();
        bind.Single<ErrorReporter>();
        bind.Single<ErrorReporterService>().AsInterfaces();
        bind.Single<LogCacheService>().AsInterfaces();
        bind.Single<LogCacheFlushHandler>().AsInterfaces();
        // Exposes both ILogger and IInitializable, and the latter supplies its offline service.
        bind.Single<VelmoraLogger>().AsInterfaces();
        bind.Single<UserInfo>().AsInterfaces().Eager();
        bind.Transient<TimeHeaderHandler>().AsInterfaces();
        bind.Transient<EngineInitializer>().AsInterfaces().UnlessBound();
        bind.Single<ApplicationMetrics>().AsInterfaces();
        bind.Single<PlayerIconService>().AsInterfaces();
        bind.Single<ApplicationCallbacksHandler>().AsInterfaces();
        bind.Single<AnrWatchdogService>().AsInterfaces().Eager();
    }
}
