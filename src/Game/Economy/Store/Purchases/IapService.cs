using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Configuration;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>Everything that can be bought with money, by the products' ids at the store. All who show a product share its model.</summary>
public interface IIapService
{
    IEnumerable<InAppModel> InAppModels { get; }

    InAppModel? GetInAppModel(string id);

    /// <summary>Adds a product that a feature sells beside those of the coin store.</summary>
    void RegisterInAppModel(string id, InAppModel model);

    /// <summary>What the product costs in US dollars, whatever the player pays with.</summary>
    double GetDollarEquivalent(string id);
}

public sealed class IapService(InAppConfigDataService configuration) : IIapService
{
    private readonly Dictionary<string, InAppModel> _others = [];

    public IEnumerable<InAppModel> InAppModels => StoreData.NewInAppModels.Values.Concat(_others.Values);

    public InAppModel? GetInAppModel(string id) => _others.GetValueOrDefault(id) ?? StoreData.NewInAppModels.GetValueOrDefault(id);

    public void RegisterInAppModel(string id, InAppModel model) => _others[id] = model;

    public double GetDollarEquivalent(string id) => configuration.GetDollarEquivalent(id);
}
