using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>Opens the tooltips over the items of the map, and points to the present item while none is open.</summary>
public abstract class InteractionTooltipController(
    INonLinearExpeditionInfoModel infoModel, ExpeditionStateModel stateModel, IExpeditionLogger logger, IInteractionTooltipDataProvider tooltipDataProvider,
    ExpeditionInteractionTooltipHelper tooltipHelper, IExpeditionAssetsRegistry assetsRegistry, INonLinearExpeditionInventoryManager inventoryManager,
    IOfflineService offlineService) : ExpeditionUiController, IInteractionTooltipController, IService
{
    private const string TooltipBundle = "hud";

    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _currencyChanges = new();
    private readonly List<ITooltipOverrideProvider> _tooltipOverrideProviders = [];
    private ExpeditionViewHolder? _mainViewHolder;
    private SceneObject? _arrowAnchor;
    private bool _isReopeningTooltip;

    /// <summary>The item whose own tooltip follows when the present one is closed.</summary>
    private (ExpeditionItemStateHolder Target, bool IsAutoOpened)? _pendingRegularTooltip;

    /// <summary>The arrow doesn't count.</summary>
    public bool IsTooltipActive { get; private set; }

    protected ExpeditionItemStateHolder? LastSelectedTarget { get => field.Exists() ? field : null; private set; }

    protected bool LastTooltipWasOverride { get; private set; }

    private Camera? MainCamera { get => field.Exists() ? field : null; set; }

    public virtual Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), chapter => MainCamera = chapter.Camera)
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionViewHolder>>(), holder => _mainViewHolder = holder)
            .On(SignalBus.Get<ExpeditionPlayerActionSignal>(), OnPlayerAction)
            .On<CloseExpeditionToolTipSignal>(OnTooltipClosed);
        return Task.CompletedTask;
    }

    public virtual Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _currencyChanges.Clear();
        return Task.CompletedTask;
    }

    public void ShowTooltipAtTarget(ExpeditionItemStateHolder? target, bool isAutoOpened, bool overrideVisible)
    {
        if (!target.Exists() || (target.IsPassedState && !IsItemAllowedInPassedState(target)))
            return;
        if (!_isReopeningTooltip)
            TryCloseTooltip(shouldPlayCloseAnimation: true);
        if (target.ToolTipContainer is not { } anchor || (!overrideVisible && !IsTransformWithinMainCameraView(anchor)))
            return;

        LastSelectedTarget = target;
        if (target.IsPassedState || infoModel.IsAvailableInteraction(target.InteractionId))
        {
            _arrowAnchor = anchor;
            if (!TryShowSelectedInteraction(target, anchor, isAutoOpened))
                return;
        }
        else if (!infoModel.IsUpcomingInteraction(target.InteractionId))
        {
            TryShowArrowAtCurrentInteraction();
            return;
        }
        else if (target.WithoutTooltip || !TryShowUpcomingInteraction(target, anchor))
        {
            PlayLocked(target).Forget();
            ShowOutOfReachInteractionMessage(target);
            return;
        }

        SetArrowVisible(false);
    }

    /// <summary>The display's edges don't count as in view.</summary>
    public bool IsTransformWithinMainCameraView(SceneObject? target) =>
        target.Exists() && MainCamera?.WorldToViewport(target.WorldPosition) is { X: > 0 and < 1, Y: > 0 and < 1 };

    /// <param name="shouldPlayCloseAnimation">Without effect: the tooltip knows how it goes.</param>
    public void TryCloseTooltip(bool shouldPlayCloseAnimation)
    {
        HideOutOfReachMessage();
        SignalBus.Get<CloseExpeditionToolTipSignal>().Invoke();
    }

    public void TryShowArrowAtCurrentInteraction() =>
        SetArrowVisible(_arrowAnchor.Exists() && !IsUiLocked && !IsTooltipActive && stateModel.CurrentState == ExpeditionState.IDLE);

    /// <param name="additionalParams">For the reports on the tooltip.</param>
    public void ShowCustomTooltip(IAsset tooltipAsset, ITooltipData tooltipData, bool shouldCloseByClick, IReadOnlyDictionary<string, object?>? additionalParams = null)
    {
        IsTooltipActive = true;
        SignalBus.Get<ShowExpeditionToolTipSignal>().Invoke(new(
            tooltipAsset, tooltipData, new(tooltipHelper.EventName, tooltipHelper.EventId, 0, ExtraAnalytics: additionalParams), CancellationToken.None,
            ShouldCloseOthers: true, ShouldCloseByTime: false, shouldCloseByClick));
    }

    public void RegisterTooltipOverrideProvider(ITooltipOverrideProvider provider)
    {
        if (!_tooltipOverrideProviders.Contains(provider))
            _tooltipOverrideProviders.Add(provider);
    }

    public void UnregisterTooltipOverrideProvider(ITooltipOverrideProvider provider) => _tooltipOverrideProviders.Remove(provider);

    protected override void UpdateLockUiState(bool isLocked)
    {
        if (isLocked)
            TryCloseTooltip(shouldPlayCloseAnimation: true);

        // What was selected while the controls were locked is pointed to now.
        TryShowArrowAtCurrentInteraction();
    }

    protected void PointArrowAt(SceneObject? anchor)
    {
        _arrowAnchor = anchor;
        TryShowArrowAtCurrentInteraction();
    }

    /// <summary>A tap on the ground, a drag or a pinch.</summary>
    protected abstract void OnEmptyPlayerAction(bool isNavigation, bool shouldCloseTooltip);

    protected abstract bool IsItemAllowedInPassedState(ExpeditionItemStateHolder target);

    protected abstract string? GetInteractionIdForItemStateHolder(ExpeditionItemStateHolder target);

    protected abstract void OnUpcomingInteractionButtonClicked(string interactionId);

    protected abstract void ShowOutOfReachInteractionMessage(ExpeditionItemStateHolder target);

    protected abstract void HideOutOfReachMessage();

    protected abstract void ExecuteTooltipAction(IExpeditionTooltipActionData? actionData);

    private void OnPlayerAction(ExpeditionPlayerActionSignalPayload action)
    {
        if (IsUiLocked)
            return;
        if (action.SelectedItem is { } item)
            ShowTooltipAtTarget(item, isAutoOpened: false, overrideVisible: false);
        else
            OnEmptyPlayerAction(action.Navigation, action.ShouldCloseTooltip);
    }

    private void OnTooltipClosed()
    {
        IsTooltipActive = false;
        if (_isReopeningTooltip || _pendingRegularTooltip is not { } pending)
            return;

        _pendingRegularTooltip = null;
        _isReopeningTooltip = true;
        try
        {
            ShowTooltipAtTarget(pending.Target, pending.IsAutoOpened, overrideVisible: false);
        }
        finally
        {
            _isReopeningTooltip = false;
        }
    }

    /// <summary>False when there is no tooltip for it.</summary>
    private bool TryShowSelectedInteraction(ExpeditionItemStateHolder target, SceneObject anchor, bool isAutoOpened)
    {
        if (UiHolder is not { } controls)
        {
            logger.LogError("_expeditionUIHolder is null, as result interaction tooltip can't be shown");
            return false;
        }

        var interactionId = GetInteractionIdForItemStateHolder(target);
        if (TryShowOverride(interactionId, target, anchor, isAutoOpened))
            return true;

        var (data, type) = tooltipDataProvider.GetInteractionTooltipDataForCurrentInteraction(interactionId, isAutoOpened, ExecuteTooltipAction);
        if (type == ExpeditionTooltipType.WithoutTooltip)
            return data != null;
        if (controls.TooltipConfigs.TryGetValue(type, out var config))
        {
            ShowConfigured(config, new(anchor, data!, type));
            return true;
        }

        logger.LogError($"There is not tooltip config with id {type} for {target.InteractionId}.");
        return false;
    }

    private bool TryShowUpcomingInteraction(ExpeditionItemStateHolder target, SceneObject anchor)
    {
        if (offlineService.IsOffline)
            return false;
        if (TryShowOverride(target.InteractionId, target, anchor, isAutoOpened: false))
            return true;

        var (data, type) = tooltipDataProvider.GetInteractionTooltipDataForUpcomingInteraction(
            target.InteractionId, () => OnUpcomingInteractionButtonClicked(target.InteractionId!));
        if (data == null || UiHolder?.TooltipConfigs.GetValueOrDefault(type) is not { } config)
            return false;
        ShowConfigured(config, new(anchor, data, type));
        return true;
    }

    private bool TryShowOverride(string? interactionId, ExpeditionItemStateHolder target, SceneObject anchor, bool isAutoOpened)
    {
        LastTooltipWasOverride = false;
        foreach (var provider in _tooltipOverrideProviders)
        {
            if (!provider.TryGetOverrideTooltip(interactionId, anchor, target, out var custom))
                continue;
            if (custom.ShowRegularTooltipAfterClose)
                _pendingRegularTooltip = (target, isAutoOpened);
            ShowCustomTooltip(custom.TooltipAsset, new ExpeditionTooltipPayload(anchor, custom.TooltipData, custom.TooltipType), custom.ShouldCloseByClick);
            return LastTooltipWasOverride = true;
        }

        return false;
    }

    private void ShowConfigured(ExpeditionTooltipConfig config, ExpeditionTooltipPayload payload)
    {
        _currencyChanges.Clear();
        if (assetsRegistry.GetAsset(config.TooltipCatalogEntry ?? "", TooltipBundle) is not { } asset)
        {
            logger.LogError($"There is no tooltip {config.TooltipCatalogEntry}");
            return;
        }

        ShowCustomTooltip(asset, payload, shouldCloseByClick: false, payload.Data.Analytics?.AdditionalParams);
        if (LastSelectedTarget?.InteractionId is { } interaction && !inventoryManager.IsEnoughCurrencyForInteraction(interaction))
            _currencyChanges
                .On(add => inventoryManager.ExpeditionCurrencyInventoryUpdated += add, remove => inventoryManager.ExpeditionCurrencyInventoryUpdated -= remove, OnCurrencyChanged)
                .On(add => inventoryManager.BonusKeysInventoryUpdated += add, remove => inventoryManager.BonusKeysInventoryUpdated -= remove, OnCurrencyChanged);
    }

    /// <summary>The tooltip that said what is missing shows a button once there is enough.</summary>
    private void OnCurrencyChanged()
    {
        if (LastSelectedTarget is not { InteractionId: { } interaction, ToolTipContainer: { } anchor } target
            || !stateModel.InGame || !inventoryManager.IsEnoughCurrencyForInteraction(interaction))
            return;
        _currencyChanges.Clear();
        if (stateModel.CurrentState != ExpeditionState.PAUSED)
            TryShowSelectedInteraction(target, anchor, isAutoOpened: false);
    }

    private void SetArrowVisible(bool isVisible)
    {
        if (UiHolder?.ArrowIndicator is not { } arrow)
            return;
        if (isVisible && UiHolder.InteractionTooltipTarget is { } place)
        {
            place.UpdateCamera(MainCamera);
            place.UpdateTarget(_arrowAnchor);
            place.UpdateMainCanvas(_mainViewHolder.Exists() ? _mainViewHolder.PopupTarget : null);
            place.UpdatePosition();
        }

        arrow.Active = isVisible;
    }

    private static async Task PlayLocked(ExpeditionItemStateHolder item)
    {
        await item.LockedState.ExecuteCommandsSafe();
        item.IdleState.ExecuteSafe();
    }
}
