using System.Diagnostics;
using Oravine.Engine.Graphics;
using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>The game's window: shows frames and passes on what the player and the machine do.</summary>
public sealed class Window : IDisposable
{
    private const int MinimisedFrameRate = 10;
    private const int LoadingFrameRate = 500;
    private const int LoadingPerPicture = 5;
    private const int IconSize = 128;
    private static readonly TimeSpan InputInterval = TimeSpan.FromMilliseconds(3);
    private static readonly TimeSpan LoadingPictureInterval = TimeSpan.FromSeconds(1.0 / 30);

    private readonly GpuDevice _device;
    private readonly WindowInput _input = new();
    private readonly ButtonWatch _button = new();
    private readonly WindowPlace _place;
    private Task<byte[]>? _icon;
    private long _frameStart = Stopwatch.GetTimestamp();
    private long _shownAt;
    private TimeSpan _pictureTime;
    private bool _isMinimised;
    private bool _hasFocus = true;

    /// <param name="height">In the desktop's own measure; 0 for the last size, or nine tenths of the screen.</param>
    /// <param name="placeFile">Keeps the window's size and place for the next run.</param>
    public Window(string title, int width = 0, int height = 0, bool isHidden = false, string? placeFile = null)
    {
        _place = new(placeFile);
        using var desktop = new Desktop();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.Msaa4xHint |
            ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow);
        // Until it knows the screen it is small: the driver makes its pictures anew for each size.
        Raylib.InitWindow(width > 0 ? width : 45, height > 0 ? height : 97, title);
        if (!Raylib.IsWindowReady())
            throw new NoDisplayException("the graphics driver offers no OpenGL 3.3");

        // The library's own correction for dense screens does not follow the window's size.
        Raylib.SetMouseScale(1, 1);
        // Escape is the game's back key.
        Raylib.SetExitKey(KeyboardKey.Null);
        if (height == 0)
            _place.Open();
        Raylib.SetWindowMinSize(WindowPlace.LeastWidth, WindowPlace.LeastHeight);
        if (!isHidden)
            Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        // The library hears of the new size only now.
        Raylib.PollInputEvents();

        var refreshRate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        Display.RefreshRate = refreshRate > 0 ? refreshRate : 60;
        var screenHeight = Raylib.GetMonitorHeight(Raylib.GetCurrentMonitor()) * Math.Max(1, Raylib.GetWindowScaleDPI().Y);
        // A hidden window takes pictures of any size.
        Display.LargestScale = screenHeight > 0 && !isHidden ? MathF.Min(1, screenHeight / Display.Height) : 1;
        Display.PixelsPerInch = 96 * Math.Max(1, Raylib.GetWindowScaleDPI().X);
        Drawing.Device = new WholeFrame(_device = new());
        Platform.GpuName = OpenGl.ReadGpuName();
        Clipboard.Read = Raylib.GetClipboardText_;
        Clipboard.Write = Raylib.SetClipboardText;
        Notice();
    }

    /// <summary>Has the window's icon drawn on a worker thread, and shown when it is there.</summary>
    public void PrepareIcon() => _icon = Task.Run(static () => Pictures.GetPixels("icons/game", IconSize, IconSize));

    /// <summary>Passes on what happened, runs one frame, shows it, and waits until the next one is due.</summary>
    /// <param name="step">Gets the real seconds since the last frame.</param>
    /// <param name="keepsPicture">Leaves the former frame on the screen.</param>
    public void ShowFrame(Action<double> step, bool keepsPicture = false)
    {
        Notice();
        var now = Stopwatch.GetTimestamp();
        var passed = Stopwatch.GetElapsedTime(_frameStart, now);
        _frameStart = now;

        var isShown = !keepsPicture && !_isMinimised && (!Display.IsLoading || IsLoadingPictureDue(now));
        Drawing.IsPaused = !isShown;
        _device.Begin();
        // Nobody sees a minimised game: its time stands still, but what it has to write is written.
        step(_isMinimised ? 0 : passed.TotalSeconds);
        Drawing.IsPaused = false;
        _device.End();
        _input.ShapePointer();
        ReadInput();
        if (isShown)
        {
            _shownAt = Stopwatch.GetTimestamp();
            Raylib.SwapScreenBuffer();
            _pictureTime = Stopwatch.GetElapsedTime(_shownAt);
        }

        WaitForNextFrame();
    }

    /// <summary>Runs one frame into a picture of any size beside the window, and keeps it as a PNG file.</summary>
    public void DrawPicture(string path, int width, int height, Action step)
    {
        var (formerWidth, formerHeight) = (Display.PixelWidth, Display.PixelHeight);
        using var target = new OffscreenTarget(width, height);
        Display.Resize(width, height);
        var snapshot = Snapshot.Take(path, target.End);
        _device.Begin();
        target.Begin();
        Panorama.IsAwaited = true;
        step();
        Panorama.IsAwaited = false;
        _device.End();
        Display.Resize(formerWidth, formerHeight);
        snapshot.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Drawing.Device = null;
        Clipboard.Read = null;
        Clipboard.Write = null;
        DeviceResource.ForgetDevice();
        _button.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Where no graphics card draws them, pictures take long: they get a sixth of the time, and loading the rest.</summary>
    private bool IsLoadingPictureDue(long now)
    {
        var passed = Stopwatch.GetElapsedTime(_shownAt, now);
        return passed >= LoadingPictureInterval && passed >= _pictureTime * (1 + LoadingPerPicture);
    }

    private void WaitForNextFrame()
    {
        var rate = _isMinimised ? MinimisedFrameRate : Display.IsLoading ? LoadingFrameRate : Display.FrameRate > 0 ? Display.FrameRate : Display.RefreshRate;
        while (true)
        {
            ReadInput();
            var left = TimeSpan.FromSeconds(1.0 / rate) - Stopwatch.GetElapsedTime(_frameStart);
            if (left <= TimeSpan.Zero)
                return;
            // Nobody can tap a minimised game, so it wakes once a frame.
            Thread.Sleep(_isMinimised || left < InputInterval ? left : InputInterval);
        }
    }

    /// <summary>The library tells only how the mouse stands now, so it is asked often: a quick tap must not be lost.</summary>
    private void ReadInput()
    {
        Raylib.PollInputEvents();
        // Asked last, this knows of every press that the library has seen.
        _input.Read(_button.Take());
        if (Raylib.WindowShouldClose())
            Platform.Quit();
    }

    private void Notice()
    {
        if (_icon is { IsCompletedSuccessfully: true } icon)
        {
            ShowIcon(icon.Result);
            _icon = null;
        }

        if (Raylib.IsWindowMinimized() != _isMinimised)
            Platform.Pause(_isMinimised = !_isMinimised);
        if (Raylib.IsWindowFocused() != _hasFocus)
            Platform.Focus(_hasFocus = !_hasFocus);
        if (_isMinimised)
            return;
        Display.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        _place.Keep();
    }

    private static unsafe void ShowIcon(byte[] pixels)
    {
        fixed (byte* data = pixels)
        {
            Raylib.SetWindowIcon(new()
            {
                Data = data, Width = IconSize, Height = IconSize, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
        }
    }
}

/// <summary>There is nothing to show a window on.</summary>
public sealed class NoDisplayException(string reason) : Exception($"No window can be opened: {reason}.");
