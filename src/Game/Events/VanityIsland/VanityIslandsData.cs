using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.VanityIsland;

public sealed class VanityIslandsDataModel : DataModel
{
    /// <summary>By the id of the season.</summary>
    public Dictionary<string, VanityIslandDataModel> Islands = [];

    [RemoteDataIgnore] public bool HasVanityFtueBeenShown;
}

public sealed class VanityIslandDataModel
{
    /// <summary>When this may be forgotten, in milliseconds since 1970.</summary>
    public long ExpirationTime;

    public long Tokens;

    /// <summary>In the order in which they were built.</summary>
    public List<string> CompletedItems = [];
}

/// <summary>What the player has in one season.</summary>
public interface IVanityIslandData
{
    long Tokens { get; }

    int ItemsBuilt { get; }

    void SetTokens(long amount);

    bool IsIslandItemCompleted(string itemId);

    void CompleteIslandItem(string itemId);
}

public interface IVanityIslandDataProvider
{
    bool HasVanityFtueBeenShown { get; }

    /// <param name="expirationTime">For a new season only: a known one keeps its own.</param>
    /// <returns>Whether the season is new to the player.</returns>
    bool GetOrCreate(string eventId, long expirationTime, out IVanityIslandData data);

    void ClearAll();

    void MarkVanityFtueAsShown();
}

/// <summary>What the player has built on the island of each season.</summary>
public sealed class VanityIslandsData : BaseData<VanityIslandsDataModel, VanityIslandsData>, IVanityIslandDataProvider, IExpiredData
{
    public bool HasVanityFtueBeenShown => model.HasVanityFtueBeenShown;

    public bool GetOrCreate(string eventId, long expirationTime, out IVanityIslandData data)
    {
        var isNew = model.Islands.TryAdd(eventId, new() { ExpirationTime = expirationTime });
        if (isNew)
            SaveData();
        data = new VanityIslandDataWrapper(this, eventId, expirationTime);
        return isNew;
    }

    public void ClearAll()
    {
        model.Islands.Clear();
        SaveData();
    }

    public void MarkVanityFtueAsShown()
    {
        model.HasVanityFtueBeenShown = true;
        SaveData();
    }

    public void ClearExpiredData(long currentTime)
    {
        var expired = model.Islands.Where(island => island.Value.ExpirationTime <= currentTime).Select(island => island.Key).ToList();
        expired.ForEach(id => model.Islands.Remove(id));
        if (expired.Count > 0)
            SaveData();
    }
}

/// <summary>Finds the season's record anew each time, since a restored state replaces them all.</summary>
public sealed class VanityIslandDataWrapper(VanityIslandsData islands, string eventId, long expirationTime) : IVanityIslandData
{
    public long Tokens => Record.Tokens;

    public int ItemsBuilt => Record.CompletedItems.Count;

    private VanityIslandDataModel Record
    {
        get
        {
            if (!islands.model.Islands.TryGetValue(eventId, out var record))
                islands.model.Islands[eventId] = record = new() { ExpirationTime = expirationTime };
            return record;
        }
    }

    public void SetTokens(long amount)
    {
        Record.Tokens = amount;
        VanityIslandsData.SaveData();
    }

    public bool IsIslandItemCompleted(string itemId) => Record.CompletedItems.Contains(itemId);

    public void CompleteIslandItem(string itemId)
    {
        Record.CompletedItems.Add(itemId);
        VanityIslandsData.SaveData();
    }

    public void ResetAllCompletedItems()
    {
        Record.CompletedItems.Clear();
        VanityIslandsData.SaveData();
    }
}
