/*
 * Registers the interstitial services with the container through two root installers, one for the
 * feature itself and one for its state, purchase and connection adapters.
 */
namespace Oravine.Game.Economy.Ads.Interstitials;

[RootInstaller]
public sealed class InterstitialAdsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<InterstitialAdsService>().AsInterfacesAndSelf();
        bind.Single<InterstitialAdsDynamicCurrencyService>().AsInterfacesAndSelf();
    }
}

/// <summary>Binds what ties the interstitials to the older parts of the game.</summary>
[RootInstaller]
public sealed class InterstitialAdsMigrationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Hands out the existing static instance, so injected users and code that reads Instance
        // directly share one state.
        bind.From(_ => InterstitialAdsState.Instance).As<InterstitialAdsState, IInterstitialAdsState>();
        bind.Single<InterstitialAdsInAppService>().AsInterfacesAndSelf();
        bind.Single<InternetService>().AsInterfacesAndSelf();
    }
}
