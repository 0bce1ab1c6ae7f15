namespace Oravine.Game.Events.Expedition.World;

/// <summary>Makes the root of what the expedition shows.</summary>
public interface IExpeditionViewHolderController : IUnloadable
{
    Task<bool> InstantiateAsync();
}

public interface IDefaultUiAssetController : IUnloadable
{
    Task<bool> InstantiateDefaultUi();
}

public interface IDefaultCharacterAssetController : IUnloadable
{
    Task<bool> ShowDefaultCharacter();
}

public interface IItemsAssetController : IUnloadable
{
    Task<bool> InstallChapterItems();

    /// <summary>Gives the spawn the look that its interaction has now; false when there is none to give.</summary>
    Task<bool> UpdateAssetBySpawnId(string spawnId);

    Task InstantiateInteractionEffect(
        string spawnId, InteractionEffectSettings? interactionEffectSettings, InteractionEffectSettings? overlaytionEffectSettings);

    IInteractionItemSpawnHolder? GetSpawnHolderById(string spawnId);
}

public interface IRewardsAssetController : IUnloadable
{
    Task<bool> PreloadRewards();
}

public interface ISoundAssetController : IUnloadable
{
    Task<bool> PreloadAsset();
}

public interface INavigationAssetController : IUnloadable
{
    Task PreloadBundle();
}
