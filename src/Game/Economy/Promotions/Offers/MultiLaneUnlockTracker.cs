using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Promotions.Offers;

/// <summary>Announces, once each, the missions that become claimable on lanes that the player owns.</summary>
public sealed class MultiLaneUnlockTracker
{
    public const string ReasonRetroactiveUnlock = "retroactive_unlock";
    public const string ReasonMissionCompletedOnPurchasedLane = "mission_completed_on_purchased_lane";

    private readonly HashSet<string> _unlockedMissionIds = [];
    private readonly HashSet<int> _purchasedLaneTabIndexes = [];
    private bool _isInitialized;

    /// <summary>The first call only notes how things stand.</summary>
    public void Update(PromotionViewData? viewData)
    {
        if (viewData == null || !PromotionUtilities.IsMultiLaneAchievement(viewData.EventSubType))
            return;

        var newLanes = UpdatePurchasedLanes(viewData);
        foreach (var offer in viewData.OffersData)
        {
            if (offer.MissionData is not { IsTab: false, IsComplete: true, TabIndex: var lane } || !_purchasedLaneTabIndexes.Contains(lane))
                continue;
            if (!_unlockedMissionIds.Add(offer.OfferId) || !_isInitialized)
                continue;

            var reason = newLanes.Contains(lane) ? ReasonRetroactiveUnlock : ReasonMissionCompletedOnPurchasedLane;
            SignalBus.Get<PromotionOfferUnlockedSignal>().Invoke(new(viewData, offer.OfferIndex, UnlockingOfferIndex: -1, reason));
        }

        _isInitialized = true;
    }

    /// <returns>The lanes that were bought since the last call.</returns>
    public HashSet<int> UpdatePurchasedLanes(PromotionViewData viewData)
    {
        HashSet<int> newLanes = [];
        foreach (var header in viewData.OffersData.Where(offer => offer.IsTab && (offer.PaymentData.PaymentKind != OfferPaymentKind.Real || offer.IsConsumed)))
        {
            if (_purchasedLaneTabIndexes.Add(header.MissionData!.TabIndex) && _isInitialized)
                newLanes.Add(header.MissionData.TabIndex);
        }

        return newLanes;
    }
}
