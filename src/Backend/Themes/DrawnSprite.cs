using SkiaSharp;
using Svg.Skia;

namespace Oravine.Backend.Themes;

/// <summary>Turns a drawing into a sprite that the game can stream, with a pixel for each of its units.</summary>
internal static class DrawnSprite
{
    public static byte[] Of(string svgFile)
    {
        using var svg = new SKSvg();
        var picture = svg.Load(svgFile) ?? throw new InvalidDataException($"{svgFile} is no drawing");
        var size = picture.CullRect.Size.ToSizeI();
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        surface.Canvas.DrawPicture(picture);

        using var plain = new SKBitmap(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        surface.ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes, 0, 0);
        return SpriteFile.Write(size.Width, size.Height, plain.Bytes, pixelsPerUnit: 1, size.Width / 2f, size.Height / 2f);
    }
}
