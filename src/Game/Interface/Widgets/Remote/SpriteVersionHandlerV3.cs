namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Reads sprites from texture files of version 3, each into a texture of its own.</summary>
internal static class SpriteVersionHandlerV3
{
    private const int Version = 3;

    /// <summary>Any thread.</summary>
    public static Sprite ImportSprite(string path)
    {
        using var file = File.OpenRead(path);
        return ImportSprite(file, path);
    }

    /// <param name="path">Names the sprite, and the file in errors.</param>
    public static Sprite ImportSprite(Stream stream, string path)
    {
        using var file = new BinaryReader(stream);
        if (file.ReadInt32() != Version)
            throw new FormatException($"Version for file {path} is not supported");

        var data = CustomSpriteData.Read(file);
        var name = $"Remote-{Path.GetFileNameWithoutExtension(path)}";
        return new(TexturePixels.Read(stream, data.Width, data.Height, data.MipmapCount, data.TextureFormat,
            pixels => new Texture(data.Width, data.Height, pixels, name) { Mipmaps = data.MipmapCount > 1 }))
        {
            Area = data.Rect,
            Pivot = data.Pivot / data.Rect.Size,
            PixelsPerUnit = data.PixelsPerUnit,
        };
    }
}
