using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World.Items;
using Oravine.Game.Events.Expedition.World.Navigation;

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

    /// <summary>Gives every spawn its look.</summary>
    Task<bool> InstantiateAssets();

    /// <summary>Gives the spawn the look that its interaction has now; false when there is none to give.</summary>
    Task<bool> UpdateAssetBySpawnId(string spawnId);

    Task InstantiateInteractionEffect(
        string spawnId, ExpeditionParticleEffectExtensionSettings? interactionEffectSettings, ExpeditionParticleEffectExtensionSettings? overlaytionEffectSettings);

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

    Task LoadNavigationLibrary();

    Task<ExpeditionNavigationPathItem?> GetNavigationPathItem(ExpeditionNavigationStyle style);

    /// <summary>The distance between two dots.</summary>
    float GetDotGap();

    float GetPathRetraceSteps();

    void ClearNavigationPathItems();

    /// <summary>Whether there is a place for the lines.</summary>
    bool HasValidAsset();
}
