using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Economy.Promotions.Purchases;

/// <summary>The purchases for money that have begun and were not delivered yet; of each product only the latest.</summary>
internal sealed class StoredPromotionPurchases
{
    public const string PromotionPurchasesContext = "PromotionPurchasesContext";
    public const long DefaultPurchaseTtlMinutes = 14 * 24 * 60;

    private readonly Dictionary<string, PromotionPurchaseContext> _contexts = [];

    public StoredPromotionPurchases(ILogger logger, ITimeProvider time, IConfigDefaultsService configDefaults)
    {
        if (Preferences.Current.GetText(PromotionPurchasesContext) is not { Length: > 0 } stored)
            return;

        try
        {
            _contexts = Json.Read<Dictionary<string, PromotionPurchaseContext>>(stored) ?? [];
        }
        catch (Exception e)
        {
            logger.Error($"Exception deserializing promotion purchase context: {e}. User might not get rewards for restore purchases, {stored}");
            Save();
        }

        if (configDefaults.GetToggle("clean_expired_promotion_purchases", false))
            RemoveExpired(configDefaults.GetClientDefault("promotion_purchase_ttl_minutes", DefaultPurchaseTtlMinutes), time.ServerTimeInMilliseconds, logger);
        SignalBus.Get<PromotionPendingPurchasesFoundSignal>().Invoke(_contexts.Count);
    }

    public PromotionPurchaseContext? Find(string sku) => _contexts.GetValueOrDefault(sku);

    public void Add(string sku, PromotionPurchaseContext context)
    {
        _contexts[sku] = context;
        Save();
    }

    public void Remove(string sku)
    {
        if (_contexts.Remove(sku))
            Save();
    }

    private void RemoveExpired(long ttlMinutes, long now, ILogger logger)
    {
        var expired = _contexts.Where(entry => ttlMinutes >= 1 && entry.Value.PurchaseTime + ttlMinutes * TimeSpan.MillisecondsPerMinute < now).ToList();
        if (expired.Count == 0)
            return;

        expired.ForEach(entry => _contexts.Remove(entry.Key));
        Save();
        logger.Info($"Cleaned up {expired.Count} expired promotion purchase context(s).");
    }

    private void Save()
    {
        Preferences.Current.Set(PromotionPurchasesContext, Json.Write(_contexts));
        Preferences.Current.Flush();
    }
}
