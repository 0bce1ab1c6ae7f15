using Oravine.Game.Base.Configuration.States.Fetching;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Sending;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>Binds the machinery of the replication. Each domain is bound in its feature's folder.</summary>
[RootInstaller]
public sealed class StatesInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(container => new StateFetchStrategyFactory(container));
        bind.From(container => new StateReplicationStrategyFactory(container));
        bind.Single<StateDataModelProvider.Factory>();
        bind.Single<StatesRepository>().AsInterfaces();
        bind.Single<StateReplicationMapping>().AsInterfaces();
        bind.Single<StateReplicator>().AsInterfaces();
        bind.Single<StateReplicationAnalyticsService>().AsInterfaces();
        bind.Single<BackendErrorHandler>().AsInterfaces();
        bind.Single<StateReplicationLoop>().AsInterfaces();
        bind.Single<StatesResponseObservable>().As<IResponseInterceptor>();
    }
}
