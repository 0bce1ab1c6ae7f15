/*
 * Answers questions about the device for reports. The tablet test works from the display's size
 * alone, while the carrier and package questions go by method name through the Android bridge,
 * where an exception becomes a fallback answer instead of reaching the caller. The tracking and
 * notification calls are handed to iOSExterns, whose answers are fixed.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>What reports ask of the device. A desktop has no answer to what only a phone knows.</summary>
public static class DeviceUtils
{
    private const float DesktopDpi = 96;
    private const int LeastTabletPixels = 800;
    private const float LeastTabletInches = 6.5f;

    public static bool IsTablet() => IsTablet(Display.PixelWidth, Display.PixelHeight, DesktopDpi);

    /// <summary>
    /// Both tests must hold. 800 by 600 pixels have a diagonal of 1000, which is 10.4 inches at 96
    /// dpi and so a tablet, but 5 inches at 200 dpi and so none.
    /// </summary>
    public static bool IsTablet(int width, int height, float dpi) =>
        Math.Max(width, height) >= LeastTabletPixels && new Vector2(width, height).Length() / dpi >= LeastTabletInches;

    public static string? GetCarrier()
    {
        try
        {
            var telephony = AndroidUtil.Bridge.Call(AndroidUtil.Activity, "getSystemService", "phone")!;
            return (string?)AndroidUtil.Bridge.Call(telephony, "getSimOperatorName");
        }
        catch (Exception)
        {
            // Stands only for a call that threw; a null name from the bridge is returned as null.
            return "unknown";
        }
    }

    /// <param name="url">The name of its package.</param>
    public static bool IsAppAvailable(string? url) => !string.IsNullOrEmpty(url) && IsAppInstalled(url) && IsAppEnabledForAndroid(url);

    /// <summary>
    /// A lookup that throws and one that gives null both mean "not installed", but only the first
    /// is logged.
    /// </summary>
    public static bool IsAppInstalled(string url) => AskPackages("Package not found: ", packages => HasPackage(packages, url));

    // 0 is the package's own default, 1 is "enabled".
    public static bool IsAppEnabledForAndroid(string packageName) => AskPackages(
        "Package not found or disabled: ",
        packages => HasPackage(packages, packageName) && AndroidUtil.Bridge.Call(packages, "getApplicationEnabledSetting", packageName) is 0 or 1);

    public static long GetFreeDiskspace() => -1;

    public static long GetTotalDiskspace() => -1;

    public static bool HasUserAllowedPushNotifications() => iOSExterns.HasUserAllowedPushNotifications();

    public static long GetAuthorizationTrackingStatus() => iOSExterns.GetAuthorizationTrackingStatus();

    public static bool IsIos145() => iOSExterns.IsIos145();

    public static void UpdateConversionValue(long value) => iOSExterns.UpdateConversionValue(value);

    public static void FacebookSetAdvertiserTrackingEnabled(bool value) => iOSExterns.SetAdvertiserTrackingEnabled(value);

    private static bool HasPackage(object packages, string name) => AndroidUtil.Bridge.Call(packages, "getPackageInfo", name, 0) != null;

    /// <summary>
    /// The question runs inside the try, so failures of its own bridge calls also end as false.
    /// </summary>
    private static bool AskPackages(string failureLine, Func<object, bool> question)
    {
        try
        {
            return question(AndroidUtil.Bridge.Call(AndroidUtil.Activity, "getPackageManager")!);
        }
        catch (Exception e)
        {
            CoreLogger.Log(failureLine + e.Message);
            return false;
        }
    }
}

/// <summary>What the reports call the device's system.</summary>
public static class DeviceDataUtil
{
    /// <summary>
    /// Takes the text after the last space, so a system text ending in " 13" gives "Android 13";
    /// without a space the whole text is used.
    /// </summary>
    public static string OsVersion() => $"Android {PlatformApplication.DeviceOs.Split(' ')[^1]}";
}
