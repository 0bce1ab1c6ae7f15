namespace Oravine.Game.Economy.Store;

/// <summary>What a product's id says of its kind.</summary>
public static class SkuProductType
{
    public static bool IsNonConsumable(string? sku) => sku != null && sku.Contains("noads");
}
