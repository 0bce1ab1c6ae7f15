using System.Globalization;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.InHouse;

/// <summary>The description of the machine with which every batch of reports begins; its members are named as they are sent.</summary>
public sealed record VRDeviceInfo(
    string os, string model, string brand, string manufacturer, string os_version, string screen_dpi, string screen_height, string screen_width,
    bool has_telephone, string carrier, bool wifi)
{
    private const float DotsPerInchAtFullScale = 96;

    public static VRDeviceInfo Describe() => new(
        PlatformApplication.DeviceOs,
        PlatformApplication.DeviceModel,
        PlatformApplication.DeviceBrand,
        PlatformApplication.DeviceManufacturer,
        PlatformApplication.OsVersion,
        (DotsPerInchAtFullScale * Display.Scale).ToString("0", CultureInfo.InvariantCulture),
        $"{Display.PixelHeight}",
        $"{Display.PixelWidth}",
        PlatformApplication.HasPhoneCapabilities,
        PlatformApplication.CarrierName ?? "",
        Internet.Current.Reachability == Reachability.Lan);

    /// <summary>The shop that installed the game; on a desktop there is none.</summary>
    public static string GetPackageInstallSource() => "";
}
