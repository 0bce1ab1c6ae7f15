using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Promotions.Purchases;
using Oravine.Game.Economy.Promotions.Reports;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Promotions;

// From the press on a price to the granted rewards.
public sealed partial class PromotionLiveOp
{
    private IPromotionRewardClaimStrategy? _rewardClaimStrategy;
    private bool _isPurchaseRunning;

    private IPromotionRewardClaimStrategy RewardClaimStrategy => _rewardClaimStrategy ??= rewardClaimStrategyFactory.Create(RewardClaimStrategyPayload.Immediate);

    private void SubscribeToPurchases()
    {
        _subscriptions
            .On(SignalBus.Get<PromotionOfferPurchaseClickedSignal>(), OnOfferPurchaseClicked)
            .On(SignalBus.Get<AllMilestonesClaimedSignal>(), Id, OnAllMilestonesClaimed)
            .On(SignalBus.Get<RestoredInAppPurchaseSignal>(), OnRestoredInAppPurchase);
        _purchaseResults
            .On(SignalBus.Get<PromotionPurchaseCompletedSignal>(), OnPurchaseCompleted)
            .On(SignalBus.Get<PromotionPurchaseClaimedSignal>(), OnPurchaseClaimed)
            .On(SignalBus.Get<PromotionPurchaseFailedSignal>(), OnPurchaseFailed)
            .On(SignalBus.Get<PromotionPurchaseFailedOutOfCoinsSignal>(), OnPurchaseFailedOutOfCoins)
            .On(SignalBus.Get<MilestoneClaimedClickedSignal>(), Id, _ => UpdateViewData(refreshIcon: true))
            .On<GameRestartSignal>(_purchaseResults.Clear);
    }

    // The pop-up can't be closed while it waits for a result, so every way out of here gives it one.
    private void OnOfferPurchaseClicked(PromotionOfferPurchaseClickedPayload payload)
    {
        if (payload.PromotionViewData.Id != Id)
            return;

        var click = payload.offerClickData;
        _isPurchaseRunning = true;
        SignalBus.Get<PromotionViewOfferPurchaseStartedSignal>().Invoke(new(_promotionViewData, click.OfferId));
        try
        {
            if (GetOfferPurchaseData(click.OfferId) is (var index, { } offer) && !IsOfferConsumed(offer) && !IsSettled)
                purchaseService.InitiatePurchase(CreatePurchaseContext(offer, index, click));
            else
                ReportFailure(click.OfferId);
        }
        catch
        {
            ReportFailure(click.OfferId);
            throw;
        }
    }

    private (int Index, PromotionLiveOpOffersData? Offer) GetOfferPurchaseData(string offerId)
    {
        var index = Data.Offers.FindIndex(offer => offer.Id == offerId);
        if (index >= 0)
            return (index, Data.Offers[index]);

        Logger.Error($"User purchased {offerId} from {Id} but its data is suddenly not available. "
            + "most likely the user requested promotions again while the offer structure was changed from BE.");
        return (0, null);
    }

    private PromotionPurchaseContext CreatePurchaseContext(PromotionLiveOpOffersData offer, int index, PromotionOfferClickedData click)
    {
        var enrichment = PromotionAnalyticUtilities.CreateInAppPurchaseParams(_promotionViewData, offer, iapService, Logger);
        MultiLaneAnalyticUtilities.AddClickFields(enrichment, _promotionViewData, _promotionViewData.FindOffer(offer.Id), click.ClickType);
        MultiLaneAnalyticUtilities.AddCurrentBadgeLocation(enrichment, _promotionViewData);
        return new(Id, Data.Name, Data.GroupType, SubType, enrichment, offer, index, _promotionViewData, timeProvider.ServerTimeInMilliseconds);
    }

    private void OnPurchaseCompleted(PromotionPurchaseCompletedPayload payload)
    {
        if (payload.Id != Id)
            return;

        // The purchase service has granted a restored purchase itself.
        var offer = payload.OfferData;
        if (!payload.IsRestore)
        {
            var rewards = offer.RewardsOfPurchase(PurchasesOf(offer)) ?? offer.Rewards ?? offer.LegacyRewards;
            RewardClaimStrategy.ClaimRewards(rewards, payload.InventoryUpdatePayload, IsAllRewardsCollected || IsOver, _isPopupDisplayed, Id, offer.Id);
            _promotionTabsManagement?.OnPurchaseCompleted(payload);
        }

        _promotionProgressBarController?.UpdateProgress();
    }

    private void OnPurchaseClaimed(string promotionId, PromotionLiveOpOffersData offer)
    {
        if (promotionId != Id)
            return;

        try
        {
            _promotionTabsManagement?.OnPurchaseClaimed(offer);
            UpdateViewData(refreshIcon: true);
            expeditionMediator.UpdateData(Id, Data, IsAllRewardsCollected, _promotionViewData);
        }
        finally
        {
            EndPurchase();
            SignalBus.Get<PromotionViewOfferPurchasedSignal>().Invoke(new(_promotionViewData, offer.Id));
        }

        TryEndIfAllOffersConsumed();
    }

    private void OnPurchaseFailed(string promotionId, PromotionLiveOpOffersData offer)
    {
        if (promotionId == Id)
            ReportFailure(offer.Id);
    }

    private void ReportFailure(string offerId)
    {
        EndPurchase();
        SignalBus.Get<PromotionViewOfferPurchaseFailedSignal>().Invoke(new(_promotionViewData, offerId));
    }

    private void OnPurchaseFailedOutOfCoins(PromotionPurchaseContext context)
    {
        if (context.Id != Id)
            return;

        EndPurchase();
        var isStoreOutOfReach = offlineService is { IsEnable: true, IsOffline: true };
        if (isStoreOutOfReach)
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.PurchaseUnavailable);
        SignalBus.Get<PromotionViewOfferPurchaseFailedOutOfCoinsSignal>().Invoke(new(_promotionViewData, context.OfferData.Id, !isStoreOutOfReach, context.SubType));
    }

    private void EndPurchase()
    {
        _isPurchaseRunning = false;
        StopHearingResultsAfterTheEnd();
    }

    private void StopHearingResultsAfterTheEnd()
    {
        if (_eventEndedWhilePopupIsOpen && !_isPopupDisplayed && !_isPurchaseRunning)
            _purchaseResults.Clear();
    }

    private void OnAllMilestonesClaimed()
    {
        expeditionMediator.UpdateData(Id, Data, IsAllRewardsCollected, _promotionViewData);
        TryEndIfAllOffersConsumed();
    }

    private void OnRestoredInAppPurchase(string productId)
    {
        if (SubType == NoInterstitialAdsSubType && !string.IsNullOrEmpty(productId) && productId.Contains("noads") && OwnsNoAds)
            End();
    }
}
