using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Kits.Assets;

public sealed class AssetManager(ILogger logger, IReadOnlyList<IRemoteAssetsService> services, Container container) : IAssetManager, IDisposable
{
    // A network has its troubles, and nobody needs to read of each.
    private static readonly string[] IgnoredErrors =
    [
        WebErrors.NoSecureConnection, WebErrors.Timeout, WebErrors.CannotConnect, WebErrors.CannotResolve,
        WebErrors.CannotReceive, WebErrors.NoData, "No Internet Connection", WebErrors.CannotWrite,
    ];

    private readonly ConditionalWeakTable<SceneObject, AssetManager> _instances = [];
    private bool _hasEnded;

    /// <summary>A load that ends after the game did is given back.</summary>
    public void Dispose() => _hasEnded = true;

    public async Task<LoadResult<T>> LoadAssetAsync<T>(IAsset? asset, LogOptions logOptions, CancellationToken cancellationToken = default)
        where T : class
    {
        if (asset == null)
            return default;

        try
        {
            var loaded = await ServiceOf(asset).Load<T>(asset);
            if (loaded is SceneObject instance)
                _instances.Add(instance, this);
            if (!cancellationToken.IsCancellationRequested && !_hasEnded)
                return new(true, loaded) { DownloadStatus = DownloadStatus.Done };

            Release(loaded);
            return default;
        }
        catch (Exception e)
        {
            return new(false, null, Report(e, "asset", asset, logOptions));
        }
    }

    public async Task<LoadResult<SceneObject>> InstantiateAsync(
        IAsset? asset, LogOptions logOptions, SceneObject? parent = null, CancellationToken cancellationToken = default)
    {
        var load = await LoadAssetAsync<SceneObject>(asset, logOptions, cancellationToken);
        if (load.Result is not { } instance)
            return load;

        try
        {
            container.InjectTree(instance);
            (parent ?? Stage.Scenes.Active).Add(instance);
            return load;
        }
        catch (Exception e)
        {
            Release(instance);
            return new(false, null, Report(e, "asset", asset!, logOptions));
        }
    }

    public async Task<DownloadOperationResult> DownloadDependencies(IAsset? asset, LogOptions logOptions)
    {
        if (asset == null)
            return default;

        try
        {
            await ServiceOf(asset).DownloadDependencies(asset);
            return new(true);
        }
        catch (Exception e)
        {
            return new(false, Report(e, "dependencies for the asset", asset, logOptions));
        }
    }

    public bool IsCached(IAsset? asset) => asset != null && ServiceOf(asset).IsCached(asset);

    public DownloadStatus GetDownloadStatus(IAsset? asset) => asset == null ? default : ServiceOf(asset).GetDownloadStatus(asset);

    public void Release(object? loaded)
    {
        if (loaded is not SceneObject instance)
        {
            _ = loaded != null && services.Any(service => service.Release(loaded));
            return;
        }

        if (!instance.Exists())
            return;
        if (_instances.Remove(instance))
            instance.Destroy();
        else
            logger.Error($"Failed to unload {instance.Name}", "AssetManagement");
    }

    private IRemoteAssetsService ServiceOf(IAsset asset) =>
        services.FirstOrDefault(service => service.SupportedType.IsInstanceOfType(asset))
        ?? throw new NotSupportedException($"Nothing loads a {asset.GetType().Name}");

    private Exception? Report(Exception exception, string what, IAsset asset, LogOptions logOptions)
    {
        var text = exception.ToString();
        if (Array.Exists(IgnoredErrors, text.Contains))
            return null;
        if (logOptions.LogEnabled)
            logger.Error($"[{logOptions.Context}] Failed to load {what} ({asset}).\nException: {text}", logOptions.Tag);
        return exception;
    }
}
