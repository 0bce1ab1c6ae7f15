using System.Diagnostics.CodeAnalysis;
namespace Oravine.Game.LiveOps.Sales;

/// <summary>Prices an event's offers by the sale that is open for it.</summary>
public interface ISaleProvider
{
    /// <summary>The offers as they are to be shown; the given list itself when none is cheaper.</summary>
    /// <param name="eventId">The parent's scheduler name.</param>
    [return: NotNullIfNotNull(nameof(offers))]
    IReadOnlyList<T>? Apply<T>(string? eventId, IReadOnlyList<T>? offers) where T : ISaleableOffer<T>;

    /// <summary>Whether the product that the player was shown is still the one to sell.</summary>
    bool IsStillValid(string? eventId, string? originalSku, string? shownSku);
}

/// <summary>An offer that can be put on sale.</summary>
public interface ISaleableOffer<out T>
{
    string? Sku { get; }

    /// <summary>Only such offers are discounted, and only they count for a sale's positions.</summary>
    bool IsRealMoney { get; }

    /// <summary>A copy that sells the cheaper product.</summary>
    T WithSale(string saleSku, SaleOfferDiscount discount);
}

/// <summary>A single product to be priced.</summary>
public sealed record SaleOffer(string? Sku, SaleOfferDiscount? Discount = null) : ISaleableOffer<SaleOffer>
{
    public bool IsRealMoney => true;

    public SaleOffer WithSale(string saleSku, SaleOfferDiscount discount) => new(saleSku, discount);
}

/// <summary>What an offer on sale shows.</summary>
/// <param name="DiscountPercent">A multiple of 5.</param>
/// <param name="WindowEndTime">In milliseconds of the server's clock.</param>
public sealed record SaleOfferDiscount(string SaleId, int DiscountPercent, long WindowEndTime, bool ShowRibbonOnBadge, bool ShowMaxDiscountOnBadge, bool ShowStamp);
