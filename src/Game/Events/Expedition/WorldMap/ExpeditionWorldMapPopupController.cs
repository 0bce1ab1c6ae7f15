using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>Opens the world map as a pop-up or on a screen, and takes the player's choice of a chapter.</summary>
public sealed class NonLinearExpeditionWorldMapPopupController(
    IWorldMapController worldMapController, ExpeditionAssetLoader expeditionAssetLoader, IExpeditionLogger logger, IPopupService popupService,
    IExpeditionAnalyticsProvider analyticsProvider, IExpeditionAssetNameProvider expeditionAssetNameProvider, INonLinearTeleportModel teleportModel,
    IExpeditionOfflineService expeditionOfflineService)
    : ExpeditionPopupController<ExpeditionWorldMapPopup>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionWorldMapPopupController
{
    private static readonly LogOptions LoadOptions = new("ExpeditionWorldMapPopupController");

    /// <summary>A choice counts while the map of a run is open.</summary>
    private readonly Subscriptions _choice = new();

    private bool _isChapterCompleteMode;
    private Func<Task>? _popupShownCallback;

    protected override string BundleName => "map-popup";

    public Task ShowPopupUntilClosed(bool chapterCompleteMode) => ShowPopupUntilClosed(null, chapterCompleteMode);

    public async Task ShowPopupUntilClosed(Func<Task>? viewReadyCallback, bool chapterCompleteMode)
    {
        (_popupShownCallback, _isChapterCompleteMode) = (viewReadyCallback, chapterCompleteMode);
        _choice.Clear();
        _choice.On(SignalBus.Get<ChapterTeleportClickedSignal>(), OnTeleportClicked);
        try
        {
            if (await LoadAndShowPopup())
                await UntilClosed();
        }
        finally
        {
            _choice.Clear();
        }
    }

    public async Task<bool> PreloadPopupAssets() => await PreloadAsset() && await worldMapController.LoadChapterMapAssets();

    public async Task<bool> ShowPopupOnScreen(SceneObject parent)
    {
        if (!await worldMapController.LoadChapterMapAssets())
        {
            Report("Failed to load popups assets");
            return false;
        }

        (_popupShownCallback, _isChapterCompleteMode) = (null, false);
        worldMapController.Initialize(isChapterCompleteMode: false);
        var load = await AssetManager.InstantiateAsync(AssetsRegistry.GetAsset(AssetName, BundleName), LoadOptions, parent);
        if (load.Result is not { } map)
            return false;

        Popup = map.GetBelow<ExpeditionWorldMapPopup>();
        if (Popup == null)
        {
            Report(WrongType);
            return false;
        }

        Popup.BecomePage();
        await InitView();
        return true;
    }

    public async Task InitView()
    {
        // A map that was closed during its entrance needs nothing more.
        if (Popup is not { IsClosed: false } popup)
            return;

        popup.OnClosed += OnClosed;
        if (_isChapterCompleteMode)
            popup.DisableCloseButton();
        var grandPrize = worldMapController.GrandPrize is { } prize ? new GenericRewardsData(prize) : null;
        analyticsProvider.TrackWorldMapPopupOpened(
            _isChapterCompleteMode ? "auto" : "tap", [.. worldMapController.CurrentChapterRewards.Select(rewards => new GenericRewardsData(rewards))], grandPrize);
        await worldMapController.InitializeView(popup.WorldMapView);
        if (grandPrize != null)
            popup.SetGrandPrize(grandPrize);
        if (worldMapController.IsExpeditionCompleted)
            popup.PlayCompletedScenario();
        if (_isChapterCompleteMode)
            await CloseAsync(unloadBundleAfterClose: true);

        void OnClosed()
        {
            popup.OnClosed -= OnClosed;
            SignalBus.Get<WorldMapClosedSignal>().Invoke();
        }
    }

    public override void Unload()
    {
        base.Unload();
        worldMapController.UnloadChapterBundle();
    }

    protected override async Task<bool> ShowAsync()
    {
        if (await PopupService.ShowAsync(AssetsRegistry.GetAsset(AssetName, BundleName)!, LoadOptions) is not ExpeditionWorldMapPopup popup)
        {
            Report(WrongType);
            return false;
        }

        Popup = popup;
        popup.WorldMapView.SetPreAnimationCallback(_popupShownCallback);
        _popupShownCallback = null;
        await InitView();
        return true;
    }

    private async Task<bool> LoadAndShowPopup()
    {
        if (!await worldMapController.LoadChapterMapAssets())
        {
            logger.LogError("Unable to show World Map Popup - error while loading Chapter Map Configs.");
            return false;
        }

        worldMapController.Initialize(_isChapterCompleteMode);
        return await ShowAsync();
    }

    private void OnTeleportClicked(string chapterId)
    {
        if (expeditionOfflineService.CheckOfflineAndNotify())
            return;
        _choice.Clear();
        teleportModel.SetSelectedChapterId(chapterId);
        CloseAsync(unloadBundleAfterClose: true).Forget();
    }
}
