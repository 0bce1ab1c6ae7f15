using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>Opens the tree's pop-up and does what the player asks for in it.</summary>
public interface ITreeOfLifePopupController
{
    /// <param name="liveOpToken">Ends with the event.</param>
    Task InitializeAsync(
        string eventId, IReadOnlyList<TreeOfLifeStageConfig>? stages, string? upgradeCurrencyName, BindableProperty<TimeSpan> eventTimeLeft,
        CancellationToken liveOpToken, int tooltipAutoCloseSeconds, bool ftueActive);

    /// <summary>Closes what is open.</summary>
    void Deinitialize();

    /// <summary>Ends when the pop-up stands; false when it could not be shown, or stands already.</summary>
    Task<bool> OpenPopupAsync(TreeOfLifeGrantInfo? grantInfo, string impressionSource);

    /// <summary>Compares the stage with the next one. The last stage has nothing to show.</summary>
    Task OpenTooltipAsync(int currentStage);
}

public sealed class TreeOfLifePopupController(
    IPopupService popupService, IPopupSortingOrderAllocator sortingOrderAllocator, ITreeOfLifeAssetsController assetsController,
    IAssetManager assetManager, ILogger logger, CachedFactory<string, TreeOfLifeDataModel> dataModelFactory,
    CachedFactory<string, TreeOfLifeProductionHandler> handlerFactory, INonLinearExpeditionInventoryManager inventoryManager,
    ITreeOfLifeProgressController progressController, IGiftManager giftManager, TreeOfLifeAllDataModel allDataModel,
    IOfflineService offlineService, IUIContainerService uiContainerService) : ITreeOfLifePopupController
{
    private static readonly LogOptions LogOptions = new(nameof(TreeOfLifePopupController));

    private readonly Subscriptions _subscriptions = new();
    private string _eventId = "";
    private IReadOnlyList<TreeOfLifeStageConfig>? _stages;
    private string? _upgradeCurrencyName;
    private BindableProperty<TimeSpan> _eventTimeLeft = new();
    private CancellationToken _liveOpToken;
    private CancellationTokenSource? _popupLifetimeCts;
    private AssetHandle _stagesLibraryHandle;
    private TreeOfLifeProductionHandler _handler = null!;
    private TreeOfLifeDataModel _dataModel = null!;
    private bool _isPopupOpen;
    private int _tooltipAutoCloseSeconds;
    private bool _ftueActive;

    public async Task InitializeAsync(
        string eventId, IReadOnlyList<TreeOfLifeStageConfig>? stages, string? upgradeCurrencyName, BindableProperty<TimeSpan> eventTimeLeft,
        CancellationToken liveOpToken, int tooltipAutoCloseSeconds, bool ftueActive)
    {
        (_eventId, _stages, _upgradeCurrencyName, _eventTimeLeft, _liveOpToken) = (eventId, stages, upgradeCurrencyName, eventTimeLeft, liveOpToken);
        (_tooltipAutoCloseSeconds, _ftueActive) = (tooltipAutoCloseSeconds, ftueActive);
        (_handler, _dataModel) = (handlerFactory.Create(eventId), dataModelFactory.Create(eventId));
        _popupLifetimeCts = CancellationTokenSource.CreateLinkedTokenSource(liveOpToken);
        var token = _popupLifetimeCts.Token;
        var library = await LoadStagesLibraryAsync();
        if (token.IsCancellationRequested)
        {
            assetManager.ReleaseHandle(library.Handle);
            return;
        }

        _stagesLibraryHandle = library.Handle;
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<TreeOfLifePopupClosedSignal>(), OnPopupClosed);
    }

    public void Deinitialize()
    {
        _popupLifetimeCts = _popupLifetimeCts.CancelAndDispose();
        _subscriptions.Clear();
        assetManager.ReleaseHandle(_stagesLibraryHandle);
        (_stagesLibraryHandle, _eventId, _stages, _upgradeCurrencyName, _isPopupOpen) = (default, "", null, null, false);
    }

    public async Task<bool> OpenPopupAsync(TreeOfLifeGrantInfo? grantInfo, string impressionSource)
    {
        if (_isPopupOpen || _popupLifetimeCts is not { IsCancellationRequested: false } lifetime || FindAsset(TreeOfLifeConst.PopupAssetKey, "popup") is not { } asset)
            return false;

        var token = lifetime.Token;
        _isPopupOpen = true;
        var isShown = false;
        var library = new LoadResult<TreeOfLifeStagesLibrary>();
        try
        {
            library = await LoadStagesLibraryAsync();
            if (library is { IsSuccessful: true, Result: { } stages } && !token.IsCancellationRequested)
                isShown = await popupService.ShowAsync(asset, CreateViewData(grantInfo, impressionSource, stages, library.Handle, token), token) != null;
            return isShown;
        }
        finally
        {
            if (!isShown)
            {
                assetManager.ReleaseHandle(library.Handle);
                _isPopupOpen &= token.IsCancellationRequested;
            }
        }
    }

    public async Task OpenTooltipAsync(int currentStage)
    {
        if (FindAsset(TreeOfLifeConst.TooltipAssetKey, "tooltip") is not { } asset || _stages.Find(currentStage) is not { } current || _stages.Find(currentStage + 1) is not { } next)
            return;
        var data = new TreeOfLifeTooltipViewData(
            current.Reward?.Amount ?? 0, next.Reward?.Amount ?? 0, current.ProductionTimeMinutes, current.ProductionCap, next.ProductionCap);
        await popupService.ShowAsync(asset, data, _liveOpToken);
    }

    private TreeOfLifePopupViewData CreateViewData(
        TreeOfLifeGrantInfo? grantInfo, string impressionSource, TreeOfLifeStagesLibrary library, AssetHandle libraryHandle, CancellationToken token)
    {
        var isActivation = grantInfo is { HasActivation: true };
        var showsInfo = isActivation && _ftueActive && !allDataModel.IsFtueShown;
        if (showsInfo)
            allDataModel.MarkFtueShown();
        return new()
        {
            EventId = _eventId, ImpressionSource = impressionSource, Stages = _stages, UpgradeCurrencyName = _upgradeCurrencyName, StagesLibrary = library,
            LifetimeToken = token, OnDestroyed = () => ReleaseLibraryAsync(libraryHandle).Forget(TreeOfLifeConst.ErrorTag),
            EventTimeLeft = _eventTimeLeft, Handler = _handler, DataModel = _dataModel, GrantInfo = grantInfo,
            ShowInfoAfterActivation = showsInfo, ShowTooltipAfterAccumulation = !isActivation && grantInfo is { HasUpgrade: true },
            TooltipAutoCloseSeconds = _tooltipAutoCloseSeconds, SortingOrderAllocator = sortingOrderAllocator, IsTimerVisible = !offlineService.IsOffline,
            OnCollect = Collect, OnActivateTree = progressController.ActivateTree,
            OnTooltipRequested = stage => OpenTooltipAsync(stage).Forget(TreeOfLifeConst.ErrorTag),
            OnLevel0OutCompleted = showsInfo ? null : ReleaseInput, OnInfoAutoOpened = showsInfo ? ReleaseInput : null,
        };
    }

    private void Collect()
    {
        if (offlineService.IsOffline)
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
            SignalBus.Get<TreeOfflineMessageImpressionSignal>().Invoke(new("collect_cta"));
            return;
        }

        var isAtCap = _handler.IsAtCap;
        var amount = _handler.Consume();
        if (amount < 1)
            return;

        var stage = _dataModel.CurrentStage;
        SignalBus.Get<TreeCollectClickedSignal>().Invoke(new(amount, isAtCap, stage));
        inventoryManager.AddExpeditionCurrency(amount, new() { ["reason"] = "tree", ["source_type"] = stage, ["event_id"] = _eventId });
        // The currency is there already; this only lets it fly.
        giftManager.ClaimPendingGifts([new DynamicCurrencyGiftData(amount, 0, GiftType.DynamicCurrency, inventoryManager.ExpeditionCurrencyId)])
            .Forget(TreeOfLifeConst.ErrorTag);
    }

    private void OnPopupClosed(string? eventId)
    {
        if (eventId != _eventId)
            return;
        _isPopupOpen = false;
        ReleaseInput();
    }

    /// <summary>Whoever has opened the pop-up may have blocked the input under this key.</summary>
    private void ReleaseInput() => uiContainerService.DontBlockInputPriority(this);

    private IAsset? FindAsset(string name, string what)
    {
        if (assetsController.TryGetAsset(name, out var asset))
            return asset;
        logger.Error($"[TreeOfLife] {what} asset '{name}' not registered; check Data.Theme.ClientAssets", TreeOfLifeConst.ErrorTag);
        return null;
    }

    private async Task<LoadResult<TreeOfLifeStagesLibrary>> LoadStagesLibraryAsync() =>
        FindAsset(TreeOfLifeConst.StagesLibraryAssetKey, TreeOfLifeConst.StagesLibraryAssetKey) is { } asset
            ? await assetManager.LoadAssetAsync<TreeOfLifeStagesLibrary>(asset, LogOptions)
            : default;

    private async Task ReleaseLibraryAsync(AssetHandle handle)
    {
        await Wait.NextFrame();
        assetManager.ReleaseHandle(handle);
    }
}
