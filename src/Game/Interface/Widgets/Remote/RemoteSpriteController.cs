using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Brings the pictures of one family from the network, or from their folder, into sprites.</summary>
internal sealed class RemoteSpriteController(
    IRemoteSpriteConfig config, Func<string> remoteContentUrl, RemoteContentProviderOptions options, WebRequestQueue queue,
    ILogger logger, IRemoteSpriteLogger observer, IEnumerable<TextureVersionHandler> additionalHandlers)
{
    private readonly TextureVersionProvider _versions = CreateTextureProvider(additionalHandlers);
    private readonly RemoteSpriteDownloadService _downloads = new(config, options, queue, logger, observer);

    // None where each picture has a texture of its own.
    private ISharedTextures? Shared => config.UseSpriteAllocator || config.IsRawTexture ? null
        : field ??= config.UseAtlas ? new RemoteSpriteAtlasCollection(config, _versions) : new TextureAllocatorPool(config, _versions);

    /// <summary>Knows the game's own versions of texture files, and those that are added to them or take their place.</summary>
    public static TextureVersionProvider CreateTextureProvider(IEnumerable<TextureVersionHandler> additionalHandlers)
    {
        var versions = new TextureVersionProvider();
        TextureVersionHandler[] own = [new TextureVersionHandlerV1(), new TextureVersionHandlerV2(), new TextureVersionHandlerV3()];
        foreach (var handler in own.Concat(additionalHandlers))
            versions.AddHandler(handler);
        return versions;
    }

    /// <summary>Fetches the file alone; done when it lies in the folder.</summary>
    public Task DownloadSprite(RemoteSpriteLocation location, int priority = 0) => _downloads.DownloadResource(AddressOf(location), priority);

    public bool IsCached(RemoteSpriteLocation location) => _downloads.IsCached(AddressOf(location));

    public DownloadStatus GetDownloadStatus(RemoteSpriteLocation location) => _downloads.GetDownloadStatus(AddressOf(location));

    public Task<Sprite> Load(RemoteSpriteLocation location) => Load(location, file => Shared?.Load(file) ?? PictureReading.Run(() =>
        config.IsRawTexture ? new Sprite(ReadImage(file)) : SpriteVersionHandlerV3.ImportSprite(file)));

    /// <summary>The whole texture, for those who do not draw it as a sprite.</summary>
    public Task<Texture> LoadTexture(RemoteSpriteLocation location) => Load(location, file => PictureReading.Run(() =>
        config.IsRawTexture ? ReadImage(file) : RemoteTextureHandler.LoadTexture(file, config.TextureFormat, _versions)));

    public void Release(Sprite sprite)
    {
        if (Shared is { } shared)
            shared.Release(sprite);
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
            // A file that only can't be read just now is kept: a player without a network has no other.
            if (_downloads.IsDownloaded(file))
                File.Delete(file);
            throw;
        }
    }

    private string AddressOf(RemoteSpriteLocation location) =>
        location.GetAbsolutePath(location.UseAbsoluteUrlPath ? "" : remoteContentUrl());
}
