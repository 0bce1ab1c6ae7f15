using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network;

// In all of these the type is "rewarded" or "interstitial", and the enrichment is the unit's own table, not a copy.

/// <summary>The mediation has started and the first units are chosen: how it went, the names of both configurations, and those of their units.</summary>
public sealed class MaxSdkInitializedSignal : Signal<AdSdkConfiguration, string, List<string?>>;

/// <summary>There is no prediction for this type, so its default unit is loaded.</summary>
public sealed class BidFloorPredictionFailedSignal : Signal<string>;

/// <param name="Source">Why a new advert is wanted.</param>
public sealed record AdRequestedSignalPayload(string Type, string Source, Dictionary<string, object?>? Enrichment);

public sealed class AdRequestedSignal : Signal<AdRequestedSignalPayload>;

/// <param name="ImpressionSource">The type.</param>
/// <param name="ConfigurationName">The unit's name.</param>
public sealed record MaxAdsLoadedSignalPayload(AdInfo AdInfo, string ImpressionSource, string? ConfigurationName, Dictionary<string, object?>? Enrichment);

public sealed class MaxAdsLoadedSignal : Signal<MaxAdsLoadedSignalPayload>;

public sealed record AdLoadFailedSignalPayload(string Type, string? AdUnitName, AdError? Error, Dictionary<string, object?>? Enrichment);

public sealed class AdLoadFailedSignal : Signal<AdLoadFailedSignalPayload>;

public sealed record AdWinnerConfirmedSignalPayload(string Type, Dictionary<string, object?>? Enrichment);

/// <summary>The unit from which the next advert of a type comes is chosen.</summary>
public sealed class AdWinnerConfirmedSignal : Signal<AdWinnerConfirmedSignalPayload>;

public sealed record AdExpiredReloadedSignalPayload(
    string Type, string? AdUnitName, AdInfo? ExpiredAdInfo, AdInfo? NewAdInfo, Dictionary<string, object?>? Enrichment);

public sealed class AdExpiredReloadedSignal : Signal<AdExpiredReloadedSignalPayload>;

public sealed record AdFailedToShowSignalPayload(string Type, AdInfo? AdInfo, AdError? Error, string? AdUnitName, Dictionary<string, object?>? Enrichment);

public sealed class AdFailedToShowSignal : Signal<AdFailedToShowSignalPayload>;

public sealed record AdEarnedRewardSignalPayload(AdInfo? AdInfo, string Placement, Dictionary<string, object?>? Enrichment);

public sealed class AdEarnedRewardSignal : Signal<AdEarnedRewardSignalPayload>;

/// <param name="Duration">Seconds from the call to show it until it was closed.</param>
/// <param name="Trigger">The placement, or what brought an interstitial.</param>
public sealed record AdFinishedPayload(float Duration, string Type, string Trigger, AdInfo? AdInfo);

/// <summary>An advert of either type was closed.</summary>
public sealed class AdFinishedSignal : Signal<AdFinishedPayload>;
