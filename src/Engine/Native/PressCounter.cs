using System.Runtime.InteropServices;

namespace Oravine.Engine.Native;

/// <summary>
/// Counts how often the left mouse button goes down. The window library only tells how the button stands, so on a machine
/// that draws slowly a whole click can be over before anybody looks. X servers tell of every press; elsewhere none is counted.
/// </summary>
internal sealed unsafe partial class PressCounter : IDisposable
{
    private const int GenericEvent = 35;
    private const int AllMasterDevices = 1;
    private const int RawButtonPress = 15;
    private const int LeftButton = 1;

    private readonly nint _display;
    private readonly int _extension;

    public PressCounter()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _display = OpenDisplay(null);
            if (_display != 0 && QueryExtension(_display, "XInputExtension", out _extension, out _, out _) != 0)
                Listen();
        }
        catch (DllNotFoundException)
        {
            // Without the library clicks are only as sure as the frames are quick.
        }
    }

    /// <summary>The presses since the last call, wherever on the screen.</summary>
    public int Take()
    {
        var presses = 0;
        // The server's events are up to 24 numbers long.
        var received = stackalloc Cookie[4];
        while (_display != 0 && Pending(_display) > 0)
        {
            _ = NextEvent(_display, received);
            if (received->Type != GenericEvent || received->Extension != _extension || GetEventData(_display, received) == 0)
                continue;
            if (received->Kind == RawButtonPress && ((RawEvent*)received->Data)->Detail == LeftButton)
                presses++;
            FreeEventData(_display, received);
        }

        return presses;
    }

    public void Dispose()
    {
        if (_display != 0)
            _ = CloseDisplay(_display);
    }

    private void Listen()
    {
        // From this version on presses are told of while another program, such as this window, holds the mouse.
        var (major, minor) = (2, 2);
        if (QueryVersion(_display, ref major, ref minor) != 0)
            return;
        var bits = 1 << RawButtonPress;
        var mask = new EventMask { Device = AllMasterDevices, Length = sizeof(int), Bits = &bits };
        _ = SelectEvents(_display, DefaultRootWindow(_display), &mask, 1);
        _ = Flush(_display);
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device;
        public int Length;
        public int* Bits;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Cookie
    {
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public uint Number;
        public void* Data;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct RawEvent
    {
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public nint Time;
        public int Device;
        public int Source;
        public int Detail;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XQueryExtension", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int QueryExtension(nint display, string name, out int extension, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static partial nint DefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XFlush")]
    private static partial int Flush(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XPending")]
    private static partial int Pending(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XNextEvent")]
    private static partial int NextEvent(nint display, Cookie* received);

    [LibraryImport("libX11.so.6", EntryPoint = "XGetEventData")]
    private static partial int GetEventData(nint display, Cookie* received);

    [LibraryImport("libX11.so.6", EntryPoint = "XFreeEventData")]
    private static partial void FreeEventData(nint display, Cookie* received);

    [LibraryImport("libXi.so.6", EntryPoint = "XIQueryVersion")]
    private static partial int QueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6", EntryPoint = "XISelectEvents")]
    private static partial int SelectEvents(nint display, nint window, EventMask* masks, int count);
}
