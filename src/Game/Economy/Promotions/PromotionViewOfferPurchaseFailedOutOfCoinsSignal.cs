using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Promotions;

/// <param name="ShouldClose">The promotion closes, so that the store can open.</param>
/// <param name="SubType">What the offer sells, such as a pre-booster's name.</param>
public sealed record PromotionViewOfferPurchasedFailedOutOfCoinsPayload(string OfferId, bool ShouldClose, string? SubType);

/// <summary>An offer could not be bought for lack of coins.</summary>
public sealed class PromotionViewOfferPurchaseFailedOutOfCoinsSignal : Signal<PromotionViewOfferPurchasedFailedOutOfCoinsPayload>;
