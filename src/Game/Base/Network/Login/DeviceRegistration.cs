using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.Login;

/// <summary>What the start finds out about the device for the backend; gathered anew when it may have changed.</summary>
/// <param name="AdvertisingState">"True" when the player may not be tracked.</param>
/// <param name="NotificationState">"True" when the game may notify the player.</param>
/// <param name="DeviceMemory">Whole gigabytes.</param>
public sealed record BackendAnalyticsEnrichmentDeviceData(
    float ScreenDpi,
    bool IsConnectedToWiFi,
    int ScreenHeight,
    int ScreenWidth,
    string AdvertisingId,
    string AdvertisingState,
    string NotificationState,
    int DeviceMemory,
    string Language,
    string InitialProfile,
    string SystemDeviceId);

/// <summary>Introduces the device to the backend.</summary>
public sealed class DeviceRegistrationPayload(BackendAnalyticsEnrichmentDeviceData enrichment, string? clientDeviceId)
{
    [JsonProperty("os")]
    public string OperatingSystemName => PlatformApplication.DeviceOs;

    [JsonProperty("model")]
    public string DeviceModel => PlatformApplication.DeviceModel;

    [JsonProperty("brand")]
    public string DeviceBrand => PlatformApplication.DeviceBrand;

    [JsonProperty("manufacturer")]
    public string DeviceManufacturer => PlatformApplication.DeviceManufacturer;

    [JsonProperty("osVersion")]
    public string OperatingSystemVersion => PlatformApplication.OsVersion;

    [JsonProperty("hasTelephone")]
    public bool HasCellularNetwork => PlatformApplication.HasPhoneCapabilities;

    [JsonProperty("carrier")]
    public string? CellularCarrierName => PlatformApplication.CarrierName;

    [JsonProperty("isLat")]
    public string AdTrackingState => enrichment.AdvertisingState;

    public string PushNotificationsStatus => enrichment.NotificationState;

    public int DeviceMemory => enrichment.DeviceMemory;

    public string Language => enrichment.Language;

    public string InitialProfile => enrichment.InitialProfile;

    public string SystemDeviceId => enrichment.SystemDeviceId;

    public float ScreenDpi => enrichment.ScreenDpi;

    [JsonProperty("wifi")]
    public bool IsConnectedToWiFi => enrichment.IsConnectedToWiFi;

    public int ScreenHeight => enrichment.ScreenHeight;

    public int ScreenWidth => enrichment.ScreenWidth;

    public string AdvertisingId => enrichment.AdvertisingId;

    public string? ClientDeviceId => clientDeviceId;
}

public sealed class DeviceRegistrationResponse
{
    [JsonProperty("country")]
    public string? TwoLetterIsoCountryCode { get; init; }

    /// <summary>Allows this device to log in.</summary>
    public string? DeviceToken { get; init; }
}
