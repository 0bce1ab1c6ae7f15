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
}

public sealed class IapService(InAppConfigDataService configuration) : IIapService
{
    public IEnumerable<InAppModel> InAppModels => StoreData.NewInAppModels.Values;

    public InAppModel? GetInAppModel(string id) => StoreData.NewInAppModels.GetValueOrDefault(id);

    public double GetDollarEquivalent(string id) => configuration.GetDollarEquivalent(id);
}
