namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Reads texture files into a place whose size they have to have.</summary>
internal static class TextureAllocator
{
    /// <summary>Gives back the sprite of the place when it shows the picture.</summary>
    public static Task<Sprite> Read(string path, Sprite place, IRemoteSpriteConfig config, TextureVersionProvider versions) => PictureReading.Run(() =>
    {
        using var file = new BinaryReader(File.OpenRead(path));
        versions.GetHandler(file.ReadInt32()).Read(file, new(path, config.AtlasCellWidth, config.AtlasCellHeight, config.TextureFormat, place));
        return place;
    });
}
