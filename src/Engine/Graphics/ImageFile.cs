using SkiaSharp;

namespace Oravine.Engine.Graphics;

/// <summary>Reads ordinary pictures: PNG, JPEG, WebP and their like.</summary>
public static class ImageFile
{
    // What textures can hold; a small file may claim to be far larger.
    private const int LongestSide = 4096;

    /// <summary>Makes a texture of the file's content; fails on anything that is no picture. Any thread.</summary>
    public static Texture Read(byte[] content, string name)
    {
        using var data = SKData.CreateCopy(content);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException($"{name} is no picture");
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if (Math.Max(width, height) > LongestSide)
            throw new InvalidDataException($"{name} is too large: {width} x {height}");

        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) is not SKCodecResult.Success and var result)
            throw new InvalidDataException($"{name} is damaged: {result}");
        // Pictures come in any size, and are mostly shown far smaller.
        return new(width, height, bitmap.GetPixelSpan(), name) { Mipmaps = true };
    }
}
