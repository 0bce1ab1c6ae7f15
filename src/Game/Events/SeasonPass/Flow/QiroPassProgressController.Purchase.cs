using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.LiveOps.Sales;
using Oravine.Game.Play.AreYouSure;

namespace Oravine.Game.Events.SeasonPass.Flow;

// From the offer to the open paid track. What a purchase brings at once, the first rewards, are the perks and the paid
// reward of mission 0. Their marks are stored with them, so a flow that is cut short can begin anew and pays nothing twice.
public sealed partial class QiroPassProgressController
{
    private bool IsInLobby => gameState.GameState == GameState.LOBBY;

    private bool IsInLevel => gameState.GameState == GameState.NORMALSEQUENCE;

    private bool HasLostLevel => gameState.FailReason is "bomb_went_off" or "out_of_time" or "out_of_space";

    private bool IsEligibleForFirstRewardClaimFlow => IsPurchased && balance.TryGetFirstRewardsClaimed(_data.EventId, out var claimed) && !claimed;

    private static Task Delay(float seconds, CancellationToken token) => Wait.Seconds(seconds, token);

    private void ListenToPlayer() => _subscriptions
        .On<SaleChangedSignal>(RefreshPopupsSale)
        .On<QiroPassLobbyReturnSignal>(() => ShowUnlockFlow().Forget(QiroPassLiveOpConst.Tag))
        .On(SignalBus.Get<QiroPassShowMainPopupSignal>(), _data.EventId, source => _popups!.Main.Show(source))
        .On(SignalBus.Get<QiroPassShowOfferPopupSignal>(), _data.EventId, source => ShowOfferPopup(source).Forget(QiroPassLiveOpConst.Tag))
        .On(SignalBus.Get<QiroPassOfferPurchaseClickedSignal>(), _data.EventId, OnOfferPurchaseClickedSignal)
        .On(SignalBus.Get<QiroPassOfferPurchaseSuccessSignal>(), _data.EventId, _ => OnOfferPurchaseSuccessSignal())
        .On(SignalBus.Get<QiroPassOfferPurchaseClaimSignal>(), _data.EventId, _ => ClaimOffer().Forget(QiroPassLiveOpConst.Tag))
        .On(SignalBus.Get<QiroPassRestoreClaimFlowSignal>(), _data.EventId, OnRestored)
        .On(SignalBus.Get<QiroPassPerksClaimedSignal>(), _data.EventId, () => OnOfferPerksClaimed().Forget(QiroPassLiveOpConst.Tag))
        .On(SignalBus.Get<QiroPassPurchaseCompleted>(), _data.EventId, () => OnOfferPurchaseCompleted().Forget(QiroPassLiveOpConst.Tag));

    private async Task ShowOfferPopup(QiroPassSourceData sourceData)
    {
        // A card of the store may have stood there since before the end.
        if (_isEndOfEventInProgress || !CanBePurchased())
            return;
        _popups!.Offer.RefreshSale(Now);
        await _popups.Offer.ShowAsync(sourceData);
    }

    private bool CanBePurchased()
    {
        if (IsPurchased)
        {
            logger.Error(
                $"Attempt to purchase the Qiro Pass V2 with event ID {_data.EventId} was not successful, offer SKU is already purchased. "
                + "No user impact, the purchase flow will not be displayed.", QiroPassLiveOpConst.Tag);
        }

        return !IsPurchased;
    }

    private void OnOfferPurchaseClickedSignal(QiroPassSourceData sourceData)
    {
        if (!CanBePurchased())
            return;
        if (string.IsNullOrEmpty(_data.Settings?.PassOfferSKU))
        {
            logger.Error($"Attempt to purchase the Qiro Pass V2 with event ID {_data.EventId} was not successful, offer SKU is null or empty.", QiroPassLiveOpConst.Tag);
            return;
        }

        var offer = CreateOfferData(sourceData);
        if (sourceData.SaleUnsupported || sales.CanPurchase(_data, sourceData.Sku))
        {
            IsPurchaseInProgress = true;
            purchases.Purchase(offer);
            return;
        }

        logger.Error(
            $"Qiro Pass V2 purchase for event {_data.EventId} was blocked, the price shown ({offer.Sku}) is no longer offered. No purchase was started.", QiroPassLiveOpConst.Tag);
        SignalBus.Get<QiroPassOfferPurchaseFailedSignal>().Invoke(_data.EventId, offer);
        ReportSaleEndedIfNeeded(offer, sourceData.Sale);
    }

    private void ReportSaleEndedIfNeeded(QiroPassOfferData offer, QiroPassSaleViewData? tappedSale)
    {
        if (tappedSale == null || sales.Resolve(_data).IsOnSale)
            return;
        var position = new SaleAnalyticsPosition(
            QiroPassSaleResult.AnalyticsPosition, tappedSale.SaleId, SaleEnabled: false, InSale: false, tappedSale.SaleRatio, offer.Sku, null, null);
        SignalBus.Get<QiroPassSalePurchaseBlockedSignal>().Invoke(new(offer, SaleAnalyticsParams.Create([position], null, null, Now, SaleAnalyticsFields.Base)));
    }

    private QiroPassOfferData CreateOfferData(QiroPassSourceData sourceData)
    {
        var sku = string.IsNullOrEmpty(sourceData.Sku) ? _data.Settings?.PassOfferSKU ?? "" : sourceData.Sku;
        var analyticsData = new QiroPassInAppAnalyticsData(
            _data.EventId, _data.EventType, _data.EventSubType, sku, _data.Theme?.Id, _data.Analytics?.ConfigName, sourceData.Source, sourceData.ImpressionSource,
            _data.GetMissionIndex(), _data.GetLastMissionInd(), _data.GetPaidRewardsForMissionIndex(0), sourceData.OfferIndex >= 0 ? sourceData.OfferIndex : null, sourceData.ItemsList)
        {
            SaleParams = sales.Resolve(_data).ToAnalyticsParams(Now, SaleAnalyticsFields.Timing | SaleAnalyticsFields.Prices, sku),
        };
        return new(_data.EventId, sku, Now, analyticsData, assetsController.GetAssets()?.OfferPurchase);
    }

    private void OnOfferPurchaseSuccessSignal()
    {
        if (_data.Name is { } name)
            SignalBus.Get<SalePurchasedSignal>().Invoke(name);
        RefreshPopupsSale();
        _icon?.UpdateBadgeData(_data);
    }

    private async Task OnOfferPurchaseCompleted()
    {
        await Delay(QiroPassLiveOpConst.CompletePurchaseDelay, cancellationToken);
        IsPurchaseInProgress = false;
    }

    private async Task ClaimOffer()
    {
        await Delay(QiroPassLiveOpConst.OpenPopupDelay, cancellationToken);
        if (_data.HasPerks())
        {
            await ClaimPerks();
        }
        else
        {
            await ClaimFirstRewards();
            UpdateBoosterUI();
            SignalBus.Get<QiroPassOfferRewardsClaimedSignal>().Invoke(_data.EventId);
        }

        HandleInGameInstantFreeReward();
    }

    // The rest follows when the player has taken them.
    private async Task ClaimPerks()
    {
        await _popups!.Perks.ShowAsync(new(QiroPassLiveOpConst.PerksPopup, ImpressionSource: ""));
        balance.SetPerks(_data.PerksId, _data.Settings!.Perks!);
    }

    private async Task OnOfferPerksClaimed()
    {
        // Once more and in one piece with the mark below: the game may be closing, and then nothing runs on behind the pop-up.
        balance.SetPerks(_data.PerksId, _data.Settings!.Perks!);
        await ClaimFirstRewards();
        SignalBus.Get<QiroPassOfferRewardsClaimedSignal>().Invoke(_data.EventId);
        UpdateBoosterUI();
    }

    private async Task ClaimFirstRewards()
    {
        var reward = rewards.GetMissionReward(0, forPaidPath: true);
        var items = rewards.IsRewardAlreadyClaimed(reward.Id) ? null : reward.RewardsData?.Rewards;
        if (items != null)
        {
            rewardsFlow.QueueRewards(items, rewards.GetInventorPayload(_data, reward, autoClaimed: false), reward.Id);
            rewards.AddClaimedReward(reward.Id);
        }

        balance.SetFirstRewardsClaimed(_data.EventId, true);
        SetEligibleForPurchaseAnimation();
        if (items != null)
            await rewardsFlow.PlayRewardsClaim(items, claimChestSilently: true);
    }

    // Players who stand before the path see at once how its paid side opens, others when they come back to the lobby.
    private void SetEligibleForPurchaseAnimation()
    {
        if (!IsInLobby || !_popups!.Main.IsDisplayed || UIContainer.Instance?.IsStoreActive() == true)
            balance.SetEligibleForPurchaseAnimation(_data.EventId, true);
    }

    private void UpdateBoosterUI()
    {
        if (IsInLevel)
            revives.UpdateBoosterUI();
    }

    // Whoever buys the pass in a lost level goes on with it. The pop-up closes here and not when the rewards have been
    // taken: until then the level may have been lost again, and nothing but its pop-up leads on from there.
    private void HandleInGameInstantFreeReward()
    {
        if (!IsInLevel)
            return;
        if (HasLostLevel)
        {
            SignalBus.Get<AreYouSureReviveSignal>().Invoke();
            return;
        }

        revives.PerformFreeNewQiroPassSuperUndo();
        SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();
    }

    // A receipt that is checked late has its thanks in the lobby. Whoever bought the pass to go on with a lost level may still wait there.
    private void OnRestored()
    {
        if (IsInLevel && HasLostLevel)
            SignalBus.Get<AreYouSureReviveSignal>().Invoke();
        ReTriggerClaimFlowInCaseOfClaimFail().Forget(QiroPassLiveOpConst.Tag);
    }

    private async Task ReTriggerClaimFlowInCaseOfClaimFail()
    {
        if (_data.IsInPendingRewardsPeriod(time) || !IsEligibleForFirstRewardClaimFlow)
            return;

        // A pass that is completed already must not end before its buyer has got everything.
        IsPurchaseInProgress = true;
        if (!_popups!.Main.IsDisplayed)
        {
            ShowMainPopupInLobby();
        }
        else if (IsInLobby)
        {
            await Delay(QiroPassLiveOpConst.OpenPopupDelay, cancellationToken);
            SignalBus.Get<QiroPassOfferPurchaseClaimSignal>().Invoke(_data.EventId, CreateOfferData(new("Lobby", "Lobby", ItemsList: null)));
        }
    }

    private async Task ShowUnlockFlow()
    {
        if (!IsPurchased || !balance.TryGetEligibleForPurchaseAnimation(_data.EventId, out var isEligible) || !isEligible)
            return;
        if (!_popups!.Main.IsDisplayed)
        {
            ShowMainPopupInLobby();
        }
        else if (IsInLobby)
        {
            await Delay(QiroPassLiveOpConst.OpenPopupDelay, cancellationToken);
            SignalBus.Get<QiroPassOfferRewardsClaimedSignal>().Invoke(_data.EventId);
            balance.SetEligibleForPurchaseAnimation(_data.EventId, false);
        }
    }

    // The pop-up asks for the claim or the unlocking once it stands.
    private void ShowMainPopupInLobby()
    {
        if (!_isEndOfEventInProgress)
            _popups!.Main.Show(QiroPassLiveOpConst.Lobby);
    }
}
