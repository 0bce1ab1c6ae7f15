using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Social.Gifts;

public sealed class GiftsData
{
    /// <summary>By the id of the gifts' source.</summary>
    public Dictionary<string, GiftaUsageData> Gifts = [];
}

/// <summary>How many gifts were sent from one source since its day began.</summary>
public sealed class GiftaUsageData(int dailyAmount, long lastUsedDate, Dictionary<string, string>? metaData)
{
    public int DailyAmount = dailyAmount;

    /// <summary>The last reset, in milliseconds of the server's clock; 0 before the first.</summary>
    public long LastUsedDate = lastUsedDate;

    public Dictionary<string, string>? MetaData = metaData;
}

/// <summary>Counts the gifts that the player sends. A source gets its entry when it is first named.</summary>
public sealed class GiftsDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<GiftsData>(dirtyObserver, fileSystem, logger, clientDomain)
{
    public GiftaUsageData GetOrCreateGiftData(string id, Dictionary<string, string>? metaData = null)
    {
        if (Data.Gifts.TryGetValue(id, out var usage))
            return usage;

        Data.Gifts.Add(id, usage = new(0, 0, metaData ?? []));
        Save();
        return usage;
    }

    public int GetDailyAmount(string id) => GetOrCreateGiftData(id).DailyAmount;

    /// <summary>Returns the new count.</summary>
    public int IncreaseDailyAmount(string id)
    {
        var amount = ++GetOrCreateGiftData(id).DailyAmount;
        Save();
        return amount;
    }

    public void ResetDailyAmount(string id)
    {
        GetOrCreateGiftData(id).DailyAmount = 0;
        Save();
    }

    public long GetLastResetTime(string id) => GetOrCreateGiftData(id).LastUsedDate;

    public void SetLastResetTime(string id, long date)
    {
        GetOrCreateGiftData(id).LastUsedDate = date;
        Save();
    }
}
