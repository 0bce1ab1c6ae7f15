namespace Oravine.Game.Events.LiveOps.Sales;

/// <summary>Knows the products by their prices, so that a sale can offer a cheaper one.</summary>
public interface ISkuPriceMatcher
{
    void SetProducts(IEnumerable<(string Sku, float Price)> products);
}

public sealed class SkuPriceMatcher : ISkuPriceMatcher
{
    /// <summary>The cheapest first, in US dollars.</summary>
    public IReadOnlyList<(string Sku, decimal Price)> Ladder { get; private set; } = [];

    public void SetProducts(IEnumerable<(string Sku, float Price)> products) => Ladder =
    [
        .. from product in products
           where !string.IsNullOrEmpty(product.Sku)
           let price = Math.Round((decimal)product.Price, 2)
           orderby price
           select (product.Sku, price),
    ];
}

[RootInstaller]
public sealed class SkuPriceMatcherInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SkuPriceMatcher>().AsInterfaces();
}
