using Newtonsoft.Json;

namespace Oravine.Game.Economy.Ads.BidFloor;

/// <summary>Asks what a thousand adverts of a type would earn with this player.</summary>
public sealed record EcpmPredictionRequestPayload(
    [property: JsonProperty("model")] string? AdType, [property: JsonProperty("data")] EcpmPredictionRequestPayloadData Data);

/// <summary>The player as the prediction sees them. The advert that is about to be loaded is counted in; -1 stands for "never".</summary>
public sealed class EcpmPredictionRequestPayloadData
{
    [JsonProperty("install_type")] public string? InstallType { get; init; }
    [JsonProperty("brand")] public string? Brand { get; init; }
    [JsonProperty("device_model")] public string? DeviceModel { get; init; }
    [JsonProperty("media_source")] public string? MediaSource { get; init; }
    [JsonProperty("wifi")] public int Wifi { get; init; }
    [JsonProperty("payer_ind")] public int PayerInd { get; init; }
    [JsonProperty("idfa_approved")] public int IdfaApproved { get; init; }
    [JsonProperty("progress")] public int Progress { get; init; }
    [JsonProperty("days_since_installed")] public int DaysSinceInstalled { get; init; }
    [JsonProperty("ad_number_life_time")] public int AdNumberLifeTime { get; init; }
    [JsonProperty("ad_number_life_time_ad_type")] public int AdNumberLifeTimeAdType { get; init; }
    [JsonProperty("daily_ad_number")] public int DailyAdNumber { get; init; }
    [JsonProperty("daily_ad_number_ad_type")] public int DailyAdNumberAdType { get; init; }
    [JsonProperty("session_ad_number")] public int SessionAdNumber { get; init; }
    [JsonProperty("session_ad_number_ad_type")] public int SessionAdNumberAdType { get; init; }
    [JsonProperty("device_memory")] public int DeviceMemory { get; init; }
    [JsonProperty("ltv_gross_up_to_date")] public float LtvGrossUpToDate { get; init; }
    [JsonProperty("ecpm_history")] public float[] EcpmHistory { get; init; } = [];
    [JsonProperty("sec_from_last_ad")] public long SecFromLastAd { get; init; }
    [JsonProperty("days_from_install_to_FTD")] public long DaysFromInstallToFtd { get; init; }
    [JsonProperty("ftd_amount")] public float FtdAmount { get; init; }
    [JsonProperty("days_since_last_purchase")] public int DaysSinceLastPurchase { get; init; }
}

/// <param name="Multipliers">Each makes a price floor of the prediction, in the order in which they are tried.</param>
public sealed record EcpmPredictionResponsePayload(
    [property: JsonProperty("model")] string? AdType,
    [property: JsonProperty("prediction")] float Prediction,
    [property: JsonProperty("multipliers")] float[]? Multipliers);
