using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>The place that a texture file is read into, whose size it has to have.</summary>
/// <param name="ResourcePath">The file, for errors.</param>
/// <param name="Format">How the pixels are packed in versions that do not say it.</param>
public sealed record TextureAllocationContext(string ResourcePath, int TextureWidth, int TextureHeight, TextureFormat Format, Sprite Place)
{
    public void CheckSize(int width, int height)
    {
        if ((width, height) != (TextureWidth, TextureHeight))
        {
            throw new InvalidOperationException($"Texture Allocator - can't allocate texture {ResourcePath} due to size mismatch.\n"
                + $"Expected (W - {TextureWidth}, H - {TextureHeight})\nReceived (W - {width}, H - {height})");
        }
    }

    /// <summary>Puts the picture into its place: RGBA, premultiplied by alpha, top row first.</summary>
    public void Write(ReadOnlySpan<byte> pixels) =>
        Place.Texture.Write((int)Place.Area.X, Place.Texture.Height - (int)Place.Area.Top, TextureWidth, TextureHeight, pixels);
}

/// <summary>Reads one version of texture files.</summary>
public abstract class TextureVersionHandler
{
    /// <summary>The number with which such a file begins.</summary>
    public abstract int Version { get; }

    /// <summary>Fills the place with what follows the version; fails on a bad file. Any thread.</summary>
    public abstract void Read(BinaryReader file, TextureAllocationContext context);

    /// <summary>Unpacks the rest of the file into the place.</summary>
    protected static void ReadGzipStream(BinaryReader file, TextureAllocationContext context, int levels, TextureFormat format) =>
        TexturePixels.Read(file.BaseStream, context.TextureWidth, context.TextureHeight, levels, format, pixels =>
        {
            context.Write(pixels);
            return context;
        });
}

/// <summary>The first version doesn't tell its size.</summary>
public sealed class TextureVersionHandlerV1 : TextureVersionHandler
{
    public override int Version => 1;

    public override void Read(BinaryReader file, TextureAllocationContext context) => ReadGzipStream(file, context, levels: 1, context.Format);
}

public sealed class TextureVersionHandlerV2 : TextureVersionHandler
{
    public override int Version => 2;

    public override void Read(BinaryReader file, TextureAllocationContext context)
    {
        context.CheckSize(file.ReadUInt16(), file.ReadUInt16());
        ReadGzipStream(file, context, levels: 1, context.Format);
    }
}

public sealed class TextureVersionHandlerV3 : TextureVersionHandler
{
    public override int Version => 3;

    public override void Read(BinaryReader file, TextureAllocationContext context)
    {
        // Unlike the files of single sprites, these say their version twice.
        if (file.ReadInt32() is var second && second != Version)
            throw new FormatException($"Version for file {second} is not supported");
        var (width, height, levels, format) = CustomSpriteData.Read(file).Measures;
        context.CheckSize(width, height);
        ReadGzipStream(file, context, levels, format);
    }
}

/// <summary>Knows who reads which version of texture files.</summary>
public sealed class TextureVersionProvider
{
    private readonly Dictionary<int, TextureVersionHandler> _handlers = [];

    /// <summary>Takes the place of an earlier handler of the same version.</summary>
    public void AddHandler(TextureVersionHandler handler) => _handlers[handler.Version] = handler;

    public bool TryGetHandler(int version, [NotNullWhen(true)] out TextureVersionHandler? handler) => _handlers.TryGetValue(version, out handler);

    internal TextureVersionHandler GetHandler(int version) =>
        TryGetHandler(version, out var handler) ? handler : throw new FormatException($"can't find texture version handler: {version}");
}
