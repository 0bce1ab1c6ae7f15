using System.Globalization;
using Oravine.Game.Economy.Store.Configuration;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>Everything that can be bought with money, by the products' ids at the store. All who show a product share its model.</summary>
public interface IIapService
{
    IReadOnlyDictionary<string, InAppModel> InAppModels { get; }

    InAppModel? GetInAppModel(string id);

    void RegisterInAppModel(string id, InAppModel model);

    /// <summary>Adds a product that only the backend knows. It can't be bought until the store has offered it.</summary>
    void RegisterRemoteProduct(string sku, float usdPrice);

    void BuyProduct(PurchaseActions purchaseActions);

    /// <summary>Whether the product is being paid for, or waits to be verified.</summary>
    bool IsAwaited(string id);

    /// <summary>What the product costs in US dollars, whatever the player pays with.</summary>
    double GetDollarEquivalent(string id);
}

public sealed class IapService(InAppConfigDataService configuration, Lazy<InAppController> controller) : IIapService
{
    private readonly Dictionary<string, InAppModel> _models = [];

    public IReadOnlyDictionary<string, InAppModel> InAppModels => _models;

    public InAppModel? GetInAppModel(string id) => _models.GetValueOrDefault(id);

    public void RegisterInAppModel(string id, InAppModel model) => _models[id] = model;

    public void RegisterRemoteProduct(string sku, float usdPrice)
    {
        configuration.RegisterRemoteProduct(sku, usdPrice);

        // A configuration that is applied again must not take away the price that the store has named.
        if (GetInAppModel(sku) is { availableToPurchase: true })
            return;

        _models[sku] = new()
        {
            id = sku, price = $"${usdPrice.ToString(CultureInfo.InvariantCulture)}", localizedPrice = (decimal)usdPrice,
            availableToPurchase = false, productType = SkuProductType.Of(sku),
        };
    }

    public void BuyProduct(PurchaseActions purchaseActions) => controller.Value.BuyProduct(purchaseActions);

    public bool IsAwaited(string id) => controller.Value.IsAwaited(id);

    public double GetDollarEquivalent(string id) => configuration.GetDollarEquivalent(id);
}
