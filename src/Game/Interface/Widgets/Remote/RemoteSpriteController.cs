using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Brings the pictures of one family from the network, or from their folder, into sprites.</summary>
internal sealed class RemoteSpriteController(
    IRemoteSpriteConfig config, Func<string> remoteContentUrl, RemoteContentProviderOptions options, WebRequestQueue queue,
    ILogger logger, IRemoteSpriteLogger? observer)
{
    // None where each picture has a texture of its own.
    private readonly ISharedTextures? _shared =
        config.UseSpriteAllocator || config.IsRawTexture ? null :
        config.UseAtlas ? new RemoteSpriteAtlasCollection(config) : new TextureAllocatorPool(config);

    private readonly RemoteSpriteDownloadService _downloads = new(config, options, queue, logger, observer);

    /// <summary>Fetches the file alone; done when it lies in the folder.</summary>
    public Task DownloadSprite(RemoteSpriteLocation location, int priority = 0) => _downloads.DownloadResource(AddressOf(location), priority);

    public bool IsCached(RemoteSpriteLocation location) => _downloads.IsCached(AddressOf(location));

    public Task<Sprite> Load(RemoteSpriteLocation location) => Load(location, file => _shared?.Load(file) ?? PictureReading.Run(() =>
        config.IsRawTexture ? new Sprite(ReadImage(file)) : SpriteVersionHandlerV3.ImportSprite(file)));

    /// <summary>The whole texture, for those who do not draw it as a sprite.</summary>
    public Task<Texture> LoadTexture(RemoteSpriteLocation location) => Load(location, file => PictureReading.Run(() =>
        config.IsRawTexture ? ReadImage(file) : RemoteTextureHandler.LoadTexture(file, config.TextureFormat)));

    public void Release(Sprite sprite)
    {
        if (_shared != null)
            _shared.Release(sprite);
        else
            sprite.Texture.Dispose();
    }

    private static Texture ReadImage(string file) => ImageFile.Read(File.ReadAllBytes(file), Path.GetFileName(file));

    private async Task<T> Load<T>(RemoteSpriteLocation location, Func<string, Task<T>> read)
    {
        var file = await _downloads.DownloadResource(AddressOf(location));
        try
        {
            return await read(file);
        }
        catch (Exception e) when (e is EndOfStreamException or not (IOException or OutOfMemoryException))
        {
            // A damaged file would stay damaged for ever; without it the next request asks the network again.
            // One that only can't be read just now may be the last that a player without a network has.
            File.Delete(file);
            throw;
        }
    }

    private string AddressOf(RemoteSpriteLocation location) =>
        location.GetAbsolutePath(location.UseAbsoluteUrlPath ? "" : remoteContentUrl());
}
