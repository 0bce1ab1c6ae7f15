using SkiaSharp;

namespace Oravine.Engine.Graphics;

/// <summary>Vector art as the pixels of a texture: RGBA, premultiplied by alpha, top row first.</summary>
internal static class Pixels
{
    /// <summary>Whether anything is drawn. Off, all pictures are empty, which saves most of the time of a game that nobody looks at.</summary>
    public static bool AreSeen { get; set; } = true;

    /// <summary>Draws into an array that a texture can take over: whole backgrounds are too large to be copied about.</summary>
    public static unsafe byte[] Draw(int width, int height, Action<SKCanvas> draw)
    {
        var pixels = GC.AllocateUninitializedArray<byte>(width * height * 4);
        fixed (byte* start = pixels)
        {
            using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)start);
            surface.Canvas.Clear(SKColors.Transparent);
            if (AreSeen)
                draw(surface.Canvas);
            surface.Flush();
        }

        return pixels;
    }
}
