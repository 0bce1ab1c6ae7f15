using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Home.Startup.Backgrounds;

/// <summary>Loads a lobby background out of a bundle, and keeps one at a time.</summary>
public interface IViBackgroundAssetsLoader
{
    /// <summary>That component of the bundle's "Background". None after a failure, which is logged, and after a cancellation.</summary>
    Task<T?> TryLoadAsync<T>(string? path, CancellationToken cancellationToken = default) where T : class;

    /// <summary>Gives the kept background back, if it is this one.</summary>
    void Release(SceneObject? background);
}

/// <summary>Takes backgrounds through the asset manager.</summary>
public sealed class ViBackgroundAssetsLoader(IAssetManager assetManager, IRemoteBundlesService remoteBundlesService, ILogger logger)
    : IViBackgroundAssetsLoader, IDisposable
{
    private const string AssetKey = "Background";
    private const string LogTag = nameof(ViBackgroundAssetsLoader);

    private LoadResult<SceneObject> _kept;
    private bool _disposed;

    public async Task<T?> TryLoadAsync<T>(string? path, CancellationToken cancellationToken = default) where T : class
    {
        if (string.IsNullOrEmpty(path) || cancellationToken.IsCancellationRequested)
            return null;

        try
        {
            var asset = remoteBundlesService.Register(path).GetAsset(AssetKey);
            var load = await assetManager.LoadAssetAsync<SceneObject>(asset, new(LogTag), cancellationToken);
            if (!_disposed && !cancellationToken.IsCancellationRequested && Keep<T>(load, path) is { } component)
                return component;

            assetManager.ReleaseHandle(load.Handle);
        }
        catch (OperationCanceledException)
        {
            // Nobody waits for the background any more.
        }
        catch (Exception e)
        {
            logger.Exception(e);
        }

        return null;
    }

    public void Release(SceneObject? background)
    {
        if (!_kept.IsSuccessful || _kept.Result != background)
            return;

        assetManager.ReleaseHandle(_kept.Handle);
        _kept = default;
    }

    public void Dispose()
    {
        _disposed = true;
        Release(_kept.Result);
    }

    private T? Keep<T>(LoadResult<SceneObject> load, string path) where T : class
    {
        if (load.Result is not { } background)
        {
            logger.Error($"Failed to load dynamic lobby background: {path}", LogTag);
            return null;
        }

        if (background.Get<T>() is not { } component)
        {
            logger.Error($"Dynamic lobby background '{path}' is missing {typeof(T).Name}", LogTag);
            return null;
        }

        Release(_kept.Result);
        _kept = load;
        return component;
    }
}
