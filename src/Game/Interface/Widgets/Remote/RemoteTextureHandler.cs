namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Reads whole textures from texture files of all versions.</summary>
internal static class RemoteTextureHandler
{
    // The first version doesn't tell its size.
    private const int FirstSize = 256;

    /// <param name="format">How the pixels are packed in versions that do not say it.</param>
    public static Texture LoadTexture(string path, TextureFormat format, TextureVersionProvider versions)
    {
        using var file = new BinaryReader(File.OpenRead(path));
        var (width, height, levels, packed) = versions.GetHandler(file.ReadInt32()).Version switch
        {
            1 => (FirstSize, FirstSize, 1, format),
            2 => (file.ReadUInt16(), file.ReadUInt16(), 1, format),
            3 => CustomSpriteData.Read(file).Measures,
            var unknown => throw new NotSupportedException($"version {unknown} isn't supported"),
        };
        return TexturePixels.Read(file.BaseStream, width, height, levels, packed,
            pixels => new Texture(width, height, pixels, Path.GetFileName(path)) { Mipmaps = levels > 1 });
    }
}
