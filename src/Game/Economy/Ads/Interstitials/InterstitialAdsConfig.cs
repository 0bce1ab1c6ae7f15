using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>After what an advert may come. The texts are those of configuration and analytics.</summary>
public enum InterstitialAdTrigger
{
    [EnumMember(Value = "interstitial_ads_level_win")] LevelWin = 0,
    [EnumMember(Value = "interstitial_ads_level_fail")] LevelFail = 1,

    /// <summary>A won or lost level, where the configuration makes no difference.</summary>
    [EnumMember(Value = "interstitial_ads_level_attempt")] LevelAttempt = 2,
}

/// <summary>Why no advert came.</summary>
public enum InterstitialAdsError
{
    [EnumMember(Value = "no error")] NoError = 0,
    [EnumMember(Value = "unspecified")] Unspecified = 1,
    [EnumMember(Value = "feature disabled")] FeatureDisabled = 2,
    [EnumMember(Value = "no network connection")] NoNetworkConnection = 3,
    [EnumMember(Value = "cant find ad")] CantFindAd = 4,
    [EnumMember(Value = "no ads pack")] NoAdsPack = 5,
    [EnumMember(Value = "config not loaded")] ConfigNotLoaded = 6,
    [EnumMember(Value = "below unlock level")] BelowUnlockLevel = 7,
    [EnumMember(Value = "frequency not met")] FrequencyNotMet = 8,
    [EnumMember(Value = "cooldown last interstitial")] CooldownLastInterstitial = 9,
    [EnumMember(Value = "cooldown last rewarded")] CooldownLastRewarded = 10,
    [EnumMember(Value = "cooldown last purchase")] CooldownLastPurchase = 11,
    [EnumMember(Value = "ad show failed")] AdShowFailed = 12,
    [EnumMember(Value = "canceled by user")] Canceled = 13,
    [EnumMember(Value = "not supported trigger")] NotSupportedTrigger = 14,
}

/// <summary>When adverts may come between levels. Without settings the feature is locked.</summary>
public interface IInterstitialAdsConfig
{
    bool Enabled { get; }

    string? ConfigurationName { get; }

    InterstitialAdsSettings? Settings { get; }

    IReadOnlyList<InterstitialAdsDisplayTrigger>? Triggers { get; }

    /// <summary>Every how many attempts an advert comes; 0 for each.</summary>
    int GetFrequency(InterstitialAdTrigger trigger);

    bool HasTrigger(InterstitialAdTrigger trigger);
}

/// <summary>The same as the backend writes it.</summary>
public sealed class InterstitialAdsConfig : IInterstitialAdsConfig
{
    [JsonProperty("enabled")] public bool Enabled { get; init; }
    [JsonProperty("configurationName")] public string? ConfigurationName { get; init; }
    [JsonProperty("settings")] public InterstitialAdsSettings? Settings { get; init; }
    [JsonProperty("triggers")] public IReadOnlyList<InterstitialAdsDisplayTrigger>? Triggers { get; init; }

    public int GetFrequency(InterstitialAdTrigger trigger) => Find(trigger)?.Frequency ?? 0;

    public bool HasTrigger(InterstitialAdTrigger trigger) => Find(trigger) != null;

    private InterstitialAdsDisplayTrigger? Find(InterstitialAdTrigger trigger) =>
        Triggers?.FirstOrDefault(entry => entry.Trigger == trigger.GetEnumMemberValue());
}

/// <param name="Trigger">As <see cref="InterstitialAdTrigger"/> is written.</param>
public sealed record InterstitialAdsDisplayTrigger(
    [property: JsonProperty("trigger")] string? Trigger, [property: JsonProperty("frequency")] int Frequency);

/// <summary>The least time since other events, in minutes, and how an advert is waited for.</summary>
public sealed class InterstitialAdsSettings
{
    [JsonProperty("cooldown_last_interstitial_ad_min")] public float CooldownLastInterstitialAdMin { get; init; }
    [JsonProperty("cooldown_last_purchase_min")] public float CooldownLastPurchaseMin { get; init; }
    [JsonProperty("cooldown_last_rewarded_ad_min")] public float CooldownLastRewardedAdMin { get; init; }
    [JsonProperty("interstitial_ads_unlock_level")] public int InterstitialAdsUnlockLevel { get; init; }
    [JsonProperty("interstitial_ads_transition_screen_enabled")] public bool TransitionScreenEnabled { get; init; }

    /// <summary>Seconds to wait for an advert that is not ready.</summary>
    [JsonProperty("interstitial_ads_timeout_sec"), JsonConverter(typeof(DefaultIntValueConverter), 3)] public int Timeout { get; init; }
}

/// <summary>Reads a whole number also from a text; what is no number reads as the default.</summary>
public sealed class DefaultIntValueConverter(int defaultValue) : JsonConverter<int>
{
    public override int ReadJson(JsonReader reader, Type type, int existing, bool hasExisting, JsonSerializer serializer) => JToken.Load(reader) switch
    {
        JValue { Type: JTokenType.Integer } number => (int)number,
        JValue { Type: JTokenType.String, Value: string text } when int.TryParse(text, out var number) => number,
        _ => defaultValue,
    };

    public override void WriteJson(JsonWriter writer, int value, JsonSerializer serializer) => writer.WriteValue(value);
}
