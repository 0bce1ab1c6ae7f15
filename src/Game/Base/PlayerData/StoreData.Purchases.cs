using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Base.PlayerData;

// What was paid for is given whole or not at all: all that a purchase changes reaches the disk together.
public sealed partial class StoreData
{
    private const int SecondsInHour = 3600;
    private const int RememberedTransactions = 100;

    /// <summary>Gives the player what a product holds.</summary>
    /// <param name="useQueue">Whether the player sees it arrive later.</param>
    /// <param name="promisedCoins">How many coins the player was told to get; none for as many as it holds now.</param>
    public static void ApplyPurchase(string productId, bool useQueue, int? promisedCoins = null)
    {
        if (NewInAppModels.TryGetValue(productId, out var product))
            ApplyPurchase(product, useQueue, promisedCoins);
    }

    /// <summary>The same for a product that need not be in the catalogue.</summary>
    public static void ApplyPurchase(InAppModel product, bool useQueue, int? promisedCoins = null)
    {
        var productId = product.id;
        if (productId == NoAdsId)
        {
            PlayerData.NoAdsPurchased = true;
            ServiceLocator.Get<IAdsManager>()!.HideBanner();
            return;
        }

        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.IAP);
        if (productId == StarterBundleId)
            PlayerData.StarterBundlePurchased = true;
        Grant(GoodsOf(product, promisedCoins), payload, productId, useQueue);
        PlayerData.AddToFreeTicket(product.freeTickets);
        PlayerData.AddToFreeTicketAsSeconds(product.freeTicketAsHours * SecondsInHour);
    }

    /// <summary>Gives the player what a pack of the dynamic store holds.</summary>
    public static void ApplyDynamicPurchase(DynamicStorePurchaseContext purchaseContext, InAppModel product, string storeVersion, bool useQueue)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.IAP);
        payload.AddExtraInfoStreaming("product_name", product.packId);
        payload.AddExtraInfoStreaming("product_id", product.id);
        payload.AddExtraInfoStreaming("source", purchaseContext.IapEnrichment.GetValueOrDefault("source")?.ToString() ?? "Store");
        payload.AddExtraInfoStreaming("impression_source", purchaseContext.IapEnrichment.GetValueOrDefault("impression_source"));
        payload.AddExtraInfoStreaming("store_version", storeVersion);

        var gifts = WithCoins(product.giftData ?? [], purchaseContext.PromisedCoins);
        RewardsUtil.AddAllRewardParams(payload.ExtraInfoStreaming, gifts);
        Grant(gifts, payload, product.id, useQueue);
    }

    /// <summary>Whether the goods of a payment were given already.</summary>
    public static bool IsGranted(string transactionId) => Model.grantedTransactions.Contains(transactionId);

    public static void RememberGranted(string transactionId)
    {
        var granted = Model.grantedTransactions;
        granted.Add(transactionId);
        granted.RemoveRange(0, Math.Max(0, granted.Count - RememberedTransactions));
        SaveData();
    }

    /// <summary>The same gifts, with more coins while a sale runs.</summary>
    public static List<GiftData> CalculateCoinsWithSale(List<GiftData> giftData) => !PlayerActivityTrackRecord.inSale
        ? giftData
        : giftData.ConvertAll(gift => gift.giftType == GiftType.Coin ? new GiftData(gift) { amount = WithSale(gift.amount) } : gift);

    private static int WithSale(int coins)
    {
        // In binary, 1.3 times 1500 is less than 1950.
        var amount = (int)((decimal)SaleMultiplier * coins);
        return ServiceLocator.Get<IGlobalRoundingService>()?.CalculateRoundReward(amount) ?? amount;
    }

    /// <summary>What a product holds, in the order in which the player gets it.</summary>
    public static List<GiftData> GoodsOf(InAppModel product) => AllGoodsOf(product).FindAll(static gift => gift.amount > 0);

    /// <summary>What the player gets for it, with as many coins as were promised. A sale may have begun or ended since then.</summary>
    public static List<GiftData> GoodsOf(InAppModel product, int? promisedCoins) => WithCoins(GoodsOf(product), promisedCoins);

    /// <summary>The same gifts with the promised coins in place of their first ones; without a promise, as a sale has them now.</summary>
    public static List<GiftData> WithCoins(List<GiftData> goods, int? promisedCoins)
    {
        var first = goods.Find(gift => gift.giftType == GiftType.Coin);
        return promisedCoins is { } coins ? goods.ConvertAll(gift => ReferenceEquals(gift, first) ? new GiftData(gift) { amount = coins } : gift) : CalculateCoinsWithSale(goods);
    }

    // The fields are older than the boosters' names.
    private static List<GiftData> AllGoodsOf(InAppModel product) =>
    [
        new(product.coin, 0, GiftType.Coin),
        new(product.shuffle, (int)BoosterType.Claw, GiftType.Booster),
        new(product.hint, (int)BoosterType.Merger, GiftType.Booster),
        new(product.undo, (int)BoosterType.Propeller, GiftType.Booster),
        new(product.magnet, (int)BoosterType.AddSlot, GiftType.Booster),
        new(product.life * SecondsInHour, 0, GiftType.LimitlessLife),
        new(product.limitedSuperUndo, (int)LimitedBoosterType.LimitedMerger, GiftType.LimitedBooster),
        new(product.limitedShuffle, (int)LimitedBoosterType.LimitedClaw, GiftType.LimitedBooster),
        new(product.limitedUndo, (int)LimitedBoosterType.LimitedPropeller, GiftType.LimitedBooster),
        new(product.limitedMagnet, (int)LimitedBoosterType.LimitedAddSlot, GiftType.LimitedBooster),
    ];

    private static void Grant(List<GiftData> goods, InventoryUpdatePayload payload, string? productId, bool useQueue)
    {
        var gifts = QiroApplication.RootContainer.Resolve<IGiftManager>();
        foreach (var gift in goods.Where(gift => gift.amount > 0))
        {
            if (useQueue)
                gifts.QueueGiftData(gift, payload, productId);
            else
                gifts.ClaimGiftData(gift, payload, productId);
        }
    }
}
