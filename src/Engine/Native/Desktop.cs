using System.Runtime.InteropServices;

namespace Oravine.Engine.Native;

/// <summary>Finds out whether there is a screen before the window library, which would crash, looks for one.</summary>
internal static partial class Desktop
{
    public static bool IsThere(out string reason)
    {
        reason = "";
        if (!OperatingSystem.IsLinux())
            return true;

        var name = Environment.GetEnvironmentVariable("DISPLAY");
        if (string.IsNullOrEmpty(name))
        {
            reason = "there is no display (the variable DISPLAY is not set)";
            return false;
        }

        try
        {
            var display = OpenDisplay(null);
            if (display != 0)
            {
                _ = CloseDisplay(display);
                return true;
            }

            reason = $"the display \"{name}\" does not answer";
        }
        catch (DllNotFoundException)
        {
            reason = "the library libX11.so.6 is missing";
        }

        return false;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);
}
