using Oravine.Engine.Graphics;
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

    public async Task<Sprite> Load(RemoteSpriteLocation location)
    {
        var file = await _downloads.DownloadResource(AddressOf(location));
        try
        {
            if (_shared != null)
                return await _shared.Load(file);
            return await PictureReading.Run(() => config.IsRawTexture
                ? new Sprite(ImageFile.Read(File.ReadAllBytes(file), Path.GetFileName(file)))
                : SpriteVersionHandlerV3.ImportSprite(file));
        }
        catch (Exception)
        {
            // A damaged file would stay damaged for ever; without it the next request asks the network again.
            File.Delete(file);
            throw;
        }
    }

    public void Release(Sprite sprite)
    {
        if (_shared != null)
            _shared.Release(sprite);
        else
            sprite.Texture.Dispose();
    }

    private string AddressOf(RemoteSpriteLocation location) =>
        location.GetAbsolutePath(location.UseAbsoluteUrlPath ? "" : remoteContentUrl());
}
