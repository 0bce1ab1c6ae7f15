/*
 * Binds the analytics sinks, then the helpers and SDK services around them. Several are bound both
 * by interface and as themselves, so that one instance serves both:
 * InitializeVelmAnalyticsCommand, for example, must open the very sink in whose queue events have
 * been waiting.
 */
using Oravine.Game.Base.Analytics.InHouse;
using Oravine.Game.Base.Analytics.Sinks.Outside;

namespace Oravine.Game.Base.Analytics.Sinks;

[RootInstaller]
public sealed class AnalyticsSinksInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Sinks are called in this order, and each sees what those before it have added to the event.
        bind.Single<VelmAnalyticsWrapper>().AsInterfacesAndSelf();
        bind.Single<WebSocketAnalyticsWrapper>().AsInterfaces();
        bind.Single<AppsFlyerAnalyticsWrapper>().AsInterfacesAndSelf();
        bind.Single<FirebaseAnalyticsWrapper>().AsInterfacesAndSelf();
        bind.Single<FbAnalyticsWrapper>().AsInterfacesAndSelf();
        bind.Single<AppLovinAnalyticsWrapper>().AsInterfacesAndSelf();

        // Shared by the sinks of the game's own backend and requested by its class, as it has no
        // interface.
        bind.Single<AnalyticsWrapperUtil>();
        bind.Single<VRLog>().AsInterfacesAndSelf();
        bind.Single<PersistenceStorageWrapper>().As<IKeyValueStorage>();
        bind.Single<FirebaseBlacklistService>().AsInterfaces();
        // Gives the AppsFlyer sink its store key and its rules for delaying and validating
        // purchases.
        bind.Single<AppsFlyerPurchaseConfiguration>().AsInterfaces();

        bind.Single<StandInAttribution>().AsInterfacesAndSelf();
        bind.Single<StandInMobileAnalytics>().AsInterfacesAndSelf();
        bind.Single<StandInSocialAnalytics>().AsInterfacesAndSelf();
        bind.Single<StandInAdMediation>().AsInterfacesAndSelf();
    }
}
