using System.Runtime.InteropServices;

namespace Oravine.Scripts;

/// <summary>How long the present thread has really worked.</summary>
internal static partial class ThreadTime
{
    private const int LinuxThreadClock = 3;

    /// <summary>Elsewhere than on Linux it is the work of the whole process, which is never less.</summary>
    public static TimeSpan Now =>
        OperatingSystem.IsLinux() && GetTime(LinuxThreadClock, out var time) == 0
            ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000)
            : Environment.CpuUsage.TotalTime;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Moment time);

    private struct Moment
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
