using System.Runtime.InteropServices;

namespace Oravine.Engine.Native;

/// <summary>The left mouse button went down or up.</summary>
/// <param name="Place">Where on the screen the mouse was at that moment.</param>
internal readonly record struct ButtonTurn(bool IsDown, Vector2 Place);

/// <summary>
/// Watches the left mouse button. The window library only tells how button and mouse stand now, so on a machine that draws
/// slowly a whole click can be over before anybody looks, and the mouse elsewhere. An X server tells of every press and release,
/// and a thread asks at once where the mouse is; on other systems nothing is told.
/// </summary>
internal sealed unsafe partial class ButtonWatch : IDisposable
{
    private const int GenericEvent = 35;
    private const int AllMasterDevices = 1;
    private const int RawButtonPress = 15;
    private const int RawButtonRelease = 16;
    private const int LeftButton = 1;
    private const short Readable = 1;
    private const int LongestWait = 100;

    // Held by whoever talks to the server: the thread, or the frame that can't wait for it.
    private readonly Lock _talk = new();
    private readonly Thread? _thread;
    private readonly nint _display;
    private readonly int _extension;
    private List<ButtonTurn> _turns = [];
    private List<ButtonTurn> _taken = [];
    private volatile bool _isClosing;

    public ButtonWatch()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _display = OpenDisplay(null);
            if (_display == 0 || QueryExtension(_display, "XInputExtension", out _extension, out _, out _) == 0 || !Listen())
                return;
            _thread = new(Watch) { IsBackground = true, Name = "Mouse button" };
            _thread.Start();
        }
        catch (DllNotFoundException)
        {
            // Without the library clicks are only as sure as the frames are quick.
        }
    }

    /// <summary>What the button did since the last call, wherever on the screen.</summary>
    public IReadOnlyList<ButtonTurn> Take()
    {
        lock (_talk)
        {
            Receive();
            (_turns, _taken) = (_taken, _turns);
            _turns.Clear();
            return _taken;
        }
    }

    public void Dispose()
    {
        _isClosing = true;
        _thread?.Join();
        if (_display != 0)
            _ = CloseDisplay(_display);
    }

    private bool Listen()
    {
        // From this version on turns are told of while another program, such as this window, holds the mouse.
        var (major, minor) = (2, 2);
        if (QueryVersion(_display, ref major, ref minor) != 0)
            return false;
        var bits = 1 << RawButtonPress | 1 << RawButtonRelease;
        var mask = new EventMask { Device = AllMasterDevices, Length = sizeof(int), Bits = &bits };
        _ = SelectEvents(_display, DefaultRootWindow(_display), &mask, 1);
        _ = Flush(_display);
        return true;
    }

    private void Watch()
    {
        var connection = new Awaited { File = ConnectionNumber(_display), Events = Readable };
        while (!_isClosing)
        {
            _ = Poll(ref connection, 1, LongestWait);
            lock (_talk)
                Receive();
        }
    }

    private void Receive()
    {
        // The server's events are up to 24 numbers long.
        var received = stackalloc Cookie[4];
        while (_thread != null && Pending(_display) > 0)
        {
            _ = NextEvent(_display, received);
            if (received->Type != GenericEvent || received->Extension != _extension || GetEventData(_display, received) == 0)
                continue;
            if (received->Kind is RawButtonPress or RawButtonRelease && ((RawEvent*)received->Data)->Detail == LeftButton)
            {
                _ = QueryPointer(_display, DefaultRootWindow(_display), out _, out _, out var x, out var y, out _, out _, out _);
                _turns.Add(new(received->Kind == RawButtonPress, new(x, y)));
            }

            FreeEventData(_display, received);
        }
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

    [StructLayout(LayoutKind.Sequential)]
    private struct Awaited
    {
        public int File;
        public short Events;
        public short Happened;
    }

    [LibraryImport("libc", EntryPoint = "poll")]
    private static partial int Poll(ref Awaited files, nuint count, int milliseconds);

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XConnectionNumber")]
    private static partial int ConnectionNumber(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XQueryExtension", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int QueryExtension(nint display, string name, out int extension, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static partial nint DefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XQueryPointer")]
    private static partial int QueryPointer(
        nint display, nint window, out nint root, out nint child, out int x, out int y, out int xInWindow, out int yInWindow, out uint buttons);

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
