using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads.BidFloor;

/// <summary>What the player has watched and paid. Times are the server's, in Unix milliseconds; amounts are US dollars.</summary>
public sealed class BidFloorData
{
    public float LtvGross;

    /// <summary>The first purchase.</summary>
    public float FtdAmount;
    public long FtdTime = -1;
    public long LastPurchaseTime = -1;
    public Dictionary<AdUnitType, int> AdCountLifeTime = [];
    public Dictionary<AdUnitType, int> AdCountDaily = [];
    public Dictionary<AdUnitType, long> LastAdWatchTime = [];

    /// <summary>What a thousand of each of the latest loaded adverts would earn, oldest first.</summary>
    public Dictionary<AdUnitType, Queue<float>> EcpmHistory = [];
    public long LastDailyAdCountSyncTime = -1;
}

/// <summary>Keeps that history, and beside it what lasts for one run of the game.</summary>
public sealed class BidFloorDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<BidFloorData>(dirtyObserver, fileSystem, logger, clientDomain)
{
    public const int EcpmHistorySize = 15;

    private static readonly AdUnitType[] Types = [AdUnitType.Interstitial, AdUnitType.Rewarded];

    public Dictionary<AdUnitType, int> AdCountSession { get; } = [];

    /// <summary>What the last answered request of each type has told.</summary>
    public Dictionary<AdUnitType, Dictionary<string, object?>?> TrainEnrichment { get; } = [];

    public void Initialize()
    {
        foreach (var type in Types)
        {
            Data.AdCountLifeTime.TryAdd(type, 0);
            Data.AdCountDaily.TryAdd(type, 0);
            Data.LastAdWatchTime.TryAdd(type, 0);
            Data.EcpmHistory.TryAdd(type, []);
            (AdCountSession[type], TrainEnrichment[type]) = (0, null);
        }

        Save();
    }

    /// <summary>Days begin at midnight UTC.</summary>
    public void TryResetDailyAdCounters(long timeMs)
    {
        if (Data.LastDailyAdCountSyncTime != -1)
        {
            if (Data.LastDailyAdCountSyncTime / TimeSpan.MillisecondsPerDay == timeMs / TimeSpan.MillisecondsPerDay)
                return;
            foreach (var type in Types)
                Data.AdCountDaily[type] = 0;
        }

        Data.LastDailyAdCountSyncTime = timeMs;
        Save();
    }

    public void RegisterEcpmValue(AdUnitType type, float value)
    {
        Data.EcpmHistory.TryAdd(type, []);
        var history = Data.EcpmHistory[type];
        history.Enqueue(value);
        while (history.Count > EcpmHistorySize)
            history.Dequeue();
        Save();
    }

    public void RegisterWatchedAd(AdUnitType type, long timeMs)
    {
        foreach (var counts in (Dictionary<AdUnitType, int>[])[Data.AdCountLifeTime, Data.AdCountDaily, AdCountSession])
            counts[type] = counts.GetValueOrDefault(type) + 1;
        Data.LastAdWatchTime[type] = timeMs;
        Save();
    }

    public void RegisterPurchase(float dollars, long timeMs)
    {
        if (Data.FtdTime <= 0)
            (Data.FtdAmount, Data.FtdTime) = (dollars, timeMs);
        Data.LastPurchaseTime = timeMs;
        Data.LtvGross += dollars;
        Save();
    }

    public void UpdateTrainEnrichment(AdUnitType type, Dictionary<string, object?>? enrichment) => TrainEnrichment[type] = enrichment;
}
