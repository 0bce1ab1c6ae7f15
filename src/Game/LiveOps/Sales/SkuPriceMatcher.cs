using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>Knows the products by their prices, so that a sale can offer a cheaper one.</summary>
public interface ISkuPriceMatcher
{
    /// <param name="products">With their prices in US dollars.</param>
    void SetProducts(IEnumerable<(string Sku, float Price)> products);

    /// <summary>The cheapest product of the same kind that costs at least the discounted price, and less than the original.</summary>
    /// <param name="noSkuFound">There is none, and not just because the store doesn't offer one at present.</param>
    bool TryMatch(string? originalSku, float multiplier, [NotNullWhen(true)] out string? saleSku, out bool noSkuFound);

    bool TryMatch(string? originalSku, float multiplier, [NotNullWhen(true)] out string? saleSku) => TryMatch(originalSku, multiplier, out saleSku, out _);
}

/// <inheritdoc cref="ISkuPriceMatcher"/>
public sealed class SkuPriceMatcher(IIapService iapService) : ISkuPriceMatcher
{
    private readonly Dictionary<string, decimal> _priceBySku = [];

    /// <summary>The cheapest first, in US dollars.</summary>
    public IReadOnlyList<(string Sku, decimal Price)> Ladder { get; private set; } = [];

    public void SetProducts(IEnumerable<(string Sku, float Price)> products)
    {
        var priced = products.Where(product => !string.IsNullOrEmpty(product.Sku)).Select(product => (product.Sku, Price: ToCents((decimal)product.Price))).ToList();
        _priceBySku.Clear();
        priced.ForEach(product => _priceBySku[product.Sku] = product.Price);
        Ladder = [.. priced.OrderBy(product => product.Price)];
    }

    public bool TryMatch(string? originalSku, float multiplier, [NotNullWhen(true)] out string? saleSku, out bool noSkuFound)
    {
        (saleSku, noSkuFound) = (null, false);
        if (originalSku == null || !_priceBySku.TryGetValue(originalSku, out var price) || FindAvailable(originalSku) is not { } original)
            return false;

        var target = ToCents(price * (1 - (decimal)multiplier));
        var candidates = Ladder
            .Where(product => product.Price >= target && product.Price < price)
            .Where(product => SkuProductType.IsNonConsumable(product.Sku) == SkuProductType.IsNonConsumable(originalSku))
            .Select(product => (product.Sku, Model: FindAvailable(product.Sku)))
            .ToList();

        // The player's own currency decides whether it is cheaper.
        saleSku = candidates.Find(candidate => candidate.Model?.localizedPrice < original.localizedPrice).Sku;
        noSkuFound = saleSku == null && candidates.TrueForAll(candidate => candidate.Model != null);
        return saleSku != null;
    }

    private static decimal ToCents(decimal price) => Math.Round(price, 2, MidpointRounding.ToEven);

    private InAppModel? FindAvailable(string sku) => iapService.GetInAppModel(sku) is { availableToPurchase: true } model ? model : null;
}
