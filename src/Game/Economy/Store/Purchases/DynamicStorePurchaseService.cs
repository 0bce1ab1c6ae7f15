using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>A purchase in the dynamic store, from its start until its goods are the player's.</summary>
/// <param name="IapEnrichment">What analytics should know of it.</param>
/// <param name="Rewards">As the card showed them, for analytics.</param>
/// <param name="PurchaseTime">Milliseconds of the server's clock.</param>
/// <param name="PromisedCoins">What the card said; a sale may end before the goods arrive.</param>
public sealed record DynamicStorePurchaseContext(
    string PackID, string Sku, bool IsSpecialOffer, Dictionary<string, object?> IapEnrichment, [property: JsonProperty("gifts")] List<GiftData> Rewards,
    long PurchaseTime, int? PromisedCoins = null);

/// <summary>Sells the packs of the dynamic store.</summary>
public sealed class DynamicStorePurchaseService(
    IIapService products,
    DynamicInAppModelConverterService converter,
    INewStoreService store,
    IDynamicStoreStats stats,
    IStoreRevampService revamp,
    IGameStateManager gameState,
    ILogger logger) : IPurchaseContextService
{
    private const string Key = "DynamicStorePurchasesContext";

    public PurchaseContextKind ContextKind => PurchaseContextKind.DynamicStore;

    private Dictionary<string, DynamicStorePurchaseContext> Contexts => field ??= Load();

    public void InitiatePurchase(DynamicStorePurchaseContext purchaseContext)
    {
        var (packId, sku, fields) = (purchaseContext.PackID, purchaseContext.Sku, purchaseContext.IapEnrichment);
        var model = converter.GetInAppModelForPackId(packId);
        var rewards = StoreData.WithCoins(purchaseContext.Rewards, purchaseContext.PromisedCoins);
        fields.Merge(stats.GetDynamicStoreStats(1, model));
        (fields["type"], fields["product_name"], fields["reward_items"]) = (converter.GetStoreOfferTypeForPackId(packId), packId, StoreReports.RewardItems(rewards));
        RewardsUtil.AddAllRewardParams(fields, rewards);
        if (model is not { availableToPurchase: true })
        {
            logger.Error(
                $"User tried to purchase {packId} but the client couldn't find SKU {sku} or it wasn't available {model?.availableToPurchase ?? false}. The user experience is an offer " +
                "that's not purchase-able. If the product isn't available to purchase most likely it will be fixed with a relaunch of the game.", ErrorTags.IAP);
        }

        Contexts[sku] = purchaseContext;
        Save();
        var isQueued = false;
        products.BuyProduct(new(sku)
        {
            PromisedCoins = purchaseContext.PromisedCoins, Goods = rewards, AdditionalAnalyticParams = fields,
            onPurchaseSuccessAction = () => Complete(purchaseContext, isQueued = revamp.IsEnabled && !gameState.IsInLevel, model),
            onPurchaseCompletedScreenClosedAction = () => StorePurchaseClaim.Finish(isQueued, isDynamic: true),
        });
    }

    // A context whose pack has vanished can give nothing, so its purchase stays pending until the pack is back.
    public bool IsQueuedForRestore(string sku, out Dictionary<string, object?>? inAppEnrichment)
    {
        var context = Contexts.GetValueOrDefault(sku);
        inAppEnrichment = converter.GetInAppModelForPackId(context?.PackID) != null ? context!.IapEnrichment : null;
        return inAppEnrichment != null;
    }

    public long GetPurchaseTime(string sku) => Contexts.GetValueOrDefault(sku)?.PurchaseTime ?? 0;

    public void RestorePurchase(string sku) => RestorePurchase(sku, promisedCoins: null);

    /// <param name="promisedCoins">What the card said when this was paid for. A later tap on the same pack may have changed the context.</param>
    public void RestorePurchase(string sku, int? promisedCoins)
    {
        if (Contexts.TryGetValue(sku, out var context))
        {
            Complete(context with { PromisedCoins = promisedCoins ?? context.PromisedCoins }, useQueue: false, converter.GetInAppModelForPackId(context.PackID));
            return;
        }

        logger.Error(
            $"Tried to restore dynamic store purchase for {sku} but it wasn't found in the purchase context map, " +
            "probably was restored already in the same session", ErrorTags.IAP);
    }

    public bool Sells(string sku) => converter.FindPackId(sku) != null;

    /// <summary>What the pack holds that is sold as this product; none for another product.</summary>
    public List<GiftData>? GoodsOf(string sku, int? promisedCoins) =>
        converter.GetInAppModelForPackId(converter.FindPackId(sku))?.giftData is { } gifts ? StoreData.WithCoins(gifts, promisedCoins) : null;

    /// <summary>Two payments for one pack share a context, and the second finds it gone.</summary>
    public void RestoreWithoutContext(string sku, int? promisedCoins)
    {
        if (converter.GetInAppModelForPackId(converter.FindPackId(sku)) is { } pack)
            Complete(new(pack.packId!, sku, pack.isSpecialOffer, [], pack.giftData!, PurchaseTime: 0, promisedCoins), useQueue: false, pack);
    }

    private void Complete(DynamicStorePurchaseContext context, bool useQueue, InAppModel? pack)
    {
        if (pack == null)
            throw new InvalidOperationException($"The pack {context.PackID} was paid for, but is not known");

        StoreData.ApplyDynamicPurchase(context, pack, store.GetStoreVersion(), useQueue);
        StoreData.AddDynamicInAppToBuyHistory(pack);
        if (Contexts.Remove(context.Sku))
            Save();
        SignalBus.Get<FailScreenFunnelOfferPurchaseCompleteSignal>().Invoke();
    }

    private void Save() => Preferences.Current.Set(Key, Json.Write(Contexts));

    private Dictionary<string, DynamicStorePurchaseContext> Load()
    {
        var stored = Preferences.Current.GetText(Key);
        try
        {
            var contexts = string.IsNullOrEmpty(stored) ? null : Json.Read<Dictionary<string, DynamicStorePurchaseContext>>(stored);
            return contexts?.Where(entry => entry.Value is { IapEnrichment: not null }).ToDictionary() ?? [];
        }
        catch (JsonException e)
        {
            logger.Error($"Exception deserializing promotion purchase context: {e}. User might not get rewards for restore purchases, {stored}", ErrorTags.IAP);
            return [];
        }
    }
}
