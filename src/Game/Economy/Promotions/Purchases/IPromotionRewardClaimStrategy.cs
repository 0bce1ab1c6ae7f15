using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.Economy.Promotions.Purchases;

/// <summary>Grants the rewards of a bought offer, and arranges how they are shown.</summary>
public interface IPromotionRewardClaimStrategy
{
    /// <param name="promotionEnded">Nothing is left in the promotion, or its time is over.</param>
    void ClaimRewards(
        GenericRewardsData? rewardsData, InventoryUpdatePayload inventoryUpdatePayload, bool promotionEnded, bool isPopupDisplayed, string? promotionId, string offerId);
}

/// <param name="IsPending">The pop-up closes after a purchase, and opens again after the rewards.</param>
/// <param name="SequencePromotionImpression">Queues the pop-up again.</param>
public sealed record RewardClaimStrategyPayload(bool IsPending, Action? SequencePromotionImpression, IActionSequence? PresentationSequence)
{
    public static readonly RewardClaimStrategyPayload Immediate = new(IsPending: false, null, null);
}

public interface IRewardClaimStrategyFactory
{
    IPromotionRewardClaimStrategy Create(RewardClaimStrategyPayload payload);
}

public sealed class RewardClaimStrategyFactory(IGenericRewardsDataFlowHandler rewardsFlow, IGameStateManager gameStateManager) : IRewardClaimStrategyFactory
{
    public IPromotionRewardClaimStrategy Create(RewardClaimStrategyPayload payload) => payload is { IsPending: true, PresentationSequence: { } sequence }
        ? new PendingPromotionRewardClaimStrategy(payload.SequencePromotionImpression, sequence, gameStateManager, rewardsFlow)
        : new ImmediatePromotionRewardClaimStrategy(rewardsFlow);
}

/// <summary>Grants at once. The open pop-up lets the rewards fly, and card packs are opened after that.</summary>
public sealed class ImmediatePromotionRewardClaimStrategy(IGenericRewardsDataFlowHandler rewardsFlow) : IPromotionRewardClaimStrategy
{
    public void ClaimRewards(
        GenericRewardsData? rewardsData, InventoryUpdatePayload inventoryUpdatePayload, bool promotionEnded, bool isPopupDisplayed, string? promotionId, string offerId)
    {
        if (rewardsData == null)
            return;
        if (!string.IsNullOrEmpty(promotionId) && isPopupDisplayed)
            OpenPacksAfterFlight(promotionId, offerId);
        rewardsFlow.ProcessClaimImmediateRewards(rewardsData.Rewards, inventoryUpdatePayload);
    }

    // A pop-up that closes first never tells, and the listener would answer the next claim of this offer too.
    private void OpenPacksAfterFlight(string promotionId, string offerId)
    {
        var waiting = new Subscriptions();
        waiting.On<PromotionPopupClosedSignal>(waiting.Clear).On(
            SignalBus.Get<PromotionViewOfferCollectableAnimationFinishSignal>(), PromotionViewOfferCollectableAnimationFinishSignal.KeyOf(promotionId, offerId),
            claim =>
            {
                waiting.Clear();
                if (RewardsUtil.GetImmediatePlayableRewards(claim.Rewards, aggregate: true) is { Count: > 0 } packs)
                    rewardsFlow.PlayRewardsClaim(packs).Forget();
            });
    }
}

/// <summary>In the lobby the pop-up makes way for the rewards, and comes back after them.</summary>
public sealed class PendingPromotionRewardClaimStrategy(
    Action? sequencePromotionImpression, IActionSequence presentationSequence, IGameStateManager gameStateManager, IGenericRewardsDataFlowHandler rewardsFlow)
    : IPromotionRewardClaimStrategy
{
    public void ClaimRewards(
        GenericRewardsData? rewardsData, InventoryUpdatePayload inventoryUpdatePayload, bool promotionEnded, bool isPopupDisplayed, string? promotionId, string offerId)
    {
        if (rewardsData != null && isPopupDisplayed && gameStateManager.GameState == GameState.LOBBY)
        {
            rewardsFlow.QueueRewards(rewardsData.Rewards, inventoryUpdatePayload);
            presentationSequence.AddAction(new RunTaskGameAction(() => rewardsFlow.PlayRewardsClaim(rewardsData.Rewards, inventoryUpdatePayload), priority: 0));
        }
        else if (rewardsData != null)
        {
            rewardsFlow.ProcessClaimImmediateRewards(rewardsData.Rewards, inventoryUpdatePayload);
        }

        if (!promotionEnded && isPopupDisplayed)
            sequencePromotionImpression?.Invoke();
    }
}
