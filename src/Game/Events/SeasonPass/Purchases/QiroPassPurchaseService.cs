using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Events.SeasonPass.Balance;

namespace Oravine.Game.Events.SeasonPass.Purchases;

/// <summary>Takes the payment for a pass, and announces how that has ended.</summary>
public interface IQiroPassPurchaseService : IPurchaseContextService
{
    void Purchase(QiroPassOfferData data);

    /// <summary>Whether the pass is being paid for, or waits to be verified.</summary>
    bool IsAwaited(string eventId);

    /// <summary>The pass is over, and its payment on the way. When that arrives, it brings these.</summary>
    void Owe(string eventId, GenericRewardsData rewards);

    /// <summary>The pass is over. A payment that arrives now could bring nothing, so it stays with the store.</summary>
    void ForgetOffers(string eventId);
}

/// <inheritdoc cref="IQiroPassPurchaseService"/>
public sealed class QiroPassPurchaseService(ILogger logger, IIapService products, ITimeProvider time, IQiroPassBalanceDataProvider balance) : IQiroPassPurchaseService
{
    private const string Key = "QiroPassOffers";

    public PurchaseContextKind ContextKind => PurchaseContextKind.QiroPass;

    // Read late: what has expired follows from the player's data.
    private Dictionary<string, QiroPassOfferData> Offers => field ??= Load();

    public void Purchase(QiroPassOfferData data)
    {
        // On sale the pass is another product. Whoever has paid for either is told that it is on its way, and not asked to pay for the other.
        if (FindAwaited(data.Id) is { } awaited)
        {
            products.BuyProduct(new(awaited.Sku) { onPurchaseFailAction = () => Fail(data) });
            return;
        }

        if (products.GetInAppModel(data.Sku) is not { availableToPurchase: true } model)
        {
            logger.Error($"User tried to purchase Qiro Pass V2 with ID {data.Id} but the client couldn't find SKU {data.Sku} or it wasn't available {false}.", QiroPassLiveOpConst.Tag);
            Fail(data);
            return;
        }

        data.IapEnrichment = CreateInAppAnalyticsParams(data, model);

        // All passes are one product. A payment for the last one that is still on its way belongs to that, and the store sells no other meanwhile.
        if (!products.IsAwaited(data.Sku))
        {
            Offers[data.Sku] = data;
            Save();
        }

        products.BuyProduct(new(data.Sku)
        {
            onSuccessSprite = data.Sprite, AdditionalAnalyticParams = data.IapEnrichment,
            Goods = data.AnalyticsData.Rewards is { } rewards ? RewardsUtil.GetOrderedAggregatedGiftsFromGenericRewards(rewards) : [],
            onPurchaseSuccessAction = () => Complete(data),
            onPurchaseFailAction = () => Fail(data),
            onPurchaseCompletedScreenClosedAction = () => SignalBus.Get<QiroPassOfferPurchaseClaimSignal>().Invoke(data.Id, data),
        });
    }

    public bool IsAwaited(string eventId) => FindAwaited(eventId) != null;

    // Who has bought the pass elsewhere meanwhile has paid twice. The other payment stays with the store, and buys the next pass.
    public bool IsQueuedForRestore(string sku, out Dictionary<string, object?>? inAppEnrichment)
    {
        inAppEnrichment = Offers.GetValueOrDefault(sku) is { } offer && !IsPurchased(offer.Id) ? offer.IapEnrichment : null;
        return inAppEnrichment != null;
    }

    public long GetPurchaseTime(string sku) => Offers.GetValueOrDefault(sku)?.PurchaseTime ?? 0;

    public IReadOnlyList<GiftData>? GoodsOf(string sku) =>
        Offers.GetValueOrDefault(sku)?.Owed is { } owed ? RewardsUtil.GetOrderedAggregatedGiftsFromGenericRewards(owed) : null;

    public void RestorePurchase(string sku)
    {
        if (!Offers.TryGetValue(sku, out var offer))
        {
            logger.Error($"Tried to restore purchase for Qiro Pass V2 SKU {sku} but it wasn't found in the Qiro Pass V2 offers.", QiroPassLiveOpConst.Tag);
            return;
        }

        Complete(offer);
        SignalBus.Get<QiroPassRestoreClaimFlowSignal>().Invoke(offer.Id);
    }

    public void Forget(string sku)
    {
        if (Offers.Remove(sku))
            Save();
    }

    public void Owe(string eventId, GenericRewardsData rewards)
    {
        // The end may be shown once more after a kill, when nothing is left to be owed.
        FindAwaited(eventId)!.Owed ??= rewards;
        Save();
    }

    public void ForgetOffers(string eventId)
    {
        var ended = Offers.Values.Where(offer => offer.Id == eventId).ToList();
        ended.ForEach(offer => Offers.Remove(offer.Sku));
        if (ended.Count > 0)
            Save();

        // The player's other machines forget theirs with the record.
        if (!IsPurchased(eventId))
            balance.RemoveEvent(eventId);
    }

    private bool IsPurchased(string eventId) => balance.TryGetPurchased(eventId, out var purchased) && purchased;

    private QiroPassOfferData? FindAwaited(string eventId) => Offers.Values.FirstOrDefault(offer => offer.Id == eventId && products.IsAwaited(offer.Sku));

    // A failed payment may still arrive, so the offer stays.
    private static void Fail(QiroPassOfferData data) => SignalBus.Get<QiroPassOfferPurchaseFailedSignal>().Invoke(data.Id, data);

    private static Dictionary<string, object?> CreateInAppAnalyticsParams(QiroPassOfferData data, InAppModel model)
    {
        var analytics = data.AnalyticsData;
        var totals = RewardsUtil.GetCalculatedRewards(analytics.Rewards == null ? [] : RewardsUtil.GetAggregatedGiftsFromGenericRewards(analytics.Rewards));
        var fields = new Dictionary<string, object?>();
        RewardsUtil.AddAllRewardParams(fields, totals);
        fields["reward_items"] = Json.Write(totals);
        fields["source"] = "Promotion";
        (fields["impression_source"], fields["purchase_source"]) = (analytics.ImpressionSource, analytics.Source);
        (fields["type"], fields["sub_type"], fields["event_id"]) = (analytics.Type, analytics.SubType, data.Id);
        fields["promotion_configuration_id"] = analytics.ConfigName;
        (fields["current_mission_index"], fields["last_mission_ind"]) = (analytics.CurrentMissionIndex, analytics.LastMissionInd);
        if (analytics.OfferIndex is { } index)
            fields["offer_index"] = index;
        if (analytics.ItemsList is { } items)
            fields["items_list"] = items;
        (fields["SKU_1"], fields["key_sku_1"], fields["product_name"]) = (model.id, $"{model.id}_{model.packId}", model.id);
        fields["creative"] = analytics.ThemeId;
        (fields["step"], fields["quantity"], fields["amount"]) = (1, 1, 1);
        foreach (var (name, value) in analytics.SaleParams ?? Enumerable.Empty<KeyValuePair<string, object?>>())
            fields[name] = value;
        return fields;
    }

    private void Complete(QiroPassOfferData data)
    {
        // Here, for the pass itself may have ended meanwhile and hear nothing.
        balance.SetPurchased(data.Id, true);
        if (data.Owed is { } owed)
            SignalBus.Get<ClaimImmediateRewardsSignal>().Invoke(owed.Rewards, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.QiroPassV2));
        SignalBus.Get<QiroPassOfferPurchaseSuccessSignal>().Invoke(data.Id, data);
        SignalBus.Get<QiroPassPurchaseSuccessfulMetricSignal>().Invoke(data.Id);
    }

    private Dictionary<string, QiroPassOfferData> Load()
    {
        if (Preferences.Current.GetText(Key) is not { Length: > 0 } stored)
            return [];

        try
        {
            var offers = Json.Read<Dictionary<string, QiroPassOfferData>>(stored) ?? throw new InvalidDataException("There is nothing in it");
            foreach (var (sku, offer) in offers.ToList())
            {
                if (balance.TryGetTtl(offer.Id, out var ttl) && ttl >= time.ServerTimeInMilliseconds)
                    continue;
                offers.Remove(sku);
                logger.Info($"Cleaned up expired Qiro Pass V2 offer with SKU {sku}.", QiroPassLiveOpConst.Tag);
            }

            return offers;
        }
        catch (Exception e)
        {
            logger.Error($"Exception deserializing Qiro Pass V2 purchase offers: {e}. User might not get rewards for restore purchases, {stored}", QiroPassLiveOpConst.Tag);
            return [];
        }
    }

    private void Save()
    {
        Preferences.Current.Set(Key, Json.Write(Offers));
        Preferences.Current.Flush();
    }
}
