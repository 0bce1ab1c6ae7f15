namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Reads texture files of all versions into a place whose size they have to have.</summary>
internal static class TextureAllocator
{
    private const int Version = 3;

    /// <summary>Gives back the sprite of the place when it shows the picture.</summary>
    public static Task<Sprite> Read(string path, Sprite place, IRemoteSpriteConfig config) => PictureReading.Run(() =>
    {
        using var file = new BinaryReader(File.OpenRead(path));
        var (width, height, levels, format) = ReadMeasures(file, config);
        if ((width, height) != (config.AtlasCellWidth, config.AtlasCellHeight))
        {
            throw new InvalidOperationException($"Texture Allocator - can't allocate texture {path} due to size mismatch.\n"
                + $"Expected (W - {config.AtlasCellWidth}, H - {config.AtlasCellHeight})\nReceived (W - {width}, H - {height})");
        }

        var (x, y) = ((int)place.Area.X, place.Texture.Height - (int)place.Area.Top);
        return TexturePixels.Read(file.BaseStream, width, height, levels, format, pixels =>
        {
            place.Texture.Write(x, y, width, height, pixels);
            return place;
        });
    });

    private static (int Width, int Height, int Levels, TextureFormat Format) ReadMeasures(BinaryReader file, IRemoteSpriteConfig config)
    {
        switch (file.ReadInt32())
        {
            case 1:
                return (config.AtlasCellWidth, config.AtlasCellHeight, 1, config.TextureFormat);
            case 2:
                return (file.ReadUInt16(), file.ReadUInt16(), 1, config.TextureFormat);
            case Version:
                // Unlike the files of single sprites, these say their version twice.
                if (file.ReadInt32() is not Version and var second)
                    throw new FormatException($"Version for file {second} is not supported");
                return CustomSpriteData.Read(file).Measures;
            case var unknown:
                throw new FormatException($"can't find texture version handler: {unknown}");
        }
    }
}
