using System.Globalization;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Economy.Promotions;

/// <summary>What the game remembers of each promotion.</summary>
public interface IPromotionLiveOpModelDataProvider
{
    /// <summary>Makes sure that the promotion has a record, which lives until <paramref name="ttl"/>.</summary>
    void Load(string promotionID, long ttl);

    /// <summary>Whether its pop-up was ever shown.</summary>
    bool HasTriggered(string promotionId);

    int GetPurchaseCounter(string promotionId, string offerId, int offerIndex);

    void MarkAsShown(string promotionId);

    int GetSeenCompletedMissionsCount(string promotionId);

    void SetSeenCompletedMissionsCount(string promotionId, int completedMissionsCount);

    void IncrementPurchaseCounter(string promotionId, string offerId, int offerIndex);

    void SetPurchaseCounter(string promotionId, int offerIndex, string offerId, int counter);

    void Reset(string promotionId);

    /// <summary>The offer has opened a lane for money. It stays open when the player signs in to an account.</summary>
    void MarkAsPaidLane(string promotionId, string offerId, int offerIndex);
}

public sealed class PromotionLiveOpModelDataProvider(ILogger logger, IConfigDefaultsService configDefaults, ITimeProvider time)
    : IPromotionLiveOpModelDataProvider, IExpiredData, IService
{
    private const long UnknownPromotionLifetime = 7 * TimeSpan.MillisecondsPerDay;

    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<string, long> _loadedTtls = [];
    private bool _useOfferIndexAsIdentifier;

    private static Dictionary<string, PromotionLiveOpModelData> Records => PromotionsLiveOpData.Instance.model.PromotionsData ??= [];

    public Task InitializeAsync()
    {
        _subscriptions.On<OnProfileFetchedSignal>(OnProfileFetched);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void Load(string promotionID, long ttl)
    {
        _loadedTtls[promotionID] = ttl;
        TakeOverOlderEntry(promotionID, ttl);
        RecordOf(promotionID).Ttl = ttl;
    }

    public bool HasTriggered(string promotionId) => RecordOf(promotionId).HasTriggered;

    public void MarkAsShown(string promotionId)
    {
        RecordOf(promotionId).HasTriggered = true;
        Save();
    }

    public int GetSeenCompletedMissionsCount(string promotionId) => RecordOf(promotionId).SeenCompletedMissionsCount;

    public void SetSeenCompletedMissionsCount(string promotionId, int completedMissionsCount)
    {
        if (GetSeenCompletedMissionsCount(promotionId) == completedMissionsCount)
            return;
        RecordOf(promotionId).SeenCompletedMissionsCount = completedMissionsCount;
        Save();
    }

    public int GetPurchaseCounter(string promotionId, string offerId, int offerIndex)
    {
        var (counters, key) = (RecordOf(promotionId).OfferPurchaseCounter, KeyOf(offerId, offerIndex));
        if (key == offerId || !counters.Remove(offerId, out var underId))
            return counters.GetValueOrDefault(key);

        if (underId > 0)
            counters[key] = underId;
        Save();
        return underId;
    }

    public void IncrementPurchaseCounter(string promotionId, string offerId, int offerIndex) =>
        SetPurchaseCounter(promotionId, offerIndex, offerId, GetPurchaseCounter(promotionId, offerId, offerIndex) + 1);

    public void SetPurchaseCounter(string promotionId, int offerIndex, string offerId, int counter)
    {
        var (counters, key) = (RecordOf(promotionId).OfferPurchaseCounter, KeyOf(offerId, offerIndex));
        if (_useOfferIndexAsIdentifier && counter == 0)
            counters.Remove(key);
        else
            counters[key] = counter;
        Save();
    }

    public void MarkAsPaidLane(string promotionId, string offerId, int offerIndex)
    {
        if (RecordOf(promotionId).PaidLanes.Add(KeyOf(offerId, offerIndex)))
            Save();
    }

    public void Reset(string promotionId)
    {
        Records[promotionId] = new() { Ttl = RecordOf(promotionId).Ttl };
        Save();
    }

    public void ClearExpiredData(long currentTime)
    {
        foreach (var (id, _) in Records.Where(record => record.Value.Ttl < currentTime).ToList())
            Records.Remove(id);
        Save();
    }

    private static void Save() => PromotionsLiveOpData.SaveData();

    private string KeyOf(string offerId, int offerIndex) => _useOfferIndexAsIdentifier ? offerIndex.ToString(CultureInfo.InvariantCulture) : offerId;

    // A received state or the expiry may have taken the record away, and a restored purchase must count all the same.
    private PromotionLiveOpModelData RecordOf(string promotionId)
    {
        if (Records.GetValueOrDefault(promotionId) is not { } record)
            Records[promotionId] = record = new() { Ttl = _loadedTtls.GetValueOrDefault(promotionId, time.ServerTimeInMilliseconds + UnknownPromotionLifetime) };
        record.OfferPurchaseCounter ??= [];
        return record;
    }

    private void OnProfileFetched()
    {
        _useOfferIndexAsIdentifier = configDefaults.GetToggle("promotions_use_offer_index_as_identifier", false);
        _subscriptions.Clear();
    }

    // The backend chooses the id, so the entry of that name may be any other data of the player.
    private void TakeOverOlderEntry(string promotionId, long ttl)
    {
        var preferences = Preferences.Current;
        if (!preferences.Has(promotionId))
            return;

        try
        {
            if (Json.Tree(preferences.GetText(promotionId)) is not JObject entry || !entry.ContainsKey(nameof(PromotionLiveOpModelData.OfferPurchaseCounter)))
                return;

            var record = Records[promotionId] = entry.ToObject<PromotionLiveOpModelData>()!;
            record.Ttl = ttl;
            preferences.Delete(promotionId);
            preferences.Flush();
            Save();
        }
        catch (Exception e)
        {
            logger.Error($"[{GetType()}] Error while trying to load promotion  data from player prefs {e}", PromotionUtilities.LogTag);
        }
    }
}
