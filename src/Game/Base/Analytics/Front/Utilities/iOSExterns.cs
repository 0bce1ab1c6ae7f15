namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>The native calls of the other mobile platform, which do nothing on this one.</summary>
public static class iOSExterns
{
    public static void SetAdvertiserTrackingEnabled(bool value)
    {
    }

    public static void UpdateConversionValue(long value)
    {
    }

    public static long GetFreeDiskspace() => 0;

    public static long GetTotalDiskspace() => 0;

    public static bool HasUserAllowedPushNotifications() => false;

    public static bool IsIos145() => false;

    public static bool IsTestFlightBuild() => false;

    public static long GetAuthorizationTrackingStatus() => 0;
}
