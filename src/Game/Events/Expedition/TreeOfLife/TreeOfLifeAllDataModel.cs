using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

public sealed class TreeOfLifeAllData
{
    /// <summary>By the id of the event.</summary>
    public Dictionary<string, TreeOfLifeEventData> Events { get; set; } = [];

    /// <summary>The first tree was explained on this device.</summary>
    public bool FtueShown { get; set; }
}

public sealed class TreeOfLifeEventData
{
    /// <summary>0 is the seed.</summary>
    public int CurrentStage { get; set; }

    /// <summary>What the tree holds for the player to collect.</summary>
    public int AccumulatedCurrency { get; set; }

    /// <summary>The watering cans that the present stage has had.</summary>
    public int ProgressPoints { get; set; }

    /// <summary>When the tree brings something next, by the server's clock; 0 when it doesn't.</summary>
    public long NextTickServerMs { get; set; }

    /// <summary>When the record may be forgotten.</summary>
    public long Ttl { get; set; }
}

/// <summary>Keeps all trees of the player, until some days after each event.</summary>
public sealed class TreeOfLifeAllDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<TreeOfLifeAllData>(dirtyObserver, fileSystem, logger, clientDomain), IExpiredData
{
    private readonly Dictionary<string, long> _ttls = [];

    public bool IsFtueShown => Data.FtueShown;

    public void Initialize(string id, long ttl)
    {
        _ttls[id] = ttl;
        if (Data.Events.TryGetValue(id, out var tree) && tree.Ttl == ttl)
            return;
        Find(id).Ttl = ttl;
        Save();
    }

    public int GetCurrentStage(string id) => Find(id).CurrentStage;

    public void SetCurrentStage(string id, int stage)
    {
        Find(id).CurrentStage = stage;
        Save();
    }

    public int GetAccumulatedCurrency(string id) => Find(id).AccumulatedCurrency;

    public void SetAccumulatedCurrency(string id, int amount)
    {
        Find(id).AccumulatedCurrency = amount;
        Save();
    }

    public int GetProgressPoints(string id) => Find(id).ProgressPoints;

    public void SetProgressPoints(string id, int points)
    {
        Find(id).ProgressPoints = points;
        Save();
    }

    public long GetNextTickServerMs(string id) => Find(id).NextTickServerMs;

    public void SetNextTickServerMs(string id, long serverMs)
    {
        Find(id).NextTickServerMs = serverMs;
        Save();
    }

    public void MarkFtueShown()
    {
        if (Data.FtueShown)
            return;
        Data.FtueShown = true;
        Save();
    }

    public void ClearExpiredData(long currentTime)
    {
        var expired = Data.Events.Where(tree => tree.Value.Ttl < currentTime).Select(tree => tree.Key).ToList();
        foreach (var id in expired)
            Data.Events.Remove(id);
        if (expired.Count > 0)
            Save();
    }

    // Looked up at every use: what the backend sends replaces the records, and may lack that of a running event.
    private TreeOfLifeEventData Find(string id)
    {
        if (!Data.Events.TryGetValue(id, out var tree))
            Data.Events[id] = tree = new() { Ttl = _ttls.GetValueOrDefault(id) };
        return tree;
    }
}

/// <summary>The tree of one event.</summary>
public sealed class TreeOfLifeDataModel(TreeOfLifeAllDataModel allDataModel)
{
    private string _eventId = "";

    public int CurrentStage => allDataModel.GetCurrentStage(_eventId);

    public int AccumulatedCurrency => allDataModel.GetAccumulatedCurrency(_eventId);

    public int ProgressPoints => allDataModel.GetProgressPoints(_eventId);

    public long NextTickServerMs => allDataModel.GetNextTickServerMs(_eventId);

    public void Initialize(string eventId, long ttl)
    {
        _eventId = eventId;
        allDataModel.Initialize(eventId, ttl);
    }

    public void SetCurrentStage(int stage) => allDataModel.SetCurrentStage(_eventId, stage);

    public void SetAccumulatedCurrency(int amount) => allDataModel.SetAccumulatedCurrency(_eventId, amount);

    public void SetProgressPoints(int points) => allDataModel.SetProgressPoints(_eventId, points);

    public void SetNextTickServerMs(long serverMs) => allDataModel.SetNextTickServerMs(_eventId, serverMs);
}
