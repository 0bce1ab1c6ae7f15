using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Store.Platform;

/// <summary>The store of the player's machine. It knows the prices and takes the money, and the game never sees either hand.</summary>
public interface IPlatformStore
{
    /// <summary>
    /// Tells what the game sells. The store answers with what it knows of these products, then delivers again what was
    /// paid for and never confirmed.
    /// </summary>
    void Initialize(IReadOnlyCollection<InAppModel> products, IPlatformStoreListener listener);

    /// <summary>Asks the player for the money.</summary>
    /// <param name="promisedCoins">Comes back with the purchase, however much later that is.</param>
    void InitiatePurchase(PlatformProduct product, int? promisedCoins);

    /// <summary>The player has the goods: the store may forget the purchase.</summary>
    void ConfirmPendingPurchase(string transactionId);
}

public interface IPlatformStoreListener
{
    void OnInitialized(IReadOnlyList<PlatformProduct> products);

    /// <summary>Nothing can be bought in this run.</summary>
    void OnInitializeFailed(string error);

    /// <summary>Something was paid for. It is delivered anew, at the latest at the next start, until it is confirmed.</summary>
    void ProcessPurchase(PlatformPurchase purchase);

    void OnPurchaseFailed(string productId, PurchaseFailReason reason);
}

/// <summary>What the store of the machine knows of a product.</summary>
/// <param name="Price">As the player reads it.</param>
public sealed record PlatformProduct(string Id, string Name, string Price, decimal LocalizedPrice, string IsoCurrencyCode, bool IsAvailable = true);

/// <param name="Receipt">The proof for the backend.</param>
/// <param name="PromisedCoins">What the player read on the product when they chose it.</param>
public sealed record PlatformPurchase(PlatformProduct Product, string TransactionId, string Receipt, int? PromisedCoins = null);
