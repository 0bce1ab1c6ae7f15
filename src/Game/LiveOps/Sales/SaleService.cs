/*
 * Swaps an event's offers for cheaper products while a sale is open for it. Apply finds the sale
 * by the parent's name, pairs offers with sale items by position and asks the price matcher for
 * each product. IsStillValid reruns the same pricing, so display and purchase follow one rule.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;

namespace Oravine.Game.LiveOps.Sales;

/// <inheritdoc cref="ISaleProvider"/>
public sealed class SaleService(ISaleRegistry saleRegistry, ISkuPriceMatcher priceMatcher) : ISaleProvider
{
    public const float MaxMultiplier = 0.95f;

    [return: NotNullIfNotNull(nameof(offers))]
    public IReadOnlyList<T>? Apply<T>(string? eventId, IReadOnlyList<T>? offers) where T : ISaleableOffer<T>
    {
        if (offers == null || !saleRegistry.TryGet(eventId, out var sale) || sale.Data.Config?.Sale is not { } definition)
            return offers;

        // Copied from the offers at the first match only, so the given list is never changed.
        List<T>? priced = null;
        var position = 0;
        foreach (var (index, offer) in offers.Index())
        {
            // The position advances only for real money offers, because the first test cuts the
            // second short: of a coin offer and two real money ones, the latter get 1 and 2. Items
            // with a multiplier of 0 or less, or above the maximum, are skipped.
            if (!offer.IsRealMoney || definition.FindItem(++position) is not { Multiplier: > 0 and <= MaxMultiplier and var multiplier })
                continue;
            // A failed match without noSkuFound leaves the offer at its normal price and the sale
            // running.
            if (priceMatcher.TryMatch(offer.Sku, multiplier, out var saleSku, out var noSkuFound))
                (priced ??= [.. offers])[index] = offer.WithSale(saleSku, DiscountOf(sale, multiplier, definition.Settings ?? new()));
            else if (noSkuFound)
                SignalBus.Get<SaleNoSkuFoundSignal>().Invoke(sale.Id);
        }

        return priced ?? offers;
    }

    /// <summary>
    /// Prices the original product anew as a list of one, hence at position 1. Once the sale is
    /// unregistered, Apply returns the original, so a cheaper product shown before no longer
    /// matches.
    /// </summary>
    public bool IsStillValid(string? eventId, string? originalSku, string? shownSku) => Apply<SaleOffer>(eventId, [new(originalSku)])[0].Sku == shownSku;

    /// <summary>
    /// The percentage is for display: 0.33 becomes 33, then (33 + 4) / 5 * 5 = 35, while 0.3 stays
    /// 30.
    /// </summary>
    private static SaleOfferDiscount DiscountOf(ActiveSale sale, float multiplier, SaleSettingsData settings) => new(
        sale.Id, ToConfiguredPercent(multiplier), sale.WindowEnd,
        settings.ShowRibbonOnBadge, settings.ShowMaxDiscountOnBadge, settings.DisplayPromotionMaxDiscountStamp);

    // Rounded up to a multiple of 5.
    private static int ToConfiguredPercent(float multiplier) => ((int)MathF.Round(multiplier * 100, MidpointRounding.AwayFromZero) + 4) / 5 * 5;
}
