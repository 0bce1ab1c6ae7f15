using System.Runtime.InteropServices;

namespace Oravine.Game.Base.Foundation;

/// <summary>What the backend and the reports are told about the machine and the program.</summary>
public static class PlatformApplication
{
    // The backend knows no other platform.
    public const string PlatformName = "android";
    public const string DeviceOs = "Android";

    /// <summary>A desktop, in the numbers that the reports use.</summary>
    public const int DeviceType = 3;

    public static string Version { get; } = typeof(PlatformApplication).Assembly.GetName().Version!.ToString(3);

    public static string BuildNumber => "1";

    public static string DeviceModel { get; } = $"{RuntimeInformation.OSArchitecture} PC";

    public static string DeviceBrand => "PC";

    public static string DeviceManufacturer => "PC";

    public static string OperatingSystem { get; } = RuntimeInformation.OSDescription;

    public static string OsVersion { get; } = Environment.OSVersion.Version.ToString();

    /// <summary>A desktop has no phone, and so no operator.</summary>
    public static string? CarrierName => null;

    public static bool HasPhoneCapabilities => false;

    /// <summary>Stays the same for one data folder, also when it is emptied or moved, and tells nothing about its user.</summary>
    public static string DeviceUniqueIdentifier => DeviceId.Current;
}
