using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData.Currencies.Refill;

/// <summary>Members bear the names under which they are stored.</summary>
public sealed class CurrenciesRefillData
{
    public Dictionary<string, CurrencyRefillData> RefillData = [];
}

public sealed class CurrencyRefillData
{
    /// <summary>By the server's clock; none while nothing refills.</summary>
    public DateTime? NextRefillTime;

    /// <summary>When this entry ends, in milliseconds of the server's clock; 0 until somebody says.</summary>
    public long Ttl;
}

public interface ICurrenciesRefillDataModel
{
    /// <summary>Makes an entry for the currency. One that knows its end keeps it, unless it is to be overridden.</summary>
    void TryInitializeDataForCurrency(string currencyName, long ttl, bool overrideTtl);

    DateTime? LoadNextRefillTimeUtc(string currencyName);

    void SaveNextRefillTimeUtc(string currencyName, DateTime? nextRefillTimeUtc);
}

/// <summary>Keeps when each currency refills next, so that the wait goes on while the game is closed.</summary>
public sealed class CurrenciesRefillDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<CurrenciesRefillData>(dirtyObserver, fileSystem, logger, clientDomain), ICurrenciesRefillDataModel, IExpiredData
{
    private readonly ILogger _logger = logger;

    public void TryInitializeDataForCurrency(string currencyName, long ttl, bool overrideTtl)
    {
        var entry = FindOrAdd(currencyName);
        if (overrideTtl || entry.Ttl == 0)
            entry.Ttl = ttl;
        Save();
    }

    public DateTime? LoadNextRefillTimeUtc(string currencyName)
    {
        if (Data.RefillData.TryGetValue(currencyName, out var entry))
            return entry.NextRefillTime;
        _logger.Error($"Tried to load next refill time for currency '{currencyName}', but it does not exist.");
        return null;
    }

    public void SaveNextRefillTimeUtc(string currencyName, DateTime? nextRefillTimeUtc)
    {
        FindOrAdd(currencyName).NextRefillTime = nextRefillTimeUtc;
        Save();
    }

    public void ClearExpiredData(long currentTime)
    {
        foreach (var name in Data.RefillData.Where(entry => entry.Value.Ttl < currentTime).Select(entry => entry.Key).ToList())
            Data.RefillData.Remove(name);
        Save();
    }

    private CurrencyRefillData FindOrAdd(string currencyName)
    {
        if (!Data.RefillData.TryGetValue(currencyName, out var entry))
            Data.RefillData.Add(currencyName, entry = new());
        return entry;
    }
}
