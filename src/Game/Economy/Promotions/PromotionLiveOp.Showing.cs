using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Economy.Promotions;

// The badge, and the way from a trigger, a tap or a push to the pop-up.
public sealed partial class PromotionLiveOp
{
    private const SequenceKind LobbyOrLevel = SequenceKind.Lobby | SequenceKind.Level;

    private static readonly string[] MiniGameTriggers =
    [
        TriggersConst.OutOfHammers, TriggersConst.OutOfEnergy, TriggersConst.OutOfBoardRevealEnergy,
        TriggersConst.OutOfBingoEnergy, TriggersConst.OutOfCaveCurrency, TriggersConst.LastCaveCurrencyUsed,
    ];

    // Players who press for more of something wait for an answer.
    private static readonly string[] RequestTriggers =
    [
        TriggersConst.OutOfEnergy, TriggersConst.OutOfBoardRevealEnergy, TriggersConst.OutOfBingoEnergy, TriggersConst.OutOfCaveCurrency,
        TriggersConst.OutOfVanityTokens, TriggersConst.MoreVanityTokens,
    ];

    // The impressions that are queued, and have neither run nor been cancelled.
    private readonly List<IAction> _triggerActions = [];
    private List<IconContainerType> _iconSides = [];
    private MultiLaneAutoOpenController _multiLaneAutoOpenController = null!;
    private PromotionPopupView? _promotionView;
    private PromotionInfoPopupView? _promotionInfoView;
    private bool _isPopupDisplayed;
    private bool _isInfoLoading;
    private bool _eventEndedWhilePopupIsOpen;

    private SequenceKind? ConfiguredKinds => Data.SequenceKinds is { Count: > 0 } kinds ? kinds.Aggregate((all, kind) => all | kind) : null;

    public void OnTriggerInvoked(string triggerName)
    {
        // An offer that would not be shown must not count as shown.
        if (!_triggersValidator.IsValid())
            return;
        if (IsBarredOffline(triggerName))
        {
            if (RequestTriggers.Contains(triggerName))
                SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
            return;
        }

        // A game's page can stay open after its end. What is bought there by then is gone when the next game begins with its own energy.
        if (MiniGameTriggers.Contains(triggerName) && !LiveOpsUtility.IsHostScreenOpen(liveOpsService))
        {
            LiveOpsUtility.TellTimeIsUp();
            return;
        }

        if (Data.DisplayTriggers.Find(listed => listed.Trigger == triggerName) is not { } trigger)
        {
            Logger.Error($"Can't find trigger {triggerName} on promotion's {Id} data");
            return;
        }

        if (_isPopupDisplayed)
        {
            Logger.Info($"{triggerName} is triggered for {Id} but it's ignored since the popup is already displayed.");
            return;
        }

        var kinds = (ConfiguredKinds ?? LobbyOrLevel | SequenceKind.Vanity) | (MiniGameTriggers.Contains(triggerName) ? SequenceKind.MiniGame : 0);
        actionSequencer.AddAction(kinds, new FrequencyGameAction(
            PromotionTriggerUtilities.GetTriggerId(Id, triggerName), CreateImpression(triggerName), trigger.Frequency, trigger.FirstRun, trigger.Capping, Priority));
    }

    private void SubscribeToRequests() => _subscriptions
        .On(SignalBus.Get<IconClickedSignal>(), OnIconClicked)
        .On(SignalBus.Get<IconShowSignal>(), OnIconShown)
        .On(SignalBus.Get<PromotionRequestToOpenSignal>(), OnPromotionByClick)
        .On(SignalBus.Get<SettingBadgeButtonClickSignal>(), id => OnPromotionByClick(id, "Menu", LobbyOrLevel))
        .On(SignalBus.Get<PersistentIconContainerShownSignal>(), OnPersistentIconContainerShown)
        .On(SignalBus.Get<PushedLiveOpShowDataFetchedSignal>(), Id, OnPushedShowEvent)
        .On(SignalBus.Get<PromotionInfoClickedSignal>(), Id, () => ShowPromotionInfoPopup().Forget(ErrorTags.PromotionLiveOp))
        .On(SignalBus.Get<PromotionInfoPopupClosedSignal>(), OnInfoPopupClosed)
        .On(SignalBus.Get<PromotionTooltipDisplayedSignal>(), OnTooltipDisplayed);

    private void ListenToTriggers() => triggersBus.Listen(this, Data.DisplayTriggers.Select(trigger => trigger.Trigger ?? ""));

    private Task ShowPromotionIcon()
    {
        if (IsEventEnded || IsAllRewardsCollected || !Data.DisplayIcon)
            return Task.CompletedTask;

        UpdateIconSides();
        return Task.WhenAll(_iconSides.Select(side => Presentation.ShowBadge(iconService, _promotionViewData, side)).OfType<Task>());
    }

    private void UpdateIconSides()
    {
        List<IconContainerType> sides = Data.BadgeLocations is { Count: > 0 } places ? [.. places.Distinct()] : [(IconContainerType)Data.BadgeSide];

        // An update may have moved the icon.
        HidePromotionIcon(_iconSides.Except(sides));
        _iconSides = sides;
    }

    private void HidePromotionIcon(IEnumerable<IconContainerType> sides) =>
        Task.WhenAll(sides.Select(side => iconService.HideIcon(Id, side))).Forget(ErrorTags.PromotionLiveOp);

    private void OnIconShown(string id)
    {
        if (id == Id)
            SignalBus.Get<PromotionIconShownSignal>().Invoke(Id, Data, _promotionViewData);
    }

    private void OnIconClicked(string id)
    {
        var isHosted = PromotionUtilities.TryGetHostSequenceKind(Data, actionSequencer.ActiveSequenceKind, out var hostKind);
        OnPromotionByClick(id, LiveOpConst.BadgeClicked, isHosted ? hostKind : ConfiguredKinds ?? LobbyOrLevel);
    }

    private void OnPromotionByClick(string id, string source, SequenceKind kinds)
    {
        if (id != Id || _isPopupDisplayed)
            return;
        if (offlineService.IsOffline)
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
            return;
        }

        SignalBus.Get<PromotionIconClickedSignal>().Invoke(Id, Data, _promotionViewData);
        actionSequencer.AddAction(kinds, CreateImpression(source));
    }

    private void OnPersistentIconContainerShown(IconContainerType container)
    {
        if (State == LiveOpEventState.Started && !_isPopupDisplayed && !offlineService.IsOffline && _triggerActions.Count == 0
            && _multiLaneAutoOpenController.TryGetAutoOpenSequence(Data, _promotionViewData, container, out var kind))
            OnPromotionByClick(Id, MultiLaneAutoOpenController.ImpressionSource, kind);
    }

    private void OnPushedShowEvent(PushedLiveOpShowPayload payload)
    {
        if (_triggersValidator.IsValid())
            actionSequencer.AddAction(payload.SequenceKind, CreateImpression("backend_push"));
    }

    private ActionSequence CreateImpression(string source)
    {
        var sequence = new ActionSequence();
        SequencePromotionImpression(source, sequence);
        return sequence;
    }

    private void SequencePromotionImpression(string source, IActionSequence sequence)
    {
        RunTaskGameAction impression = null!;
        impression = new(
            () =>
            {
                _triggerActions.Remove(impression);
                return IsBarredOffline(source) ? Task.CompletedTask : ShowPromotionPopup(source, sequence);
            },
            priority: 0);

        _triggerActions.Add(impression);
        sequence.AddAction(new HideBannerAction(0));
        sequence.AddAction(impression);
        sequence.AddAction(new ShowBannerAction(0));
    }

    private bool IsBarredOffline(string source) =>
        offlineService is { IsEnable: true, IsOffline: true } && !OfflineModeConsts.ValidOfflineModePromotionsSource.Contains(source);

    private void CancelAndClearTriggerActions()
    {
        var queued = _triggerActions.FindAll(action => !action.IsCancelled);
        _triggerActions.Clear();
        queued.ForEach(action => action.Cancel());
    }

    private async Task ShowPromotionPopup(string source, IActionSequence sequence)
    {
        if (IsOver || IsEventEnded || (source == MultiLaneAutoOpenController.ImpressionSource && !MayAutoOpen()))
            return;

        _promotionViewData.ImpressionSource = source;
        SignalBus.Get<PromotionTriggeredSignal>().Invoke(new(_promotionViewData));
        using var whileOpen = new Subscriptions();
        PromotionPopupView? view = null;
        try
        {
            MarkAsShown();
            UpdateViewData(refreshIcon: false);
            whileOpen.On<StoreProductsUpdatedSignal>(() => UpdateViewData(refreshIcon: true));

            // From here and not from the end of the entrance: the player can press a price while the pop-up comes in.
            _isPopupDisplayed = true;
            // Whoever closes it while it comes in has also seen it, and does not want it once more for each tap.
            CancelAndClearTriggerActions();
            view = _promotionView = await Presentation.ShowPopup<PromotionPopupView, PromotionViewData>(popupService, _promotionViewData);
            if (view is { IsClosed: false, IsDestroyed: false })
                await KeepOpen(view, source, sequence);
        }
        finally
        {
            OnPopupGone(hasReportedClose: view is { IsClosing: true });
        }
    }

    private bool MayAutoOpen() => State == LiveOpEventState.Started && !_isPopupDisplayed
        && _multiLaneAutoOpenController.ShouldAutoOpen(Data, _promotionViewData, actionSequencer.ActiveSequenceKind);

    private void MarkAsShown()
    {
        if (!modelDataProvider.HasTriggered(Id))
        {
            foreach (var offer in _promotionViewData.OffersData.Where(offer => !offer.IsOfferLocked.Value))
                SignalBus.Get<PromotionOfferUnlockedSignal>().Invoke(new(_promotionViewData, offer.OfferIndex, UnlockingOfferIndex: -1, Reason: null));
        }

        modelDataProvider.MarkAsShown(Id);
    }

    private Task KeepOpen(PromotionPopupView view, string source, IActionSequence sequence)
    {
        if (view.ProgressBarView is { } bar)
            _promotionProgressBarController?.InitializeBar(bar);
        SignalBus.Get<PromotionViewInitializedSignal>().Invoke(view.Owner);
        _multiLaneAutoOpenController.MarkCompletedMissionsAsSeen(Data, _promotionViewData);
        _rewardClaimStrategy = rewardClaimStrategyFactory.Create(
            new(view is { ClosePopupAfterPurchase: true, ReopenAfterPurchase: true }, () => SequencePromotionImpression(source, sequence), sequence));

        // The end may have come while the pop-up was loaded.
        if (IsOver || _isClosingForTheEnd)
            SignalBus.Get<PromotionClosePopupSignal>().Invoke(new(Id));
        return Wait.Until(() => view.IsClosed || view.IsDestroyed);
    }

    private void OnPopupGone(bool hasReportedClose)
    {
        (_isPopupDisplayed, _promotionView) = (false, null);
        ReleaseInfoPopup();
        _multiLaneAutoOpenController.MarkCompletedMissionsAsSeen(Data, _promotionViewData);
        StopHearingResultsAfterTheEnd();

        // The clock of a level rests from the trigger until it hears this.
        if (!hasReportedClose)
            SignalBus.Get<PromotionPopupClosedSignal>().Invoke(new(_promotionViewData, _promotionViewData.OffersData));
    }

    private async Task ShowPromotionInfoPopup()
    {
        if (_promotionInfoView != null || _isInfoLoading)
            return;
        if (Presentation.GetInfoPopupAsset() is not { } asset)
        {
            Logger.Error($"Info popup asset is missing for promotion {Id}", ErrorTags.PromotionLiveOp);
            return;
        }

        // Nothing is known of a pop-up that still comes in.
        if (_promotionView == null)
            return;
        if (_promotionView.GetInfoHolder() is not { } holder)
        {
            Logger.Error($"Info holder is missing for promotion {Id}", ErrorTags.PromotionLiveOp);
            return;
        }

        _isInfoLoading = true;
        var loaded = (await _assetManager.InstantiateAsync(asset, new(nameof(PromotionLiveOp)), holder)).Result;
        _isInfoLoading = false;
        if (!holder.Exists() || loaded?.Get<PromotionInfoPopupView>() is not { } view)
        {
            _assetManager.Release(loaded);
            return;
        }

        (_promotionInfoView = view).Initialize(_promotionViewData);
        sortingOrderAllocator.OnPopupOpened();
        view.SetCanvasOrder(sortingOrderAllocator.GetSortingOrder());
    }

    private void OnInfoPopupClosed(PromotionViewData viewData)
    {
        if (viewData == _promotionViewData)
            ReleaseInfoPopup();
    }

    private void ReleaseInfoPopup()
    {
        if (_promotionInfoView == null)
            return;
        _assetManager.Release(_promotionInfoView.Owner);
        sortingOrderAllocator.OnPopupClosed();
        _promotionInfoView = null;
    }

    private void OnTooltipDisplayed(string promotionId, PromotionTooltipDisplayedPayload tooltip)
    {
        if (promotionId == Id)
            SignalBus.Get<PromotionTooltipDisplayedAnalyticsSignal>().Invoke(Id, new(tooltip.PromotionOfferViewData, _promotionViewData, tooltip.Step));
    }
}
