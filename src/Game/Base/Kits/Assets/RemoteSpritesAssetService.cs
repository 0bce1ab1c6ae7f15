using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>Brings streamed pictures to the asset manager, each through the controller of its family.</summary>
public sealed class RemoteSpritesAssetService : IRemoteAssetsService
{
    private readonly Dictionary<string, RemoteSpriteController> _controllers;
    private readonly SharedLoads<RemoteSpriteLocation, Sprite> _sprites;
    private readonly SharedLoads<RemoteSpriteLocation, Texture> _textures;

    public RemoteSpritesAssetService(
        IReadOnlyList<IRemoteSpriteConfig> configs, RemoteContentConfigModel options, WebRequestQueue queue, ILogger logger,
        IBackendConfiguration backend, IReadOnlyList<TextureVersionHandler> additionalHandlers, IRemoteSpriteLogger observer)
    {
        _controllers = configs.ToDictionary(config => config.UniqueId, config => new RemoteSpriteController(
            config, backend.StaticContentUrl, options, queue, logger, observer, additionalHandlers));
        _sprites = new(location => ControllerOf(location).Load(location), (location, sprite) => ControllerOf(location).Release(sprite));
        _textures = new(location => ControllerOf(location).LoadTexture(location), (_, texture) => texture.Dispose());
    }

    public Type SupportedType => typeof(RemoteSpriteLocation);

    public async Task<T> Load<T>(IAsset asset) where T : class
    {
        var location = (RemoteSpriteLocation)asset;
        if (typeof(T) == typeof(Sprite))
            return (T)(object)await _sprites.Get(location);
        if (typeof(T) == typeof(Texture))
            return (T)(object)await _textures.Get(location);
        throw new NotSupportedException($"{asset} is a picture, no {typeof(T).Name}");
    }

    public bool Release(object loaded) => loaded switch
    {
        Sprite sprite => _sprites.Release(sprite),
        Texture texture => _textures.Release(texture),
        _ => false,
    };

    public Task DownloadDependencies(IAsset asset) => ControllerOf((RemoteSpriteLocation)asset).DownloadSprite((RemoteSpriteLocation)asset);

    public bool IsCached(IAsset asset) =>
        asset is RemoteSpriteLocation location && _controllers.TryGetValue(location.SpriteLocatorId, out var controller) && controller.IsCached(location);

    public DownloadStatus GetDownloadStatus(IAsset asset) => ControllerOf((RemoteSpriteLocation)asset).GetDownloadStatus((RemoteSpriteLocation)asset);

    private RemoteSpriteController ControllerOf(RemoteSpriteLocation location) =>
        _controllers.GetValueOrDefault(location.SpriteLocatorId)
        ?? throw new KeyNotFoundException($"No pictures are called '{location.SpriteLocatorId}'");
}
