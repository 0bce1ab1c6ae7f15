using Oravine.Engine.Graphics;
using Oravine.Engine.Time;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Puts the pictures of one family into atlases: as many as they need.</summary>
internal sealed class RemoteSpriteAtlasCollection(IRemoteSpriteConfig config)
{
    private const int Version = 3;

    private readonly List<RemoteSpriteAtlas> _atlases = [];

    /// <summary>Reads a texture file into a free cell, whose size it has to have.</summary>
    public async Task<Sprite> Load(string path)
    {
        var atlas = _atlases.Find(atlas => !atlas.IsFull);
        if (atlas == null)
            _atlases.Add(atlas = new(config));
        var cell = atlas.Take();
        try
        {
            await Wait.OnWorker(() => Read(path, cell));
            return cell;
        }
        catch
        {
            Release(cell);
            throw;
        }
    }

    public void Release(Sprite sprite)
    {
        var atlas = _atlases.Find(atlas => atlas.Release(sprite));
        if (atlas is not { IsEmpty: true })
            return;
        atlas.Dispose();
        _atlases.Remove(atlas);
    }

    private void Read(string path, Sprite cell)
    {
        using var file = new BinaryReader(File.OpenRead(path));
        var (width, height, levels, format) = ReadMeasures(file);
        if ((width, height) != (config.AtlasCellWidth, config.AtlasCellHeight))
        {
            throw new InvalidOperationException($"Texture Allocator - can't allocate texture {path} due to size mismatch.\n"
                + $"Expected (W - {config.AtlasCellWidth}, H - {config.AtlasCellHeight})\nReceived (W - {width}, H - {height})");
        }

        var (x, y) = ((int)cell.Area.X, cell.Texture.Height - (int)cell.Area.Top);
        TexturePixels.Read(file.BaseStream, width, height, levels, format, pixels =>
        {
            cell.Texture.Write(x, y, width, height, pixels);
            return cell;
        });
    }

    private (int Width, int Height, int Levels, TextureFormat Format) ReadMeasures(BinaryReader file)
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
                var data = CustomSpriteData.Read(file);
                return (data.Width, data.Height, data.MipmapCount, data.TextureFormat);
            case var unknown:
                throw new FormatException($"can't find texture version handler: {unknown}");
        }
    }
}
