using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Promotions.Purchases;
using Oravine.Game.Economy.Rewards.Unclaimed;

namespace Oravine.Game.Economy.Promotions;

// After the end date: what was earned and not taken is paid in the shared pop-up.
public sealed partial class PromotionLiveOp
{
    private static readonly UnclaimedRewardsEventKeys OfferKeys =
        new("UNCLAIMED_OFFER_TITLE", "Still yours", "UNCLAIMED_OFFER_TEXT", "The offer is over, and these were waiting for you.");

    private PromotionUnclaimedRewardsData? _unclaimedRewardsData;
    private float _secondsForLateReceipt = 300;
    private bool _isInUnclaimedRewardsFlow;
    private bool _isClosingForTheEnd;

    // The copy lacks what was won since it was fetched.
    private bool _isFromOfflineCopy;

    /// <summary>What is owed has been summed up. A claim from now on would be paid twice.</summary>
    private bool IsSettled => _unclaimedRewardsData != null;

    private void SettleAfterTheEnd()
    {
        // What the player is just buying or claiming has to be in the sum, or out of it.
        if (_isPopupDisplayed || _isPurchaseRunning)
        {
            if (!_isClosingForTheEnd)
                ClosePopupAtTheEnd();
            _isClosingForTheEnd = true;
            return;
        }

        // What is paid now is paid for the whole promotion, and at a moment that only the backend's clock can tell.
        if (_isFromOfflineCopy)
            return;

        // A lane that was paid for as the last run of the game ended pays with the rest. If nobody checks its receipt, the rest must not run out.
        // It is only checked while the game runs online, so whoever was away for longer gets a few minutes for it.
        var isLate = timeProvider.ServerTimeInMilliseconds >= Data.EndDate + TtlDuration / 2;
        if (!IsSettled && (!isLate || _secondsForLateReceipt > 0) && Data.Offers.Exists(offer => offer.Sku is { } sku && iapService.IsAwaited(sku)))
        {
            if (isLate && !offlineService.IsOffline)
                _secondsForLateReceipt -= Stage.Clock.Delta;
            HidePromotionIcon(_iconSides);
            _iconSides = [];
            return;
        }

        // To sum up moves the bar, which reports its milestones: not again once all is paid.
        if (claimableClientRewards.IsRewardAlreadyClaimed(PromotionEventRewardsId) || GetPromotionClaimableUnclaimedRewards().Rewards.Count == 0)
        {
            if (Data.Offers.Exists(offer => IsPaidLaneHeader(offer) && !IsOfferConsumed(offer)))
                modelDataProvider.SetPurchaseCounter(Id, offerIndex: -1, PromotionPurchaseService.End, 1);
            deactivationService.DeactivatePromotion(Id, Type);
            End();
        }
        else if (!_isInUnclaimedRewardsFlow)
        {
            ShowUnclaimedRewardsPopup();
        }
    }

    private void ShowUnclaimedRewardsPopup()
    {
        // Before the first screen there is no queue yet that would keep the pop-up.
        if (actionSequencer.ActiveSequenceKind is SequenceKind.None)
            return;

        var unclaimed = GetPromotionClaimableUnclaimedRewards();
        SignalBus.Get<PromotionClosePopupSignal>().Invoke(new(Id));
        HidePromotionIcon(_iconSides);
        _isInUnclaimedRewardsFlow = true;

        var extra = new Dictionary<string, object?> { ["reward_missions"] = unclaimed.UnclaimedMissionsIds, ["reward_milestones"] = unclaimed.UnclaimedMilestonesIds };
        var source = new UnclaimedRewardsEventData(Id, Type ?? "", SubType ?? "", EndTime, unclaimedRewardsDataProvider.GetEventKeys(Type) ?? OfferKeys, extra);
        SignalBus.Get<ShowUnclaimedRewardsSignal>().Invoke(new(
            source, InventoryUpdateReason.AchievementUnclaimedRewards, PromotionEventRewardsId,
            unclaimed.Rewards.ConvertAll(rewards => new UnclaimedRewardsDataModel(rewards)), SequenceKind.Lobby));
    }

    private PromotionUnclaimedRewardsData GetPromotionClaimableUnclaimedRewards() => _unclaimedRewardsData ??= SumUpUnclaimedRewards();

    // Walks the offers as the player would have claimed them, for each claim may unlock the next.
    private PromotionUnclaimedRewardsData SumUpUnclaimedRewards()
    {
        UpdateOffers();
        var unclaimed = new PromotionUnclaimedRewardsData([], [], []);
        List<PromotionOfferViewData> previousOffers = [], claimedHere = [];
        foreach (var (offer, view) in Data.Offers.Zip(_promotionViewData.OffersData))
        {
            if (IsOwed(offer, view, previousOffers))
            {
                view.IsConsumed = true;
                claimedHere.Add(view);
            }

            previousOffers.Add(view);
        }

        foreach (var view in claimedHere.Where(view => view.Rewards != null))
        {
            unclaimed.Rewards.Add(view.Rewards!);
            if (view.MissionData is { } mission)
                unclaimed.UnclaimedMissionsIds.Add(mission.AnalyticsMissionIndex);
        }

        if (_promotionProgressBarController is { } bar)
        {
            _promotionViewData.ProgressBar!.Progress.Value = previousOffers.Where(view => view.IsConsumed).Sum(view => view.MilestonePoints);
            unclaimed.Rewards.AddRange(bar.GetClaimableUnclaimedRewards());
            unclaimed.UnclaimedMilestonesIds.AddRange(bar.GetClaimableUnclaimedMilestoneIndexes());
        }

        claimedHere.ForEach(view => view.IsConsumed = false);
        return unclaimed;
    }

    // Only what is free was earned. A free header without rewards is passed too, as opening its tab would have done.
    private bool IsOwed(PromotionLiveOpOffersData offer, PromotionOfferViewData view, List<PromotionOfferViewData> previousOffers) =>
        !view.IsConsumed && view.PaymentData.IsFree && (view.Rewards != null || view.IsTab)
        && IsMissionCompleted(offer) && !_offersHandlingStrategy.IsOfferLocked(offer, previousOffers);
}
