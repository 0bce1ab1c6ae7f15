using System.Diagnostics;
using System.Text;
using Oravine.Engine.Graphics;
using Oravine.Engine.Storage;
using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>The window's size and place: at first what suits the screen, and then as the player has left it.</summary>
/// <param name="file">Keeps them for the next run.</param>
internal sealed class WindowPlace(string? file)
{
    public const int LeastWidth = 240;
    public const int LeastHeight = 400;

    // The desktop takes a while to answer, and a window that is being dragged needn't be kept at each step.
    private static readonly TimeSpan LookInterval = TimeSpan.FromSeconds(1);

    private long _lookedAt = Stopwatch.GetTimestamp();
    private Place _seen;
    private Place _kept;

    /// <summary>Before the window is shown.</summary>
    public void Open()
    {
        _seen = _kept = Read();
        if (!TryTake(_kept))
            FitToScreen();
        if (_kept.IsMaximised)
            Raylib.MaximizeWindow();
    }

    /// <summary>Keeps what the player has changed; in each frame in which the window is not minimised.</summary>
    public void Keep()
    {
        if (file == null || !Platform.IsQuitting && Stopwatch.GetElapsedTime(_lookedAt) < LookInterval)
            return;
        _lookedAt = Stopwatch.GetTimestamp();
        var former = _seen;
        _seen = Look();
        // While it changes, the desktop may have told only half of it.
        if (_seen == _kept || _seen != former && !Platform.IsQuitting)
            return;
        _kept = _seen;
        FrameFiles.Current.Replace(file, Encoding.ASCII.GetBytes($"{_kept.X} {_kept.Y} {_kept.Width} {_kept.Height} {(_kept.IsMaximised ? 1 : 0)}"));
    }

    private Place Look()
    {
        if (Raylib.IsWindowMaximized())
            return _kept with { IsMaximised = true };
        var corner = Raylib.GetWindowPosition();
        // Only there a window is measured in other points than its pixels.
        var scale = OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI() : Vector2.One;
        return new((int)corner.X, (int)corner.Y, (int)(Raylib.GetRenderWidth() / scale.X), (int)(Raylib.GetRenderHeight() / scale.Y), false);
    }

    /// <summary>False when there is no longer a screen at that place, or it is too small.</summary>
    private static bool TryTake(Place place)
    {
        if (place.Width < LeastWidth || place.Height < LeastHeight)
            return false;
        for (var monitor = 0; monitor < Raylib.GetMonitorCount(); monitor++)
        {
            var corner = Raylib.GetMonitorPosition(monitor);
            var screen = new Rect(corner.X, corner.Y, Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
            if (place.Width > screen.Width || place.Height > screen.Height || !screen.Contains(new(place.X + place.Width / 2f, place.Y + place.Height / 2f)))
                continue;
            Raylib.SetWindowSize(place.Width, place.Height);
            Raylib.SetWindowPosition(
                (int)Math.Clamp(place.X, screen.Left, screen.Right - place.Width), (int)Math.Clamp(place.Y, screen.Bottom, screen.Top - place.Height));
            return true;
        }

        return false;
    }

    /// <summary>As high as the screen allows, in the shape the game is composed for.</summary>
    private static void FitToScreen()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (screenWidth, screenHeight) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (screenWidth <= 0 || screenHeight <= 0)
            return;
        var height = (int)MathF.Min(screenHeight * 0.9f, screenWidth * Display.Height / Display.Width);
        var width = (int)(height * Display.Width / Display.Height);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((screenWidth - width) / 2, (screenHeight - height) / 2);
    }

    private Place Read()
    {
        try
        {
            if (file != null && File.Exists(file) && File.ReadAllText(file).Split(' ') is [var x, var y, var width, var height, var isMaximised])
                return new(int.Parse(x), int.Parse(y), int.Parse(width), int.Parse(height), isMaximised == "1");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or OverflowException)
        {
            Log.Warning($"The window's last place is unknown: {e.Message}", "Graphics");
        }

        return default;
    }

    /// <param name="IsMaximised">The rest is then what the window goes back to.</param>
    private readonly record struct Place(int X, int Y, int Width, int Height, bool IsMaximised);
}
