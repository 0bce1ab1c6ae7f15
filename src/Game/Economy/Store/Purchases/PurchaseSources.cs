using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Platform;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>The features that remember what they sell under a product's id. On equal times the earlier one here wins.</summary>
public enum PurchaseContextKind { Promotion, DynamicStore, QiroPass, MiniGame }

/// <summary>Saves what a purchase holds before it begins, so that one which is delivered after a restart can be granted.</summary>
public interface IPurchaseContextService
{
    PurchaseContextKind ContextKind { get; }

    /// <param name="inAppEnrichment">What reports should know of the purchase.</param>
    bool IsQueuedForRestore(string sku, out Dictionary<string, object?>? inAppEnrichment);

    /// <summary>When it began, in milliseconds of the server's clock; 0 without a context.</summary>
    long GetPurchaseTime(string sku);

    /// <summary>What the player is thanked with, where the product itself doesn't say it.</summary>
    IReadOnlyList<GiftData>? GoodsOf(string sku) => null;

    /// <summary>Grants the goods.</summary>
    void RestorePurchase(string sku);

    /// <summary>
    /// The backend has the goods. Until then the context has to stay: the player may have gone on with another machine's state, and is given them anew.
    /// </summary>
    void Forget(string sku)
    {
    }
}

/// <summary>Sells products of its own under fixed ids.</summary>
public interface IProductSource
{
    /// <summary>Products without an id are passed over.</summary>
    IEnumerable<InAppModel> Products { get; }

    /// <summary>Whether the player is thanked for a purchase that arrives unasked.</summary>
    bool ThanksForRestored => true;

    /// <summary>Grants one of them that nobody waits for.</summary>
    void Restore(InAppModel product, PlatformPurchase purchase);
}

/// <summary>The products of the store's own catalogue.</summary>
public sealed class CatalogueProducts : IProductSource
{
    public IEnumerable<InAppModel> Products => StoreData.NewInAppModels.Values;

    public void Restore(InAppModel product, PlatformPurchase purchase) => StoreData.ApplyPurchase(product, useQueue: false, purchase.PromisedCoins);
}

/// <summary>A purchase that nobody waited for was granted: its product.</summary>
public sealed class RestoredInAppPurchaseSignal : Signal<string>;
