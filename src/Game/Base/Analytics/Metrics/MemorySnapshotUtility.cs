using System.Diagnostics;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>Memory figures for reports, in whole megabytes unless their name says otherwise.</summary>
public static class MemorySnapshotUtility
{
    private const long BytesToMegaBytesDivider = 1024 * 1024;
    private const long MegaBytesToGigaBytesDivider = 1024;

    /// <summary>What pictures take on the graphics device.</summary>
    public static long TextureInMB => Texture.BytesOnDevice / BytesToMegaBytesDivider;

    /// <summary>The objects of the program.</summary>
    public static long HeapInMB => GC.GetTotalMemory(forceFullCollection: false) / BytesToMegaBytesDivider;

    /// <summary>All that the program has taken from the machine.</summary>
    public static long EngineReservedInMB => ReadProcess(static process => process.PrivateMemorySize64);

    /// <summary>What of it is in use.</summary>
    public static long EngineAllocatedInMB => ReadProcess(static process => Math.Min(process.WorkingSet64, process.PrivateMemorySize64));

    public static long EngineUnusedReservedInMB =>
        ReadProcess(static process => Math.Max(process.PrivateMemorySize64 - process.WorkingSet64, 0));

    /// <summary>The machine's memory.</summary>
    public static long TotalMemoryInMB => Platform.MemoryInMB;

    public static long TotalMemoryInGB => TotalMemoryInMB / MegaBytesToGigaBytesDivider;

    private static long ReadProcess(Func<Process, long> read)
    {
        using var process = Process.GetCurrentProcess();
        return read(process) / BytesToMegaBytesDivider;
    }
}
