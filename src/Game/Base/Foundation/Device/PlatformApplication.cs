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

    /// <summary>Stays the same for a user of this machine and tells nothing about either.</summary>
    public static string DeviceUniqueIdentifier { get; } = MakeIdentifier();

    private static string MakeIdentifier()
    {
        var machine = File.Exists(MachineIdFile) ? File.ReadAllText(MachineIdFile).Trim() : Environment.MachineName;
        var digest = SHA256.HashData(Encoding.UTF8.GetBytes($"{GameConfiguration.DefaultProductName}/{machine}/{Environment.UserName}"));
        return Convert.ToHexStringLower(digest)[..32];
    }
}
