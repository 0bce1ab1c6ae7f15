using System.Runtime.InteropServices;

namespace Oravine.Scripts;

/// <summary>How long the present thread has really worked. Windows counts in steps of about 16 ms.</summary>
internal static partial class ThreadTime
{
    private const int LinuxThreadClock = 3;
    private const int MacThreadClock = 16;

    /// <summary>On a system that doesn't tell, it is the work of the whole process, which is never less.</summary>
    public static TimeSpan Now => (OperatingSystem.IsWindows() ? OnWindows() : OnUnix()) ?? Environment.CpuUsage.TotalTime;

    private static TimeSpan? OnWindows() =>
        GetThreadTimes(GetCurrentThread(), out _, out _, out var inSystem, out var inProgram) != 0 ? TimeSpan.FromTicks(inSystem + inProgram) : null;

    private static TimeSpan? OnUnix() =>
        (OperatingSystem.IsLinux() || OperatingSystem.IsMacOS())
        && GetTime(OperatingSystem.IsLinux() ? LinuxThreadClock : MacThreadClock, out var time) == 0
            ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000)
            : null;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Moment time);

    [LibraryImport("kernel32")]
    private static partial nint GetCurrentThread();

    // In steps of 100 nanoseconds, as a TimeSpan has them.
    [LibraryImport("kernel32")]
    private static partial int GetThreadTimes(nint thread, out long begun, out long ended, out long inSystem, out long inProgram);

    private struct Moment
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
