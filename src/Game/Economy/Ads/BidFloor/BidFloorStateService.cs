/*
 * Converts BidFloorData to the record of its state domain and back. SerializeInternal copies the
 * model into a new record; Deserialize writes a record into the existing model, replacing the
 * single values but merging the dictionaries by advert type through Overlay.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads.BidFloor;

/// <summary>The record of the domain "bidFloor".</summary>
public sealed class BidFloorStateData : State
{
    public float LtvGross;
    public float FtdAmount;
    /// <summary>
    /// A time missing from a fetched record arrives as 0, not as the model's -1. The readers of
    /// purchase times take both as no purchase.
    /// </summary>
    public long FtdTime;
    public long LastPurchaseTime;
    public Dictionary<AdUnitType, int>? AdCountLifeTime;
    public Dictionary<AdUnitType, int>? AdCountDaily;
    public Dictionary<AdUnitType, long>? LastAdWatchTime;
    public Dictionary<AdUnitType, List<float>?>? EcpmHistory;
    public long LastDailyAdCountSyncTime;
}

/// <summary>Carries the history of adverts and purchases. A fetched record leaves alone the types that it does not name.</summary>
public sealed class BidFloorStateService(ILogger logger) : StateServiceBase<BidFloorStateData>(logger, typeof(BidFloorData))
{
    public override string Domain => "bidFloor";

    public override bool IsMigratedFromLegacy => false;

    protected override BidFloorStateData SerializeInternal(IDataModelProvider provider)
    {
        var data = provider.Get<BidFloorData>();
        // The dictionaries and lists are copies, so adverts counted later do not change a record
        // already made.
        return new()
        {
            LtvGross = data.LtvGross,
            FtdAmount = data.FtdAmount,
            FtdTime = data.FtdTime,
            LastPurchaseTime = data.LastPurchaseTime,
            AdCountLifeTime = new(data.AdCountLifeTime),
            AdCountDaily = new(data.AdCountDaily),
            LastAdWatchTime = new(data.LastAdWatchTime),
            EcpmHistory = data.EcpmHistory.ToDictionary(history => history.Key, List<float>? (history) => [.. history.Value]),
            LastDailyAdCountSyncTime = data.LastDailyAdCountSyncTime,
        };
    }

    protected override void Deserialize(BidFloorStateData record, IDataModelProvider provider)
    {
        var data = provider.Get<BidFloorData>();
        (data.LtvGross, data.FtdAmount, data.FtdTime) = (record.LtvGross, record.FtdAmount, record.FtdTime);
        (data.LastPurchaseTime, data.LastDailyAdCountSyncTime) = (record.LastPurchaseTime, record.LastDailyAdCountSyncTime);
        Overlay(data.AdCountLifeTime, record.AdCountLifeTime);
        Overlay(data.AdCountDaily, record.AdCountDaily);
        Overlay(data.LastAdWatchTime, record.LastAdWatchTime);
        // A named type has its whole history replaced, and a null list empties it. The order is
        // kept, so the first value is still the oldest and the first to be dropped.
        foreach (var (type, values) in record.EcpmHistory ?? [])
            data.EcpmHistory[type] = new(values ?? []);
    }

    /// <summary>
    /// With local counts of 5 rewarded and 2 interstitial, a fetched 7 for rewarded gives 7 and 2.
    /// A null dictionary changes nothing.
    /// </summary>
    private static void Overlay<T>(Dictionary<AdUnitType, T> local, Dictionary<AdUnitType, T>? fetched)
    {
        foreach (var (type, value) in fetched ?? [])
            local[type] = value;
    }
}
