using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.Assets;

/// <summary>Loads what the registry knows, and gives back all that came from a bundle at once.</summary>
public sealed class OvExpeditionAssetLoader(
    IExpeditionLogger expeditionLogger, IAssetManager assetManager, IGameShutdownCancellationTokenProvider cTokenProvider,
    IExpeditionAssetsRegistry assetsRegistry)
{
    private readonly Dictionary<string, List<AssetHandle>> _loadedHandlesByBundle = [];

    /// <summary>None when the load failed or the bundle was unloaded meanwhile.</summary>
    public async Task<TAssetType?> LoadAssetFromBundle<TAssetType>(string entryName, string bundleName) where TAssetType : class
    {
        if (!_loadedHandlesByBundle.TryGetValue(bundleName, out var handles))
            _loadedHandlesByBundle[bundleName] = handles = [];

        var load = await assetManager.LoadAssetAsync<TAssetType>(assetsRegistry.GetAsset(entryName, bundleName), new("ExpeditionAssetLoader"));
        var isShuttingDown = cTokenProvider.Token.IsCancellationRequested;
        if (!load.IsSuccessful)
        {
            expeditionLogger.LogError($"Can't get asset {entryName} from bundle {bundleName}. cancellation requested status: {isShuttingDown}");
            return null;
        }

        if (isShuttingDown || _loadedHandlesByBundle.GetValueOrDefault(bundleName) != handles)
        {
            assetManager.ReleaseHandle(load.Handle);
            return null;
        }

        handles.Add(load.Handle);
        return load.Result;
    }

    /// <summary>Nothing has to be prepared: true.</summary>
    public Task<bool> PreloadAsset(string bundleName, string assetName, bool isScene) => Task.FromResult(true);

    public void TryUnloadBundle(string bundleName)
    {
        if (_loadedHandlesByBundle.Remove(bundleName, out var handles))
            Release(handles).Forget();
    }

    // What was made of the assets is destroyed at the end of the frame.
    private async Task Release(List<AssetHandle> handles)
    {
        await Wait.NextFrame(cTokenProvider.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        foreach (var handle in handles)
            assetManager.ReleaseHandle(handle);
    }
}
