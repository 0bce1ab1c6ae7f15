using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Oravine.Game.Base.Foundation;

/// <summary>What the backend and the reports are told about the machine and the program.</summary>
public static class PlatformApplication
{
    private const string MachineIdFile = "/etc/machine-id";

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

    /// <summary>Stays the same for one data folder of one user of this machine, also when it is emptied, and tells nothing about them.</summary>
    public static string DeviceUniqueIdentifier => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(
        $"{GameConfiguration.DefaultProductName}/{Machine}/{User}/{Path.TrimEndingDirectorySeparator(Folders.Current.Root)}")))[..32];

    // The system reads a file to tell, and every report asks.
    private static string User { get; } = Environment.UserName;

    private static string Machine { get; } = File.Exists(MachineIdFile) ? File.ReadAllText(MachineIdFile).Trim() : Environment.MachineName;
}
