/*
 * Plain holders for the advert settings, which FirebaseParser fills from single remote values.
 * Where a property has a JsonProperty name, that name is also the remote key that the parser asks
 * for; the others go by their own names.
 */
using Newtonsoft.Json;

namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>The identifiers of the account at the ad network.</summary>
public sealed class RootFieldsAdsMigrationSettings
{
    [JsonProperty("max_android_banner_ad_unit_id")]
    public string? MaxAndroidBannerAdUnitId { get; set; }

    [JsonProperty("max_android_interstitial_ad_unit_id")]
    public string? MaxAndroidInterstitialAdUnitId { get; set; }

    [JsonProperty("max_android_rewarded_ad_unit_id")]
    public string? MaxAndroidRewardedAdUnitId { get; set; }

    [JsonProperty("max_ios_banner_ad_unit_id")]
    public string? MaxIosBannerAdUnitId { get; set; }

    [JsonProperty("max_ios_interstitial_ad_unit_id")]
    public string? MaxIosInterstitialAdUnitId { get; set; }

    [JsonProperty("max_ios_rewarded_ad_unit_id")]
    public string? MaxIosRewardedAdUnitId { get; set; }

    /// <summary>
    /// FirebaseParser names this property by the same text to keep it out of the cache file, so the
    /// two must change together.
    /// </summary>
    [JsonProperty("max_sdk_key")]
    public string? MaxSdkKey { get; set; }
}

/// <summary>How often an advert comes between levels.</summary>
public sealed class RootFieldsAdsInterstitial
{
    /// <summary>
    /// The parser throws when this number is absent, so 0 comes only from an explicit 0 or from an
    /// object made elsewhere.
    /// </summary>
    public int FirstInterLevel { get; set; }

    public int InterLevelInterval { get; set; }

    [JsonProperty("vlm_interstitial_interval_seconds")]
    public int VlmInterstitialIntervalSeconds { get; set; }
}

/// <summary>Whether the player can buy the adverts away.</summary>
public sealed class RootFieldsFeatureTogglesNoAds
{
    public bool NoAdsOffer { get; set; }
}
