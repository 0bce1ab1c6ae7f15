using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Configuration;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>Everything that can be bought with money, by the products' ids at the store. All who show a product share its model.</summary>
public interface IIapService
{
    IEnumerable<InAppModel> InAppModels { get; }

    InAppModel? GetInAppModel(string id);

    /// <summary>What the product costs in US dollars, whatever the player pays with.</summary>
    double GetDollarEquivalent(string id);

    /// <summary>Adds a product that only the backend knows. It can't be bought until the store has offered it.</summary>
    void RegisterRemoteProduct(string sku, float usdPrice);
}

public sealed class IapService(InAppConfigDataService configuration) : IIapService
{
    private readonly Dictionary<string, InAppModel> _remoteProducts = [];

    public IEnumerable<InAppModel> InAppModels => StoreData.NewInAppModels.UnionBy(_remoteProducts, pair => pair.Key).Select(pair => pair.Value);

    public InAppModel? GetInAppModel(string id) => StoreData.NewInAppModels.GetValueOrDefault(id) ?? _remoteProducts.GetValueOrDefault(id);

    public double GetDollarEquivalent(string id) => configuration.GetDollarEquivalent(id);

    public void RegisterRemoteProduct(string sku, float usdPrice)
    {
        _remoteProducts[sku] = new() { id = sku, price = $"${usdPrice}", availableToPurchase = false };
        configuration.RegisterRemoteProduct(sku, usdPrice);
    }
}
