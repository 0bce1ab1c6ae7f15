using System.Runtime.InteropServices;

namespace Oravine.Engine.Native;

/// <summary>The heap of the C library, from which the drawing library and the graphics driver take their memory.</summary>
public static partial class NativeHeap
{
    private const int TrimThreshold = -1;
    private const int OwnMappingThreshold = -3;
    private const int MostArenas = -8;

    /// <summary>
    /// Has large blocks go back to the system when they are freed. Left to itself, the library grows a heap for each
    /// thread and keeps the room of all pictures that ever were: more than a hundred megabytes after a few minutes of play.
    /// </summary>
    public static void KeepSmall()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetOption(MostArenas, 2);
            _ = SetOption(OwnMappingThreshold, 256 << 10);
            _ = SetOption(TrimThreshold, 1 << 20);
        }
        catch (EntryPointNotFoundException)
        {
            // Not every C library has options.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
