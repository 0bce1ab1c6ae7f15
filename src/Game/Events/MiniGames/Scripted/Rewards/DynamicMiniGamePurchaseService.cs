using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Events.MiniGames.Scripted.Rewards;

/// <summary>What a script sells for money.</summary>
public sealed class DynamicMiniGamePurchaseOffer
{
    /// <summary>The product's id at the store.</summary>
    public string Sku { get; set; } = "";

    public string EventId { get; set; } = "";

    /// <summary>In milliseconds of the server's clock.</summary>
    public long? EventEnd { get; set; }

    public string GameType { get; set; } = "";

    /// <summary>Where it was offered.</summary>
    public string? ImpressionSource { get; set; }

    /// <summary>The event's own currency, for reports.</summary>
    public string? CurrencyName { get; set; }

    public Dictionary<string, object?> Analytics { get; set; } = [];

    public GenericRewardsData? Rewards { get; set; }
}

/// <summary>
/// Sells the goods of scripted games. What a purchase holds is saved before the store is asked, so that one which is cut
/// short is delivered later, and once.
/// </summary>
public sealed class DynamicMiniGamePurchaseService(
    IIapService iap, IGenericRewardsDataFlowHandler rewards, IClaimableClientRewardsService claims, ITimeProvider time, ILogger logger,
    IDynamicCurrencyService currency) : IPurchaseContextService
{
    private const string StorageKey = "DynamicMiniGamePurchases";

    private static readonly TimeSpan ClaimMemory = TimeSpan.FromDays(14);

    private bool _purchasing;

    private sealed class PurchaseContext
    {
        public DynamicMiniGamePurchaseOffer Offer { get; set; } = new();

        public string RewardId { get; set; } = "";

        public long PurchaseTime { get; set; }

        [JsonIgnore]
        public bool Claimed { get; set; }
    }

    public PurchaseContextKind ContextKind => PurchaseContextKind.MiniGame;

    private Dictionary<string, PurchaseContext> Pending => field ??= Load();

    public static bool CanPurchase(InAppModel? product) => product is { availableToPurchase: true } && !string.IsNullOrWhiteSpace(product.price);

    public JObject ProductInfo(string? sku)
    {
        var product = sku == null ? null : iap.GetInAppModel(sku);
        var isAvailable = CanPurchase(product);
        return new() { ["sku"] = sku, ["price"] = isAvailable ? product!.price : null, ["available"] = isAvailable };
    }

    /// <returns>"success", "failed", "busy" or "unavailable".</returns>
    public async Task<string> Purchase(DynamicMiniGamePurchaseOffer offer)
    {
        if (_purchasing)
            return "busy";
        if (!CanPurchase(iap.GetInAppModel(offer.Sku)))
            return "unavailable";
        var context = new PurchaseContext
        {
            Offer = JObject.FromObject(offer).ToObject<DynamicMiniGamePurchaseOffer>()!, RewardId = $"mini_game_iap:{Guid.NewGuid():N}",
            PurchaseTime = time.ServerTimeInMilliseconds,
        };
        _purchasing = true;
        try
        {
            Pending[offer.Sku] = context;
            Save();
            var answer = new TaskCompletionSource<string>();
            iap.BuyProduct(new(offer.Sku)
            {
                Goods = RewardsUtil.GetAggregatedGiftsFromGenericRewards(context.Offer.Rewards ?? new([])),
                AdditionalAnalyticParams = GetPurchaseAnalytics(context.Offer),
                onPurchaseSuccessAction = () => Deliver(context),
                onPurchaseFailAction = () => answer.TrySetResult("failed"),
                onPurchaseCompletedScreenClosedAction = () => answer.TrySetResult(context.Claimed ? "success" : "failed"),
            });
            return await answer.Task;
        }
        finally
        {
            _purchasing = false;
        }
    }

    public bool IsQueuedForRestore(string sku, out Dictionary<string, object?>? analytics)
    {
        analytics = Pending.TryGetValue(sku, out var context) && !IsWorthless(context.Offer) ? GetPurchaseAnalytics(context.Offer) : null;
        return analytics != null;
    }

    public long GetPurchaseTime(string sku) => Pending.GetValueOrDefault(sku)?.PurchaseTime ?? 0;

    public void RestorePurchase(string sku)
    {
        if (Pending.TryGetValue(sku, out var context))
            Deliver(context);
    }

    public void Forget(string sku)
    {
        if (Pending.Remove(sku))
            Save();
    }

    // The event's currency ends with it. A payment that arrives later stays with the store, and buys the next one's.
    private bool IsWorthless(DynamicMiniGamePurchaseOffer offer) =>
        offer.EventEnd <= time.ServerTimeInMilliseconds && offer.Rewards?.Rewards.TrueForAll(reward => reward.Name == offer.CurrencyName) == true;

    private void Deliver(PurchaseContext context)
    {
        var offer = context.Offer;
        if (!context.Claimed && !claims.IsRewardAlreadyClaimed(context.RewardId))
        {
            var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.IAP);
            foreach (var (key, value) in offer.Analytics)
                payload.AddExtraInfoStreaming(key, value);
            if (!string.IsNullOrEmpty(offer.CurrencyName))
            {
                payload.AddExtraInfoStreaming("mini_game_inventory", currency.GetCurrencyAmount(offer.CurrencyName));
                payload.AddExtraInfoStreaming("mini_game_inventory_type", offer.CurrencyName);
            }

            payload.AddExtraInfoStreaming("sub_type", FieldOrGameType(offer, "sub_type"));
            payload.AddExtraInfoStreaming("impression_source", offer.ImpressionSource);
            payload.AddExtraInfoStreaming("event_id", offer.EventId);
            payload.AddExtraInfoStreaming("source", FieldOrGameType(offer, "source"));
            payload.AddExtraInfoStreaming("product_id", offer.Sku);
            payload.AddExtraInfoStreaming("SKU", offer.Sku);
            rewards.ProcessClaimImmediateRewards(offer.Rewards?.Rewards ?? [], payload);
            claims.AddClaimedReward(context.RewardId, time.ServerTimeInMilliseconds + (long)ClaimMemory.TotalMilliseconds, offer.EventId);
        }

        context.Claimed = true;
    }

    private static Dictionary<string, object?> GetPurchaseAnalytics(DynamicMiniGamePurchaseOffer offer) => new(offer.Analytics)
    {
        ["event_id"] = offer.EventId,
        ["type"] = MiniGameConst.MiniGame,
        ["sub_type"] = FieldOrGameType(offer, "sub_type"),
        ["product_name"] = offer.Sku,
        ["impression_source"] = offer.ImpressionSource,
        ["source"] = FieldOrGameType(offer, "source"),
    };

    private static object? FieldOrGameType(DynamicMiniGamePurchaseOffer offer, string field) => offer.Analytics.GetValueOrDefault(field) ?? offer.GameType;

    private Dictionary<string, PurchaseContext> Load()
    {
        try
        {
            return JsonConvert.DeserializeObject<Dictionary<string, PurchaseContext>>(Preferences.Current.GetText(StorageKey)) ?? [];
        }
        catch (JsonException e)
        {
            logger.Error($"Unable to read pending mini-game purchases: {e.Message}", MiniGameUtils.LogTag);
            return [];
        }
    }

    private void Save()
    {
        Preferences.Current.Set(StorageKey, JsonConvert.SerializeObject(Pending));
        Preferences.Current.Flush();
    }
}
