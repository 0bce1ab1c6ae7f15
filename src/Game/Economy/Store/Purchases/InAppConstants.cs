namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>The names that purchases go by.</summary>
public static class InAppConstants
{
    public const string PurchaseClientAfterVerifyToggle = "in_app_purchase_client_after_verify";
    public const string SocketVerificationToggle = "use_iap_verification";
    public const string NoAdsOldProductId = "qiro.noads";

    /// <summary>Any product with this in its id takes the adverts away.</summary>
    public const string NoAdsNewProductId = "noads";

    /// <summary>Begins the id of every product whose goods only a feature's configuration knows.</summary>
    public const string DynamicProductPrefix = "qiro.match.";
}

/// <summary>Tells by its id whether a product is used up.</summary>
public static class SkuProductType
{
    public static bool IsNonConsumable(string? sku) => sku?.Contains(InAppConstants.NoAdsNewProductId, StringComparison.Ordinal) == true;

    public static ProductType Of(string? sku) => IsNonConsumable(sku) ? ProductType.NonConsumable : ProductType.Consumable;
}
