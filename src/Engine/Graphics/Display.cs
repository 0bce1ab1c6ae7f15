namespace Oravine.Engine.Graphics;

/// <summary>
/// The surface the game is shown on, in the game's own units. The picture it was composed for, 1125 by 2436, always fits: a
/// wider window shows more at its sides, a narrower one more above and below.
/// </summary>
public static class Display
{
    public const float Width = 1125;

    public const float Height = 2436;

    public static int PixelWidth { get; private set; } = 1125;

    public static int PixelHeight { get; private set; } = 2436;

    /// <summary>Width and height in the game's units.</summary>
    public static Vector2 Size => IsNarrow ? new(Width, Width * PixelHeight / PixelWidth) : new(Height * PixelWidth / PixelHeight, Height);

    /// <summary>Real pixels to one unit. Pictures and letters are rasterised at this scale, so that they are sharp.</summary>
    public static float Scale => IsNarrow ? PixelWidth / Width : PixelHeight / Height;

    /// <summary>The most that <see cref="Scale"/> comes to in a window as high as the screen. Pictures need no more pixels.</summary>
    public static float LargestScale { get; internal set; } = 1;

    /// <summary>How dense the screen is.</summary>
    public static float PixelsPerInch { get; set; } = 96;

    /// <summary>How many units of the game lie on an inch of the screen.</summary>
    public static float UnitsPerInch => PixelsPerInch / Scale;

    /// <summary>How many pictures a second the screen can show.</summary>
    public static int RefreshRate { get; internal set; } = 60;

    /// <summary>How many the game wants to draw; 0 for as many as the screen shows.</summary>
    public static int FrameRate { get; set; }

    /// <summary>
    /// The game loads, and much of that waits for the next frame: frames follow each other quickly, and only some are drawn.
    /// </summary>
    public static bool IsLoading { get; set; }

    public static event Action? Resized;

    private static bool IsNarrow => PixelWidth * Height < PixelHeight * Width;

    public static void Resize(int pixelWidth, int pixelHeight)
    {
        if (pixelWidth <= 0 || pixelHeight <= 0 || (pixelWidth, pixelHeight) == (PixelWidth, PixelHeight))
            return;
        (PixelWidth, PixelHeight) = (pixelWidth, pixelHeight);
        Resized?.Invoke();
    }
}
