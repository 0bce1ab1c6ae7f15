/*
 * Turns the packs of the dynamic store's configuration into products and into what their cards
 * show. A pack id finds the pack, its SKU finds the price among the products on sale, and the
 * entry in the store's display list supplies the labels and texts. Funnel offers are special: the
 * store service works out the player's current one from the purchase history and the server's
 * time. The configuration may be missing at any level, and the lookups then give null, an empty
 * text or a default.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>The packs of the backend's configuration, read anew at each question. They go by their pack ids.</summary>
public sealed class DynamicInAppModelConverterService(
    DynamicStorePackageParam configuration,
    INewStoreService store,
    IIapService products,
    StorePasses passes,
    ITimeProvider time,
    IGlobalRoundingService rounding,
    ILogger logger) : InAppModelConverterBase(rounding)
{
    /// <summary>
    /// Used when the first funnel setting is missing or its hours are not above zero.
    /// </summary>
    private const int DefaultResetHours = 72;

    private DynamicStoreConfigDisplayDataModel? Display => configuration.DynamicStoreConfigDisplayDataModel;

    /// <summary>
    /// Packs come first; the season pass is no pack of the configuration and is matched by its
    /// product id.
    /// </summary>
    public override InAppModel? ConvertInAppIdToInAppModel(string? inAppId) =>
        GetInAppModelForPackId(inAppId) ?? (passes.ForSale is { } pass && pass.id == inAppId ? pass : null);

    /// <summary>None for a pack that the configuration does not know.</summary>
    public InAppModel? GetInAppModelForPackId(string? packId)
    {
        // A pack without a SKU or without a gift list counts as unknown too.
        if (Display?.Packs?.Find(pack => pack.PackId == packId) is not { Sku: { } sku, GiftItems: { } gifts } pack)
            return null;

        var isFunnel = IsFunnelOffer(packId);
        var sold = products.GetInAppModel(sku);
        // The model is still made, with "Missing SKU" as its price and not available for purchase.
        if (sold == null)
            logger.Error($"Unable to find price for SKU {sku} for pack {packId}.", ErrorTags.Rewards);

        // Here id is the SKU and packId the configuration's id, so later lookups of labels must
        // use packId. A funnel offer is a special offer even if its entry says coin pack. The coin
        // field takes the first coin gift, or 0 without one, while giftData keeps the coins among
        // the other gifts. The order is the pack's place in the configuration, from 0.
        return new()
        {
            id = sku, packId = packId, name = pack.LocalizationKey, isSpecialOffer = isFunnel,
            inAppType = isFunnel ? InAppType.SpecialOffer : EntryOf(packId)?.Is(StoreDisplayModel.CoinPack) == true ? InAppType.CoinPack : InAppType.Bundle,
            coin = gifts.Find(gift => gift.giftType == GiftType.Coin)?.amount ?? 0,
            giftData = gifts.ConvertAll(gift => new GiftData(gift)),
            order = Display.Packs.IndexOf(pack),
            price = sold?.price ?? "Missing SKU", localizedPrice = sold?.localizedPrice ?? 0, isoCurrencyCode = sold?.isoCurrencyCode,
            availableToPurchase = sold is { availableToPurchase: true },
        };
    }

    /// <summary>The first pack that is sold as this product.</summary>
    public string? FindPackId(string sku) => Display?.Packs?.Find(pack => pack.Sku == sku)?.PackId;

    public override InAppBundleParam ConvertInAppToInAppBundleParam(InAppModel inAppModel)
    {
        // The pass is found by the kind of its entry, not by a pack id. Without an entry the card
        // has no advantage text and neither of the two labels.
        var entry = inAppModel.inAppType == InAppType.QiroPass
            ? Display?.StoreDisplay?.Find(entry => entry.Is(StoreDisplayModel.Pass))
            : EntryOf(inAppModel.packId);
        var labels = new BundleOfferParam
        {
            IsBestOffer = Says("Best Offer"), IsPopularOffer = Says("Popular"), IsSpecialOffer = inAppModel.isSpecialOffer,
        };
        return new(inAppModel, entry is { MoreText: { Length: > 0 } more } ? new(true, more) : null, labels, SaleOf(inAppModel), new(inAppModel.giftData ?? []));

        // Looks for the exact words, with their capitals, anywhere in the text, so "Best Offer,
        // Popular" sets both labels.
        bool Says(string label) => entry?.LabelOfferWith?.Contains(label, StringComparison.Ordinal) == true;
    }

    public override string GetCurrentFunnelPackId()
    {
        if (Display?.FunnelOffers is not [_, ..] offers)
            return "";

        // Only the first setting counts, and at least one step back is asked for. With 0 hours and
        // a recourse of 3, the service gets 72 and 3.
        var settings = Display.FunnelSettings?.FirstOrDefault();
        return store.CalculateDynamicFunnelId(
            StoreData.PlayerActivityTrackRecord.buyHistory, time.ServerTimeDate, offers,
            settings is { FunnelResetHours: > 0 and var hours } ? hours : DefaultResetHours, Math.Max(1, settings?.FunnelOfferRecourse ?? 1));
    }

    /// <summary>For the places outside the store that offer it.</summary>
    public InAppBundleParam? GetCurrentFunnelInAppBundleParam() => GetInAppBundleParams([GetCurrentFunnelPackId()]).FirstOrDefault();

    /// <summary>
    /// The entry's own offer type wins; being a funnel offer matters only when there is none.
    /// </summary>
    public string GetStoreOfferTypeForPackId(string? packId) => EntryOf(packId)?.OfferType ?? (IsFunnelOffer(packId) ? StoreDisplayModel.Funnel : "");

    private bool IsFunnelOffer(string? packId) => Display?.FunnelOffers?.Exists(offer => offer.PackId == packId) == true;

    /// <summary>
    /// A funnel entry stands for whichever funnel offer is asked about, and its own PackId is not
    /// compared. The first fitting entry in the list is taken.
    /// </summary>
    private StoreDisplayModel? EntryOf(string? packId) =>
        Display?.StoreDisplay?.Find(entry => entry.Is(StoreDisplayModel.Funnel) ? IsFunnelOffer(packId) : entry.PackId == packId);
}
