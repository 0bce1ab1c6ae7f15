namespace Oravine.Game.Economy.Store;

/// <summary>A purchase in the dynamic store.</summary>
/// <param name="IapEnrichment">What analytics should know of it.</param>
public sealed record DynamicStorePurchaseContext(string PackID, IReadOnlyDictionary<string, object?> IapEnrichment);

/// <summary>Knows the packs of the dynamic store as products.</summary>
public interface IInAppModelConverterService
{
    InAppModel? GetInAppModelForPackId(string packId);
}

public interface INewStoreService
{
    /// <summary>"V2" while the dynamic store is open, else "V1".</summary>
    string GetStoreVersion();
}
