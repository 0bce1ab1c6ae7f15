using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Promotions;

/// <summary>An offer that was bought.</summary>
/// <param name="Id">The promotion's.</param>
/// <param name="ImpressionSource">What the promotion was opened from.</param>
public sealed record PromotionPurchaseCompletedPayload(
    string Id, PromotionLiveOpOffersData OfferData, InventoryUpdatePayload InventoryUpdatePayload, bool IsRestore, string ImpressionSource);

public sealed record PromotionOfferPurchaseClickedPayload(PromotionViewData PromotionViewData, PromotionOfferClickedData offerClickData);

public sealed record SoftCurrencyPurchasePayload(PromotionPurchaseContext PromotionPurchaseContext);

public sealed record PromotionViewOfferPurchasedPayload(PromotionViewData PromotionViewData, string OfferId);

/// <param name="ShouldClose">The promotion closes, so that the store can open.</param>
/// <param name="SubType">What the offer sells, such as a pre-booster's name.</param>
public sealed record PromotionViewOfferPurchasedFailedOutOfCoinsPayload(PromotionViewData PromotionViewData, string OfferId, bool ShouldClose, string? SubType);

public sealed record PromotionRewardClaimInfo(string PromotionId, bool IsPopupDisplayed, List<IGenericRewardData> Rewards, string OfferId);

/// <summary>The player has pressed the price of a promotion's offer.</summary>
public sealed class PromotionOfferPurchaseClickedSignal : Signal<PromotionOfferPurchaseClickedPayload>;

/// <summary>An offer for coins or for nothing is about to complete.</summary>
public sealed class SoftCurrencyPurchaseSignal : Signal<SoftCurrencyPurchasePayload>;

/// <summary>An offer is paid and counted; its rewards are granted on this.</summary>
public sealed class PromotionPurchaseCompletedSignal : Signal<PromotionPurchaseCompletedPayload>;

/// <summary>A purchase in the promotion with this id is over, and the store has nothing more to show.</summary>
public sealed class PromotionPurchaseClaimedSignal : Signal<string, PromotionLiveOpOffersData>;

public sealed class PromotionPurchaseFailedSignal : Signal<string, PromotionLiveOpOffersData>;

/// <summary>The player's coins did not suffice for an offer.</summary>
public sealed class PromotionPurchaseFailedOutOfCoinsSignal : Signal<PromotionPurchaseContext>;

/// <summary>So many unfinished purchases were stored at the start.</summary>
public sealed class PromotionPendingPurchasesFoundSignal : Signal<int>;

/// <summary>Tells the views that a purchase runs; exactly one of the three signals below ends it.</summary>
public sealed class PromotionViewOfferPurchaseStartedSignal : Signal<PromotionViewOfferPurchasedPayload>;

public sealed class PromotionViewOfferPurchasedSignal : Signal<PromotionViewOfferPurchasedPayload>;

public sealed class PromotionViewOfferPurchaseFailedSignal : Signal<PromotionViewOfferPurchasedPayload>;

public sealed class PromotionViewOfferPurchaseFailedOutOfCoinsSignal : Signal<PromotionViewOfferPurchasedFailedOutOfCoinsPayload>;

/// <summary>The rewards of a bought offer have flown.</summary>
public sealed class PromotionViewOfferCollectableAnimationFinishSignal : IdentitySignal<string, PromotionRewardClaimInfo>
{
    public static string KeyOf(string promotionId, string offerId) => $"{promotionId}_{offerId}";
}
