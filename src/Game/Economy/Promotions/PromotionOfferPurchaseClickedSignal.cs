using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Promotions;

public sealed record PromotionOfferPurchaseClickedPayload(string PromotionId, string OfferId);

/// <summary>The player has pressed the price of a promotion's offer.</summary>
public sealed class PromotionOfferPurchaseClickedSignal : Signal<PromotionOfferPurchaseClickedPayload>;
