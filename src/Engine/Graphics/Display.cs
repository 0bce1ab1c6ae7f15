using System.Numerics;

namespace Oravine.Engine.Graphics;

/// <summary>
/// The surface the game is shown on, in the game's own units: always 2436 high, as wide as the window's shape makes it.
/// </summary>
public static class Display
{
    public const float Height = 2436;

    public static int PixelWidth { get; private set; } = 1125;

    public static int PixelHeight { get; private set; } = 2436;

    /// <summary>Width and height in the game's units.</summary>
    public static Vector2 Size => new(Height * PixelWidth / PixelHeight, Height);

    /// <summary>Real pixels to one unit. Pictures and letters are rasterised at this scale, so that they are sharp.</summary>
    public static float Scale => PixelHeight / Height;

    /// <summary>How many pictures a second the screen can show.</summary>
    public static int RefreshRate { get; internal set; } = 60;

    /// <summary>How many the game wants to draw; 0 for as many as the screen shows.</summary>
    public static int FrameRate { get; set; }

    public static event Action? Resized;

    public static void Resize(int pixelWidth, int pixelHeight)
    {
        if (pixelWidth <= 0 || pixelHeight <= 0 || (pixelWidth, pixelHeight) == (PixelWidth, PixelHeight))
            return;
        (PixelWidth, PixelHeight) = (pixelWidth, pixelHeight);
        Resized?.Invoke();
    }
}
