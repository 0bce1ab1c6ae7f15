namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>Decides whether an advert may come between two levels, and shows it.</summary>
public interface IInterstitialAdsService
{
    /// <summary>Without a configuration the feature is off.</summary>
    void InitializeConfig(InterstitialAdsConfig? config);

    bool CanShow(InterstitialAdTrigger trigger, out InterstitialAdsError error);

    /// <summary>Counts the occasion, and shows an advert if it is time for one. Never fails.</summary>
    Task<(bool IsSuccessful, InterstitialAdsError Error)> Show(InterstitialAdTrigger trigger, CancellationToken token);

    /// <summary>Remembers that the feature's beginning was reported.</summary>
    void SetAnalyticsData();

    InterstitialAdsAnalyticsData GetAnalyticsData();
}

/// <summary>What events tell of the feature.</summary>
/// <param name="NoAdsPromotionIndication">1 when the player has bought the adverts off, else 0.</param>
/// <param name="InterstitialAdsIndication">1 when they have begun for the player, else 0; none while the feature is off.</param>
public readonly record struct InterstitialAdsAnalyticsData(
    string? ConfigurationName,
    int UnlockLevel,
    int InterstitialAdsCounter,
    int NoAdsPromotionIndication,
    int? InterstitialAdsIndication,
    bool InterstitialAdsActivated,
    bool ActivationAnalyticReported);
