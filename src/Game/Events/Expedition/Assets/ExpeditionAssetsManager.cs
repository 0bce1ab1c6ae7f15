using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Assets;

/// <summary>Has the run's assets loaded and let go, in the right order.</summary>
public interface IExpeditionAssetsManager : IUnloadable
{
    /// <summary>Builds the chapter; false at the first thing that fails.</summary>
    Task<bool> PrepareAssets();

    Task<bool> PreloadAssets();
}

/// <summary>What every expedition needs. An heir adds what only its kind has.</summary>
public abstract class ExpeditionAssetsManager(
    IDefaultUiAssetController defaultUi, IDefaultCharacterAssetController defaultCharacter, IExpeditionChapterPopupController chapterPopup,
    IItemsAssetController items, IRewardsAssetController rewards, ISoundAssetController sound, IExpeditionViewHolderController viewHolder,
    IExpeditionLoadingPopupController loadingPopup, IExpeditionChapterCompletedPopupController chapterCompletedPopup,
    IExpeditionWorldMapPopupController worldMapPopup) : IExpeditionAssetsManager, IExpeditionScopedService
{
    private readonly Subscriptions _subscriptions = new();

    /// <summary>The one that was begun last; none when all is unloaded.</summary>
    private object? _preparation;

    public virtual async Task<bool> PrepareAssets()
    {
        var preparation = _preparation = new();
        Func<Task<bool>>[] steps =
        [
            rewards.PreloadRewards, chapterPopup.ReplaceChapter, defaultCharacter.ShowDefaultCharacter, ShowControls, sound.PreloadAsset, items.InstallChapterItems,
        ];
        foreach (var step in steps)
        {
            var isReady = await step();

            // The run was closed meanwhile, and this came too late to be taken down with the rest.
            if (_preparation == null)
                Unload();
            if (!isReady || _preparation != preparation)
                return false;
        }

        return true;
    }

    public Task<bool> PreloadAssets() => chapterPopup.PreloadChapter();

    public virtual void Unload()
    {
        _preparation = null;
        IUnloadable[] loaded = [viewHolder, defaultUi, defaultCharacter, items, rewards, sound, worldMapPopup];
        foreach (var controller in loaded)
            controller.Unload();
        loadingPopup.CloseAsync(unloadBundleAfterClose: true).Forget();
        chapterCompletedPopup.CloseAsync(unloadBundleAfterClose: true).Forget();
        chapterPopup.CloseAsync(unloadBundleAfterClose: true).Forget();
    }

    public Task InitializeAsync()
    {
        _subscriptions.Clear();
        _subscriptions.On<GameRestartSignal>(Unload);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private Task<bool> ShowControls()
    {
        defaultUi.Unload();
        return chapterPopup.UiHolderReplacement.Exists() ? Task.FromResult(true) : defaultUi.InstantiateDefaultUi();
    }
}

public sealed class NonLinearExpeditionAssetsManager(
    IDefaultUiAssetController defaultUi, IDefaultCharacterAssetController defaultCharacter, IExpeditionChapterPopupController chapterPopup,
    IItemsAssetController items, IRewardsAssetController rewards, ISoundAssetController sound, IExpeditionViewHolderController viewHolder,
    IExpeditionLoadingPopupController loadingPopup, IExpeditionChapterCompletedPopupController chapterCompletedPopup,
    IExpeditionWorldMapPopupController worldMapPopup, IExpeditionStageCompletePopupController stageCompletePopup,
    IExpeditionChapterTransitionPopupController chapterTransitionPopup, INavigationAssetController navigation, IExpeditionInfoPopupController infoPopup)
    : ExpeditionAssetsManager(
        defaultUi, defaultCharacter, chapterPopup, items, rewards, sound, viewHolder, loadingPopup, chapterCompletedPopup, worldMapPopup)
{
    public override Task<bool> PrepareAssets()
    {
        stageCompletePopup.PreloadNextStageCompletePopupBundle();
        navigation.PreloadBundle().Forget();
        return base.PrepareAssets();
    }

    public override void Unload()
    {
        stageCompletePopup.Unload();
        navigation.Unload();
        chapterTransitionPopup.CloseAsync(unloadBundleAfterClose: true).Forget();
        infoPopup.Unload();
        base.Unload();
    }
}
