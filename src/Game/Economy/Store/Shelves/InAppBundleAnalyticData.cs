namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>Where a product's card stands, for the reports of its purchase.</summary>
public sealed record InAppBundleAnalyticData(OpenStoreReason OpenStoreReason, string Source, int Index);
