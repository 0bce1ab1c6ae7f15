using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Expedition.Lobby;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.TreeOfLife.Popup;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>Shows the tree's icon over the map, and opens its pop-up at a tap or when the tree has grown.</summary>
public interface ITreeOfLifeBadgeController
{
    void Initialize(string eventId, string? upgradeCurrencyName);

    void Deinitialize(string eventId);
}

public sealed class TreeOfLifeBadgeController(
    IIconService iconService, ITreeOfLifeAssetsController assetsController, ITreeOfLifePopupController popupController,
    ITreeOfLifeProgressController progressController, CachedFactory<string, TreeOfLifeProductionHandler> handlerFactory,
    IMetaBadgeNotificationsController metaBadgeController, ExpeditionStateModel expeditionStateModel, IOfflineService offlineService,
    IUIContainerService uiContainerService, IActionSequencerService actionSequencerService, ILogger logger) : ITreeOfLifeBadgeController
{
    private const IconContainerType ContainerType = IconContainerType.MetaLeftTop;
    private const int PopupPriority = 1;
    private const string CavePopupName = "CavePopup";
    private const string BadgeSource = "badge";
    private const string WateringSource = "wc_grant";

    private readonly Subscriptions _subscriptions = new();
    private string _eventId = "";
    private string? _currencyName;
    private TreeOfLifeIconData? _iconData;
    private TreeOfLifeProductionHandler? _handler;
    private bool _wasAtCap;
    private bool _pendingPopupOpen;
    private bool _popupActionPending;
    private Task _pendingHideTask = Task.CompletedTask;

    private bool IsIdle => expeditionStateModel.CurrentState == ExpeditionState.IDLE;

    private bool CanOpenPopup => expeditionStateModel.InGame && expeditionStateModel.CurrentState is not (
        ExpeditionState.NEXT_CHAPTER or ExpeditionState.CHAPTER_ENTERED or ExpeditionState.NEXT_CHAPTER_ENTERED or
        ExpeditionState.TELEPORT_GATE or ExpeditionState.TELEPORT_FAILED or ExpeditionState.CHAPTER_TRANSITION);

    public void Initialize(string eventId, string? upgradeCurrencyName)
    {
        _subscriptions.Clear();
        (_eventId, _currencyName) = (eventId, upgradeCurrencyName);
        var handler = _handler = handlerFactory.Create(eventId);
        _iconData = new() { Id = eventId, Priority = TreeOfLifeConst.PriorityMin };
        _subscriptions
            .On(add => handler.StateChanged += add, remove => handler.StateChanged -= remove, UpdateCapIndicator)
            .On(add => progressController.WateringCansGranted += add, remove => progressController.WateringCansGranted -= remove, OnWateringCansGranted)
            .On(SignalBus.Get<DynamicCurrencyCollectedSignal>(), OnDynamicCurrencyCollected)
            .On(SignalBus.Get<IconClickedSignal>(), OnIconClicked)
            .On(SignalBus.Get<ExpeditionInteractionRewardsClaimedSignal>(), _ => OnInteractionRewardsClaimed())
            .OnAny(SignalBus.Get<MiniGamePopupClosedSignal>(), OnMiniGamePopupClosed);
        UpdateCapIndicator();
        ShowIcon(_iconData).Forget(TreeOfLifeConst.ErrorTag);
    }

    public void Deinitialize(string eventId)
    {
        if (eventId != _eventId)
        {
            iconService.HideIcon(eventId, ContainerType).Forget(TreeOfLifeConst.ErrorTag);
            return;
        }

        _subscriptions.Clear();
        if (_wasAtCap)
            metaBadgeController.NotifyTreeOfLifeCapChanged(false);
        (_wasAtCap, _pendingPopupOpen) = (false, false);
        uiContainerService.DontBlockInputPriority(popupController);
        _pendingHideTask = iconService.HideIcon(eventId, ContainerType);
        (_eventId, _iconData, _handler) = ("", null, null);
    }

    private async Task ShowIcon(TreeOfLifeIconData iconData)
    {
        await _pendingHideTask;
        if (_iconData != iconData)
            return;
        if (!assetsController.TryGetAsset(TreeOfLifeConst.IconAssetKey, out var asset))
        {
            logger.Error("[TreeOfLife] icon asset 'icon' not registered; check Data.Theme.ClientAssets", TreeOfLifeConst.ErrorTag);
            return;
        }

        await iconService.ShowIcon(asset, iconData, ContainerType);
        SignalBus.Get<TreeBadgeShownSignal>().Invoke();
    }

    private void UpdateCapIndicator()
    {
        if (_iconData == null || _handler == null)
            return;
        var isAtCap = _handler.IsAtCap;
        _iconData.BadgeIndicatorEnabled.Value = isAtCap;
        if (isAtCap == _wasAtCap)
            return;
        _wasAtCap = isAtCap;
        metaBadgeController.NotifyTreeOfLifeCapChanged(isAtCap);
    }

    private void OnIconClicked(string id)
    {
        if (id != _eventId || offlineService.IsOffline || !CanOpenPopup || _popupActionPending)
            return;
        SignalBus.Get<TreeBadgeClickedSignal>().Invoke();
        QueuePopupAction(progressController.ConsumeLastGrant(), BadgeSource, shouldLockInput: false);
    }

    // The pop-up waits until the rewards have been shown that the watering cans came with.
    private void OnWateringCansGranted() => _pendingPopupOpen |= progressController.LastGrant is { HasUpgrade: true };

    private void OnInteractionRewardsClaimed()
    {
        if (!_pendingPopupOpen)
            return;
        _pendingPopupOpen = false;
        ShowGrowth(locksActivation: true);
    }

    private void OnDynamicCurrencyCollected(DynamicCurrencyCollectedPayload collected)
    {
        if (collected.CurrencyName == _currencyName && IsIdle)
            ShowGrowth(locksActivation: false);
    }

    private void OnMiniGamePopupClosed(string eventId, MiniGamePopupClosedPayload closed)
    {
        if (closed.PageName == CavePopupName && IsIdle)
            ShowGrowth(locksActivation: false);
    }

    private void ShowGrowth(bool locksActivation)
    {
        if (progressController.LastGrant is { HasUpgrade: true } grant)
            QueuePopupAction(progressController.ConsumeLastGrant(), WateringSource, locksActivation && grant.HasActivation);
    }

    private void QueuePopupAction(TreeOfLifeGrantInfo? grant, string impressionSource, bool shouldLockInput)
    {
        _popupActionPending = true;
        var action = new TreeOfLifeOpenPopupAction(popupController, _eventId, grant, impressionSource, PopupPriority, uiContainerService, shouldLockInput);
        action.Completed += _ => _popupActionPending = false;
        action.Cancelled += _ => QueueAgain(_eventId, grant, impressionSource, shouldLockInput).Forget(TreeOfLifeConst.ErrorTag);
        actionSequencerService.AddAction(SequenceKind.Expedition, action);
    }

    /// <summary>In the next frame: the event's end, which empties the queue, has its own pop-up to show first.</summary>
    private async Task QueueAgain(string eventId, TreeOfLifeGrantInfo? grant, string impressionSource, bool shouldLockInput)
    {
        await Wait.NextFrame();
        _popupActionPending = false;
        // Nothing is left to show of an event that has ended.
        if (eventId != "" && eventId == _eventId)
            QueuePopupAction(grant, impressionSource, shouldLockInput);
    }
}
