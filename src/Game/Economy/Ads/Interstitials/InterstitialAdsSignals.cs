using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>A level has ended: an advert may come now.</summary>
public sealed class ShowInterstitialAdSignal : Signal<InterstitialAdTrigger>;

/// <summary>The player bought the product of this id.</summary>
public sealed class InterstitialAdsInAppPurchaseSuccess : Signal<string>;

public sealed class InterstitialAdsStartLoadingSignal : Signal;

public sealed class InterstitialAdsEndLoadingSignal : Signal;

/// <summary>An advert was seen; the text names what brought it.</summary>
public sealed class InterstitialAdsSuccessSignal : Signal<string>;

public sealed class InterstitialAdsErrorSignal : Signal<InterstitialAdsError>;

/// <summary>The player has met the feature for the first time.</summary>
public sealed class InterstetialAdsUnlocked : Signal;

/// <param name="Trigger">What brought the advert.</param>
public sealed record InterstitialAdsStartSignalPayload(AdInfo? AdInfo, string Trigger, string? AdUnitName, Dictionary<string, object?>? Enrichment);

/// <summary>The mediation is about to be asked to show one.</summary>
public sealed class InterstitialAdsDisplayRequestSignal : Signal<InterstitialAdsStartSignalPayload>;

/// <summary>An advert covers the game.</summary>
public sealed class InterstitialAdsStartSignal : Signal<InterstitialAdsStartSignalPayload>;

public sealed class InterstitialAdsEndSignal : Signal<AdInfo, string>;
