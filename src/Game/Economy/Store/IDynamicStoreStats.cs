namespace Oravine.Game.Economy.Store;

/// <summary>What reports tell of the store's version, and of its funnel and sale while the backend lays it out.</summary>
public interface IDynamicStoreStats
{
    IReadOnlyDictionary<string, object?> GetDynamicStoreStats(int bundleAmountsToReport, InAppModel? purchasedInAppModel);
}
