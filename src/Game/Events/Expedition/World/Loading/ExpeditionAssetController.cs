using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.World.Loading;

/// <summary>Something was loaded that others wait for.</summary>
public sealed class ExpeditionAssetUpdatedSignal<TAssetType> : Signal<TAssetType>;

/// <summary>The base of those who bring a part of the expedition out of its bundle.</summary>
public abstract class ExpeditionAssetController(
    IExpeditionLogger expeditionLogger, ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider,
    Container diContainer)
{
    protected IExpeditionLogger Logger => expeditionLogger;

    protected virtual void UnloadBundle(string bundleName) => expeditionAssetLoader.TryUnloadBundle(bundleName);

    /// <summary>Loads a template with everything in it, and puts it into the scene.</summary>
    protected virtual async Task<TComponent?> PresentPrefab<TComponent>(string bundleName, string prefabName, SceneObject? container) where TComponent : Component =>
        await PreloadAsset<SceneObject>(bundleName, prefabName) is { } prefab ? InstantiatePrefab<TComponent>(prefab, container) : null;

    protected virtual async Task<TAssetType?> PreloadAsset<TAssetType>(string bundleName, string assetName) where TAssetType : class
    {
        if (!await expeditionAssetLoader.PreloadAsset(bundleName, assetName, isScene: false))
            return null;

        var asset = await expeditionAssetLoader.LoadAssetFromBundle<TAssetType>(assetName, bundleName);
        if (asset == null)
            expeditionLogger.LogError($"Can't get asset {assetName} from bundle {bundleName}");
        return asset;
    }

    /// <summary>Gives the objects what they ask for, and then a place in the scene.</summary>
    protected TComponent? InstantiatePrefab<TComponent>(SceneObject prefab, SceneObject? container) where TComponent : Component
    {
        if (prefab.Get<TComponent>() is not { } component)
        {
            expeditionLogger.LogError($"Can't instantiate prefab {typeof(TComponent).FullName} from asset {prefab.Name}");
            prefab.DestroyNow();
            return null;
        }

        diContainer.InjectTree(prefab);
        (container.Exists() ? container : Stage.Scenes.Active).Add(prefab);
        return component;
    }

    protected string GetBundleName(string bundleName, string clientOptionKey) => expeditionAssetNameProvider.GetBundleName(bundleName, clientOptionKey);

    protected string GetAssetName(string assetName, string clientOptionKey) => expeditionAssetNameProvider.GetAssetName(assetName, clientOptionKey);
}
