using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Oravine.Harness;

/// <summary>A screen in memory with a mouse, and a user who looks at it.</summary>
public sealed partial class Desktop : IDisposable
{
    private const int Width = 1000;
    private const int Height = 1400;
    private const int ClientMessage = 33;
    private const int PixelFormat = 2;
    private const int Iconic = 3;
    private const int Normal = 1;

    private readonly VirtualDisplay _screen = VirtualDisplay.Start(Width, Height);
    private readonly nint _connection;

    public Desktop() => _connection = OpenDisplay(_screen.Name);

    /// <summary>The real program: its own build, not the copy beside those who start it.</summary>
    public static string Program => Path.Combine(Regex.Replace(AppContext.BaseDirectory, @"tests.\w+(?=.bin)", Path.Combine("src", "App")), "OravineVale");

    public void Dispose()
    {
        _ = CloseDisplay(_connection);
        _screen.Dispose();
    }

    /// <summary>Starts the real program, whose files go into the given folder.</summary>
    public static Process StartGame(string home, string? display = null)
    {
        var start = new ProcessStartInfo(Program)
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
            Environment = { ["XDG_DATA_HOME"] = home, ["XDG_CONFIG_HOME"] = home },
        };
        if (display != null)
            start.Environment["DISPLAY"] = display;
        return Process.Start(start)!;
    }

    /// <summary>Makes the data of a new player who has accepted the terms, so that the start runs through.</summary>
    public static void AcceptTerms(string home)
    {
        var data = Directory.CreateDirectory(Path.Combine(home, "OravineVale", "Data"));
        File.WriteAllText(Path.Combine(data.FullName, "preferences.json"), """{ "TermsAndConditionsDataModel": "{ \"thereWasToSAccepted\": true }" }""");
    }

    /// <summary>Waits for a window of that title; gives its place on the screen.</summary>
    public (long Id, int X, int Y, int Width, int Height) FindWindow(string title)
    {
        var search = new ProcessStartInfo("xdotool", ["search", "--sync", "--onlyvisible", "--name", title, "getwindowgeometry", "--shell"])
        {
            RedirectStandardOutput = true,
        };
        using var tool = Process.Start(search)!;
        var answer = tool.StandardOutput.ReadToEnd();
        var facts = answer.Split('\n').Select(line => line.Split('=')).Where(fact => fact.Length == 2)
            .ToDictionary(fact => fact[0], fact => int.Parse(fact[1]));
        return (facts["WINDOW"], facts["X"], facts["Y"], facts["WIDTH"], facts["HEIGHT"]);
    }

    /// <summary>Begins to move the mouse there and to press its left button, long enough for a busy machine to notice.</summary>
    public static Process Click(int x, int y) =>
        Process.Start("xdotool", ["mousemove", $"{x}", $"{y}", "mousedown", "1", "sleep", "0.5", "mouseup", "1"]);

    /// <summary>The colours seen at the points of a grid over the whole screen.</summary>
    public IReadOnlyList<int> Look(int step = 10)
    {
        var picture = GetImage(_connection, DefaultRootWindow(_connection), 0, 0, Width, Height, -1, PixelFormat);
        var colors = new List<int>();
        for (var y = 0; y < Height; y += step)
        {
            for (var x = 0; x < Width; x += step)
                colors.Add((int)GetPixel(picture, x, y) & 0xFFFFFF);
        }

        _ = DestroyImage(picture);
        return colors;
    }

    /// <summary>The uppermost point below a height whose colour is the one that is looked for; none yet.</summary>
    public (int X, int Y)? Find(Func<int, bool> isMeant, int fromY, int step = 5)
    {
        var colors = Look(step);
        var columns = Width / step;
        for (var i = fromY / step * columns; i < colors.Count; i++)
        {
            if (isMeant(colors[i]))
                return (i % columns * step, i / columns * step);
        }

        return null;
    }

    /// <summary>What the cross in a window's title bar does.</summary>
    public void Close(long window)
    {
        var message = new long[24];
        message[0] = ClientMessage;
        message[4] = window;
        message[5] = InternAtom(_connection, "WM_PROTOCOLS", 0);
        message[6] = 32;
        message[7] = InternAtom(_connection, "WM_DELETE_WINDOW", 0);
        _ = SendEvent(_connection, window, 0, 0, message);
        _ = Flush(_connection);
    }

    /// <summary>Notes on a window what a window manager notes when it minimises or restores it.</summary>
    public void Minimise(long window, bool isMinimised)
    {
        var state = InternAtom(_connection, "WM_STATE", 0);
        _ = ChangeProperty(_connection, window, state, state, 32, 0, [isMinimised ? Iconic : Normal, 0], 2);
        _ = Flush(_connection);
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint connection);

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static partial long DefaultRootWindow(nint connection);

    [LibraryImport("libX11.so.6", EntryPoint = "XGetImage")]
    private static partial nint GetImage(nint connection, long window, int x, int y, int width, int height, long planes, int format);

    [LibraryImport("libX11.so.6", EntryPoint = "XGetPixel")]
    private static partial long GetPixel(nint picture, int x, int y);

    [LibraryImport("libX11.so.6", EntryPoint = "XDestroyImage")]
    private static partial int DestroyImage(nint picture);

    [LibraryImport("libX11.so.6", EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial long InternAtom(nint connection, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6", EntryPoint = "XSendEvent")]
    private static partial int SendEvent(nint connection, long window, int propagate, long mask, long[] message);

    [LibraryImport("libX11.so.6", EntryPoint = "XChangeProperty")]
    private static partial int ChangeProperty(nint connection, long window, long property, long type, int format, int mode, long[] data, int count);

    [LibraryImport("libX11.so.6", EntryPoint = "XFlush")]
    private static partial int Flush(nint connection);
}
