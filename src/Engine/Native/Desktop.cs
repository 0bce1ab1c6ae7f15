using System.Runtime.InteropServices;

namespace Oravine.Engine.Native;

/// <summary>
/// Finds out whether there is a screen before the window library, which would crash, looks for one. Held until the
/// window is open: some servers start anew when their last client leaves.
/// </summary>
internal sealed partial class Desktop : IDisposable
{
    private readonly nint _display;

    public Desktop()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var name = Environment.GetEnvironmentVariable("DISPLAY");
        if (string.IsNullOrEmpty(name))
            throw new NoDisplayException("there is no display (the variable DISPLAY is not set)");
        try
        {
            _display = OpenDisplay(null);
        }
        catch (DllNotFoundException)
        {
            throw new NoDisplayException("the library libX11.so.6 is missing");
        }

        if (_display == 0)
            throw new NoDisplayException($"the display \"{name}\" does not answer");
    }

    public void Dispose()
    {
        if (_display != 0)
            _ = CloseDisplay(_display);
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);
}
