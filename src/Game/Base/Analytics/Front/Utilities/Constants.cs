namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>The keys of the layer of adverts and analytics: two in the preferences, the others in the configuration.</summary>
public static class Constants
{
    public const string AnalyticsData = "VLM.AnalyticsUserData";
    public const string FCMToken = "VLM.FCMToken";

    public const string MultipleAdsConfigKey = "multiple_ad_units_enabled";
    public const string ParallelDefaultAdLoadKey = "parallel_default_ad_load_enabled";
    public const string MlBidFloorLogicKey = "ml_multiple_ad_unit_logic";
    public const string ParallelDefaultGraceTimeoutKey = "parallel_default_grace_timeout_seconds";
    public const string AdImpressionEarlyFireKey = "ad_impression_early_fire";
    public const string AdsReloadOnForegroundKey = "ads_reload_on_foreground_enabled";
    public const string AdsReloadBackgroundTimeoutHoursKey = "ads_reload_background_timeout_hours";
    public const string AdsReloadOnLevelStartKey = "ads_reload_on_level_start_enabled";
    public const string AdsReloadOnLevelWinKey = "ads_reload_on_level_win_enabled";
    public const string BidFloorFetchTimeoutSecondsKey = "ml_multiple_ad_unit_fetch_timeout_sec";
    public const float BidFloorFetchTimeoutSecondsDefault = 3;
    public const string ExpiredAdReloadKey = "expired_ad_reload_enabled";

    /// <summary>What reports call the service that chooses adverts.</summary>
    public const string AdPlatform = "AppLovin";

    /// <summary>All revenue is told in this currency.</summary>
    public const string RevenueCurrency = "USD";
}
