using Oravine.Game.Events.Expedition.Assets;

namespace Oravine.Game.Events.Expedition.World.Loading;

/// <summary>The one way by which the expedition gets what lies in its bundles.</summary>
public sealed class ExpeditionAssetLoader(OvExpeditionAssetLoader ovExpeditionAssetLoader)
{
    public Task<bool> PreloadAsset(string bundleName, string assetName, bool isScene) => ovExpeditionAssetLoader.PreloadAsset(bundleName, assetName, isScene);

    public Task<TAssetType?> LoadAssetFromBundle<TAssetType>(string prefabName, string bundleName) where TAssetType : class =>
        ovExpeditionAssetLoader.LoadAssetFromBundle<TAssetType>(prefabName, bundleName);

    /// <summary>Lets go of all that came from the bundle.</summary>
    public void TryUnloadBundle(string bundleName) => ovExpeditionAssetLoader.TryUnloadBundle(bundleName);
}
