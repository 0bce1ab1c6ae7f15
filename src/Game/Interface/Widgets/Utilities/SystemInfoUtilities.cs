using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Widgets.Utilities;

/// <summary>What kind of device the game runs on.</summary>
public static class SystemInfoUtilities
{
    private const int WeakMemoryInMB = 4096;

    // Parts of the names, in lower case and without blanks, dashes and trade marks.
    private static readonly string[] LowEndGpuKeywords =
    [
        "adreno3", "adreno4", "adreno5", "adreno61", "adreno620", "adreno71", "mali4", "malit", "malig3", "malig5", "malig71",
        "malig72", "powervrsgx", "powervrge", "powervrg6",
    ];

    private static bool? _isWeakGPUCached;

    static SystemInfoUtilities() => Stage.Closed += static () => _isWeakGPUCached = null;

    /// <summary>The system's name without its version.</summary>
    public static string OperatingSystem { get; } = PlatformApplication.DeviceOs.Split('(')[0];

    /// <summary>Little memory or a slow graphics chip. The first answer holds until the program ends.</summary>
    public static bool IsWeakDevice() => _isWeakGPUCached ??= Platform.MemoryInMB < WeakMemoryInMB || IsWeakGpu(Platform.GpuName);

    private static bool IsWeakGpu(string name)
    {
        var plain = name.ToLowerInvariant().Replace("(tm)", "").Replace(" ", "").Replace("-", "");
        return Array.Exists(LowEndGpuKeywords, plain.Contains);
    }
}
