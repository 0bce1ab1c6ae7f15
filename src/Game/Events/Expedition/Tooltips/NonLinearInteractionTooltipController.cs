using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.Models.ExpeditionToggles;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>Does what the buttons of the tooltips promise, and says why something can't be reached.</summary>
public sealed class NonLinearInteractionTooltipController : InteractionTooltipController, INonLinearInteractionTooltipController
{
    private const string KEEP_SEARCHING_INFO_MESSAGE = "keep_searching";
    private const string NOT_FOUND_INFO_MESSAGE = "not_found";
    private const string NAVMESH_NOT_REACHED_INFO_MESSAGE = "navmesh_not_reached";
    private const string OUTSIDE_NAVMESH_INFO_MESSAGE = "outside_navmesh";
    private const string FOG_CLICKED_INFO_MESSAGE = "fog_clicked";
    private const string NO_MORE_CHAPTERS_INFO_MESSAGE = "no_more_chapters";
    private const string IS_OFFLINE = "is_offline";
    private const string OUT_OF_CURRENCY_INFO_MESSAGE = "out_of_currency";
    private const string KEYS_INFO_MESSAGE = "keys";

    private readonly INonLinearExpeditionAnalyticsProvider _analytics;
    private readonly IItemStateController _items;
    private readonly IExpeditionInteractionLookup _lookup;
    private readonly INonLinearOutOfCurrencyController _outOfCurrency;
    private readonly INonLinearExpeditionInfoModel _infoModel;
    private readonly ExpeditionStateModel _stateModel;
    private readonly IExpeditionLogger _logger;
    private readonly IExpeditionEventModel _eventModel;
    private readonly IExpeditionInventoryModel _inventoryModel;
    private readonly INonLinearExpeditionInventoryManager _inventory;
    private readonly IExpeditionConfigService _config;
    private readonly IExpeditionDataProvider _data;
    private readonly IOfflineService _offline;
    private readonly Subscriptions _subscriptions = new();

    private bool IsCameraOnItsWay => _stateModel.CurrentState is ExpeditionState.NAVIGATE_TO_INTERACTION or ExpeditionState.FLY_BACK;

    public NonLinearInteractionTooltipController(
        INonLinearExpeditionAnalyticsProvider analytics, IItemStateController items, IExpeditionInteractionLookup lookup,
        INonLinearOutOfCurrencyController outOfCurrency, INonLinearExpeditionInfoModel infoModel, ExpeditionStateModel stateModel, IExpeditionLogger logger,
        IInteractionTooltipDataProvider tooltipDataProvider, IExpeditionEventModel eventModel, IExpeditionAssetsRegistry assetsRegistry,
        INonLinearExpeditionInventoryManager inventoryManager, IExpeditionInventoryModel inventoryModel, IExpeditionConfigService config,
        IExpeditionDataProvider data, IOfflineService offline, ExpeditionInteractionTooltipHelper tooltipHelper)
        : base(infoModel, stateModel, logger, tooltipDataProvider, tooltipHelper, assetsRegistry, inventoryManager, offline)
    {
        (_analytics, _items, _lookup, _outOfCurrency, _infoModel, _stateModel) = (analytics, items, lookup, outOfCurrency, infoModel, stateModel);
        (_logger, _eventModel, _inventory, _inventoryModel, _config, _data, _offline) = (logger, eventModel, inventoryManager, inventoryModel, config, data, offline);
    }

    public override Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<NonLinearUnreachableAreaClickedSignal>(), OnUnreachableAreaClicked)
            .On<ExpeditionKeyStorageOpenedSignal>(OnKeysPressed)

            // Nobody sells any now, so the player learns where they come from.
            .On(SignalBus.Get<NoListenersForTriggerSignal>(), SignalBus.Get<OutOfExpeditionCurrencyTriggerSignal>(), () => ShowMessageById(OUT_OF_CURRENCY_INFO_MESSAGE));
        return base.InitializeAsync();
    }

    public override Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return base.DeinitializeAsync();
    }

    public void ShowArrow(ExpeditionItemStateHolder holder) => PointArrowAt(holder.ToolTipContainer);

    public void ShowMessageById(string messageId)
    {
        HideOutOfReachMessage();
        if (UiHolder is not { } controls)
            return;

        var message = controls.MessageHolderByInteractionType.TryGetValue(messageId, out var own) ? own : controls.MessageHolder;
        if (message == null)
            return;
        message.Active = true;
        _analytics.TrackOutOfReachMessageDisplayed();
    }

    protected override void OnEmptyPlayerAction(bool isNavigation, bool shouldCloseTooltip)
    {
        if (!isNavigation)
            return;
        HideOutOfReachMessage();
        if (!shouldCloseTooltip || _eventModel.GetToggleFromEventOptions(EventClientOptions.LIVE_TOOLTIP_POSITION_TOGGLE, false))
            return;
        TryCloseTooltip(shouldPlayCloseAnimation: true);
        TryShowArrowAtCurrentInteraction();
    }

    /// <summary>The gate to the next chapter can be passed again.</summary>
    protected override bool IsItemAllowedInPassedState(ExpeditionItemStateHolder target) => IsTeleportGate(target);

    protected override string? GetInteractionIdForItemStateHolder(ExpeditionItemStateHolder target)
    {
        if (!IsTeleportGate(target))
            return target.InteractionId;
        return _infoModel.IsNextChapterAvailable ? _infoModel.ChapterTeleportGateInteractionInfo!.IdInfo.InteractionId : null;
    }

    /// <summary>A closed gate leads to what its stage still needs.</summary>
    protected override void OnUpcomingInteractionButtonClicked(string interactionId)
    {
        if (_infoModel.GetInteractionDataById(interactionId)?.Type != InteractionTypes.CompletionGate)
            TryCloseTooltip(shouldPlayCloseAnimation: true);
        else if (_lookup.TryLookupInteractionsByFilter(ExpeditionNavigationSources.INTERACTION_TOOLTIP, InteractionLookupFilterType.STAGE_POINTS, null))
            _stateModel.NavigateToInteraction();
    }

    protected override void ShowOutOfReachInteractionMessage(ExpeditionItemStateHolder target)
    {
        var type = _infoModel.GetInteractionInfoData(target.InteractionId)?.Type;
        if (type != null && type != InteractionTypes.Treasure)
            ShowMessageById(type);
        else if (!TryShowRewardTooltip(target))
            UiHolder?.MessageHolder?.Active = true;
    }

    protected override void HideOutOfReachMessage()
    {
        if (UiHolder is not { } controls)
            return;
        foreach (var message in controls.MessageHolderByInteractionType.Values)
            message?.Active = false;
        controls.MessageHolder?.Active = false;
    }

    protected override void ExecuteTooltipAction(IExpeditionTooltipActionData? actionData)
    {
        if (actionData == null)
            return;
        if (_offline.IsOffline)
        {
            ShowMessageById(IS_OFFLINE);
            SignalBus.Get<ExpeditionInteractionOfflineMessageShownSignal>().Invoke();
            return;
        }

        TryCloseTooltip(shouldPlayCloseAnimation: true);
        SignalBus.Get<InteractionToolTipClickedSignal>().Invoke(actionData.InteractionId);
        ExecuteAfterFlight(actionData).Forget();
    }

    // It can be pressed a moment before the camera has come to rest.
    private async Task ExecuteAfterFlight(IExpeditionTooltipActionData actionData)
    {
        if (IsCameraOnItsWay)
        {
            await Wait.Until(() => !IsCameraOnItsWay);
            if (_stateModel.CurrentState != ExpeditionState.IDLE)
                return;
        }

        switch (actionData)
        {
            case ExpeditionTooltipInteractionActionData:
                ExecuteInteractionAction(actionData.InteractionId);
                break;
            case ExpeditionTooltipTeleportActionData:
                ExecuteTeleportAction(actionData.InteractionId);
                break;
            case ExpeditionTooltipNotEnoughCurrencyActionData missing:
                ExecuteNotEnoughCurrencyAction(missing).Forget();
                break;
            default:
                _logger.LogError(
                    $"Can't convert {actionData.GetType().FullName} to a known action, with tooltip action {actionData.ActionType}. Expedition interaction tooltip will not be shown");
                break;
        }
    }

    private bool IsTeleportGate(ExpeditionItemStateHolder target) => _infoModel.ChapterTeleportGateInteractionInfo is { } gate && gate.SpawnId == target.SpawnId;

    private void Select(string interactionId)
    {
        _infoModel.SelectInteraction(interactionId);
        if (_infoModel.GetInteractionInfo(interactionId) is { } info)
            _items.SelectSpawn(info.SpawnId);
    }

    private void ExecuteInteractionAction(string interactionId)
    {
        Select(interactionId);
        if (_infoModel.GetInteractionDataById(interactionId)?.Type is InteractionTypes.ActivityObstacle or InteractionTypes.BonusGate)
            _analytics.TrackActivityInteractionTooltipClicked("", interactionId);
        _stateModel.ChangeState(ExpeditionState.INTERACTION);
    }

    private void ExecuteTeleportAction(string interactionId)
    {
        if (!_infoModel.IsNextChapterAvailable)
        {
            ShowMessageById(NO_MORE_CHAPTERS_INFO_MESSAGE);
            return;
        }

        Select(interactionId);
        SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("teleportation_started", InteractionInfoHelper.ExtractChapterId(interactionId)));
        _analytics.TrackTeleportMovement(fromPopup: false, withinChapter: false, insideMainRoad: true, isPathClick: false);
        _stateModel.ChangeState(ExpeditionState.TELEPORT_GATE);
    }

    private async Task ExecuteNotEnoughCurrencyAction(ExpeditionTooltipNotEnoughCurrencyActionData missing)
    {
        var isGate = missing.InteractionType == InteractionTypes.BonusGate;
        if (isGate)
            SignalBus.Get<OutOfExpeditionKeysSignal>().Invoke(missing.InteractionId);

        var isFound = _lookup.TryLookupInteractionsByFilter(
            ExpeditionNavigationSources.INTERACTION_TOOLTIP, InteractionLookupFilterType.REWARD_NAME, missing.CurrencyFullName);
        if (isFound && HelpsNavigating(missing.CurrencyName) && HelpsNavigating(missing.InteractionType)
            && (isGate || missing.InteractionType == InteractionTypes.ActivityObstacle || _config.ShowPathForEcWhenAvailable))
        {
            _stateModel.NavigateToInteraction();
        }
        else if (isGate)
        {
            OfferKeys();
        }
        else if (missing.CurrencyFullName == _inventoryModel.FullGenericCurrencyName)
        {
            if (await _outOfCurrency.ShowOutOfCurrencyForInteraction(missing.InteractionId) && LastSelectedTarget is { } target)
                ShowTooltipAtTarget(target, isAutoOpened: true, overrideVisible: false);
        }
        else
        {
            ShowMessageById(isFound ? KEEP_SEARCHING_INFO_MESSAGE : NOT_FOUND_INFO_MESSAGE);
        }
    }

    /// <summary>The keys lead to the gate that they open. A player who has too few learns where they lie.</summary>
    private void OnKeysPressed()
    {
        if (_inventory.IsEnoughKeysForBonusGate
            && _lookup.TryLookupInteractionsByFilter(ExpeditionNavigationSources.EXTERNAL, InteractionLookupFilterType.TYPE, InteractionTypes.BonusGate))
            _stateModel.NavigateToInteraction();
        else
            ShowMessageById(KEYS_INFO_MESSAGE);
    }

    private bool HelpsNavigating(string subject) =>
        _eventModel.GetToggleFromEventOptions(EventClientOptions.CUSTOM_NAVIGATION_HELPER_ACTIVE.Replace("{0}", subject), true);

    /// <summary>Somebody may sell them; otherwise the player learns that there are none.</summary>
    private void OfferKeys()
    {
        var (trigger, unheard) = (SignalBus.Get<OutOfExpeditionKeysTriggerSignal>(), new Subscriptions());
        unheard.On(SignalBus.Get<NoListenersForTriggerSignal>(), trigger, () => ShowMessageById(NOT_FOUND_INFO_MESSAGE));
        trigger.Invoke();
        unheard.Clear();
    }

    /// <summary>A treasure that can't be reached yet shows what is in it.</summary>
    private bool TryShowRewardTooltip(ExpeditionItemStateHolder item)
    {
        if (item.ToolTipContainer is not { } anchor || _data.GetInteractionRewards(item.InteractionId ?? "") is not [var first, ..])
            return false;

        switch (first)
        {
            case GenericRewardChestData chest when item.ChestTooltipAsset is { } asset:
                var content = new RewardsTooltipData(anchor, chest.RewardItems, default, isWorldSpace: true);
                content.OverrideTooltipScale(item.ToolTipOverrideScale);
                ShowCustomTooltip(asset, content, shouldCloseByClick: true);
                break;
            case GenericRewardPackData pack when item.PackTooltipAsset is { } asset:
                var info = new RewardInfoTooltipData<GenericRewardPackData>(pack, anchor, default, isWorldSpace: true);
                info.OverrideTooltipScale(item.ToolTipOverrideScale, shouldOverride: true);
                ShowCustomTooltip(asset, info, shouldCloseByClick: true);
                break;
            default:
                return false;
        }

        UiHolder?.ArrowIndicator?.Active = false;
        return true;
    }

    private void OnUnreachableAreaClicked(bool isAreaOnNavMesh, bool fogClicked)
    {
        var wasOverride = IsTooltipActive && LastTooltipWasOverride;
        TryCloseTooltip(shouldPlayCloseAnimation: true);
        if (!wasOverride)
            TryShowArrowAtCurrentInteraction();
        if (fogClicked)
            ShowMessageById(FOG_CLICKED_INFO_MESSAGE);
        else if (isAreaOnNavMesh && _eventModel.GetToggleFromEventOptions(EventClientOptions.SHOW_FEEDBACK_MESSAGE_UNREACHED_NAVMESH_ACTIVE, false))
            ShowMessageById(NAVMESH_NOT_REACHED_INFO_MESSAGE);
        else if (!isAreaOnNavMesh && _eventModel.GetToggleFromEventOptions(EventClientOptions.SHOW_FEEDBACK_MESSAGE_OUTSIDE_NAVMESH_OPTION, false))
            ShowMessageById(OUTSIDE_NAVMESH_INFO_MESSAGE);
    }
}
