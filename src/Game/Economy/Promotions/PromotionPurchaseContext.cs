using Newtonsoft.Json;

namespace Oravine.Game.Economy.Promotions;

/// <summary>An offer that the player is buying. One for money is stored until it is delivered.</summary>
/// <param name="Id">The promotion's.</param>
/// <param name="IapEnrichment">What the store's reports should tell.</param>
/// <param name="PromotionViewData">None in one that was stored.</param>
/// <param name="PurchaseTime">Of the tap, in milliseconds of the server's clock.</param>
public sealed record PromotionPurchaseContext(
    string Id, string? Name, string? GroupType, string? SubType, Dictionary<string, object?>? IapEnrichment, PromotionLiveOpOffersData OfferData,
    int OfferIndex, [property: JsonIgnore] PromotionViewData? PromotionViewData, long PurchaseTime);
