using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.Sales;

public sealed class SalesAllData
{
    /// <summary>By the id of the sale's event.</summary>
    public Dictionary<string, SaleEventData>? Events = [];
}

/// <summary>The times of one sale, in milliseconds of the server's clock.</summary>
public sealed class SaleEventData
{
    /// <summary>0 until the sale has begun for this player.</summary>
    public long ActivatedAt;

    public long EndDate;

    /// <summary>When the entry may be forgotten.</summary>
    public long Ttl;
}

/// <summary>Keeps when each sale began for the player.</summary>
public sealed class SalesAllDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<SalesAllData>(dirtyObserver, fileSystem, logger, clientDomain), IExpiredData
{
    private Dictionary<string, SaleEventData> Events => Data.Events ??= [];

    /// <summary>Adds a sale, or gives a known one its new end.</summary>
    public void Initialize(string id, long endDate, long ttl)
    {
        if (!Events.TryGetValue(id, out var sale))
            Events.Add(id, sale = new());
        else if (sale.EndDate == endDate && sale.Ttl == ttl)
            return;

        (sale.EndDate, sale.Ttl) = (endDate, ttl);
        Save();
    }

    /// <summary>Only the first activation of a known sale counts.</summary>
    public void SetActivatedAt(string id, long activatedAt)
    {
        if (Events.GetValueOrDefault(id) is not { ActivatedAt: 0 } sale)
            return;
        sale.ActivatedAt = activatedAt;
        Save();
    }

    public long GetActivatedAt(string id) => Events.GetValueOrDefault(id)?.ActivatedAt ?? 0;

    public void ClearExpiredData(long currentTime)
    {
        var expired = Events.Where(sale => sale.Value.Ttl < currentTime).Select(sale => sale.Key).ToList();
        expired.ForEach(id => Events.Remove(id));
        if (expired.Count > 0)
            Save();
    }
}
