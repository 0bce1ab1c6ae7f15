using System.Globalization;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Consent.Legal;

namespace Oravine.Game.Base.Analytics.Conversion;

/// <summary>What both answers tell of how the call went.</summary>
public abstract class ConversionHttpResponse
{
    public ErrorType ErrorType { get; set; }

    public string? ErrorInfo { get; set; }

    public bool IsSuccessful { get; set; }
}

/// <param name="Revenue">The amount, with a decimal point.</param>
public sealed record ConvertCurrencyHttpRequest(string Currency, string Revenue);

/// <summary>An amount in US dollars.</summary>
public sealed class ConvertCurrencyHttpResponse : ConversionHttpResponse
{
    public string? ConvertedRevenue { get; set; }
}

/// <summary>The value of an installation; below 0 for no change.</summary>
public sealed class GetConversionValueHttpResponse : ConversionHttpResponse
{
    public long Value { get; set; }
}

/// <summary>The device and the player's totals, for the backend to value.</summary>
public sealed class GetConversionValueHttpRequest(AppInfo app, UserData? user, ConversionParameters totals)
{
    public string AppBundleVersion { get; } = app.AppVersion;
    public string AppBundleId { get; } = app.Id;
    public string DeviceId { get; } = PlatformApplication.DeviceUniqueIdentifier;
    public string BuildNumber { get; } = PlatformApplication.BuildNumber;
    public string GameId { get; } = app.PyxGameId;
    public string Os { get; } = PlatformApplication.PlatformName;
    public string SdkVersion { get; } = app.SdkVersion;
    public string UserId { get; } = user?.UserId ?? "";
    public string Language { get; } = Platform.Language;
    public bool IsTablet { get; } = DeviceUtils.IsTablet();
    public string Isp { get; } = DeviceUtils.GetCarrier() ?? "";
    public string Locale { get; } = Platform.Language.Split('-')[0];
    public string DeviceModel { get; } = PlatformApplication.DeviceModel;
    public string DeviceOsVersion { get; } = DeviceDataUtil.OsVersion();
    public string TimezoneOffset { get; } = Stage.Clock.Zone.GetUtcOffset(Stage.Clock.UtcNow).TotalSeconds.ToString(CultureInfo.InvariantCulture);

    // The backend spells it so.
    public string FreeDiskpace { get; } = DeviceUtils.GetFreeDiskspace().ToString(CultureInfo.InvariantCulture);
    public string TotalDiskspace { get; } = DeviceUtils.GetTotalDiskspace().ToString(CultureInfo.InvariantCulture);
    public string AdvertisingId { get; } = LegalPermissionsUtil.CachedAdvertisingIdentifier;
    public long AttStatus { get; } = DeviceUtils.GetAuthorizationTrackingStatus();
    public long FirstEventTimestamp { get; } = user?.FirstTouchTimestamp ?? 0;
    public float SumRevenue { get; } = totals.SumRevenue;
    public float SumBannerRevenue { get; } = totals.SumBannerRevenue;
    public float SumInterstitialRevenue { get; } = totals.SumInterstitialRevenue;
    public float SumRewardedRevenue { get; } = totals.SumRewardedRevenue;
    public long LevelEvents { get; } = totals.SumLevelEvents;
    public long SuccessfulLevelEvents { get; } = totals.SuccessfulLevelEvents;
    public long SumBannerImpressions { get; } = totals.SumBannerImpressions;
    public long SumInterstitialImpressions { get; } = totals.SumInterstitialImpressions;
    public long SumRewardedImpressions { get; } = totals.SumRewardedImpressions;
    public string IapCurrency { get; } = totals.IapCurrency;
    public float SumIapRevenue { get; } = totals.SumIapRevenue;
}
