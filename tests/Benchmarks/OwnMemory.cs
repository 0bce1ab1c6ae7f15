using System.Diagnostics;
using System.Globalization;

namespace Oravine.Benchmarks;

/// <summary>
/// The memory that a process has for itself. Files that are mapped into it don't count, such as the program and the
/// graphics driver: other programs share them, and the system may drop them at any time.
/// </summary>
internal static class OwnMemory
{
    /// <summary>What this process holds once all garbage is gone.</summary>
    public static double MegabytesHere()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        using var process = Process.GetCurrentProcess();
        return MegabytesOf(process);
    }

    public static double MegabytesOf(Process process)
    {
        if (OperatingSystem.IsLinux())
        {
            return File.ReadLines($"/proc/{process.Id}/status")
                .Where(line => line.StartsWith("RssAnon:", StringComparison.Ordinal) || line.StartsWith("RssShmem:", StringComparison.Ordinal))
                .Sum(line => long.Parse(line.Split(' ')[^2], CultureInfo.InvariantCulture)) / 1024.0;
        }

        process.Refresh();
        return process.PrivateMemorySize64 / 1048576.0;
    }
}
