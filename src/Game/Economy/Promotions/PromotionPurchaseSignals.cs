using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Promotions;

/// <summary>An offer that was bought.</summary>
/// <param name="Id">The promotion's.</param>
/// <param name="ImpressionSource">What the promotion was opened from.</param>
public sealed record PromotionPurchaseCompletedPayload(
    string Id, PromotionLiveOpOffersData OfferData, InventoryUpdatePayload InventoryUpdatePayload, bool IsRestore, string ImpressionSource);

/// <summary>An offer that the player wants to buy.</summary>
public sealed record PromotionPurchaseContext(string Id, string Name, string GroupType, string SubType, PromotionLiveOpOffersData OfferData);

public sealed class PromotionPurchaseCompletedSignal : Signal<PromotionPurchaseCompletedPayload>;

/// <summary>The player's coins did not suffice for an offer.</summary>
public sealed class PromotionPurchaseFailedOutOfCoinsSignal : Signal<PromotionPurchaseContext>;
