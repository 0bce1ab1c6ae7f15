using Oravine.Game.Economy.Promotions;
using Oravine.Game.LiveOps.Activation;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.LiveOps;

[RootInstaller]
public sealed class LiveOpInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LiveOpDataConverter>().AsInterfaces();
        bind.Single<LiveOpsService>().AsInterfaces();
        bind.Single<LiveOpsActivationService>().AsInterfaces();
        bind.Single<LiveOpsActivationEnrichmentService>().AsInterfaces();
        bind.Single<LiveOpsRewardsService>().AsInterfaces();
        bind.Single<AccumulatedRewardsViewOnAppLoaded>().AsInterfaces();
        bind.Single<LiveOpsSubject>().AsInterfaces();
        bind.Single<LiveOpMetricsService>().AsInterfaces();
        bind.Single<LiveOpsIdentifierLookupService>().AsInterfaces();
    }
}

/// <summary>Binds what brings the backend's events to the registries.</summary>
[RootInstaller]
public sealed class LiveOpsMigrationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LiveOpsDataFetcherService>().AsInterfaces();
        bind.Single<PushedLiveOpsDataFetcherService<LiveOpsResponse>>().AsInterfaces();
        bind.Single<PushedLiveOpsDataFetcherService<PromotionsResponse>>().AsInterfaces();
        bind.Single<PushedLiveOpShowListenerService>().AsInterfaces();
    }
}
