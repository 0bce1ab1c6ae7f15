using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.PlayerData.Currencies;

/// <summary>Keeps the balances of the events' currencies. They can be read and spent until expired ones are cleared away.</summary>
public sealed class DynamicCurrencyBalanceData(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<DynamicCurrencyDataModel>(dirtyObserver, fileSystem, logger, clientDomain), IExpiredData
{
    /// <summary>For currencies that never end.</summary>
    public const long LongestTtl = 2085487634000;

    private const string LogTag = "DynamicCurrency";

    private readonly ILogger _logger = logger;

    private Dictionary<string, DynamicCurrencyModel> Currencies => Data.DynamicCurrencies ??= [];

    /// <summary>0 for a currency that does not exist.</summary>
    public int GetCurrency(string currencyName) => Find(currencyName)?.amount ?? 0;

    public bool IsCurrencyRegistered(string currencyName) => Find(currencyName) != null;

    public void SetCurrency(string currencyName, int value)
    {
        FindOrAdd(currencyName).amount = value;
        Save();
    }

    public void SetTtl(string currencyName, long ttl)
    {
        if (Find(currencyName) is not { } currency)
            return;
        currency.Ttl = Math.Min(ttl, LongestTtl);
        Save();
    }

    public void AddCurrency(string currencyName, int value)
    {
        FindOrAdd(currencyName).amount += value;
        SignalBus.Get<DynamicCurrencyAddedSignal>().Invoke(new(currencyName, value));
        Save();
    }

    public void UseCurrency(string currencyName, int value)
    {
        if (Find(currencyName) is not { } currency)
            return;
        currency.amount -= value;
        Save();
    }

    public void ResetCurrenciesByPrefix(string prefix)
    {
        var filled = Currencies.Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal) && entry.Value.amount != 0).ToList();
        if (filled.Count == 0)
            return;
        filled.ForEach(entry => entry.Value.amount = 0);
        Save();
    }

    public void ClearExpiredData(long currentTime)
    {
        var expired = Currencies.Where(entry => entry.Value.Ttl <= currentTime).Select(entry => entry.Key).ToList();
        if (expired.Count == 0)
            return;

        foreach (var name in expired)
        {
            Currencies.Remove(name);
            _logger.Info($"Dynamic currency with name {name} is removed due to TTL.", LogTag);
        }

        Save();
    }

    private DynamicCurrencyModel? Find(string currencyName) =>
        string.IsNullOrEmpty(currencyName) ? null : Currencies.GetValueOrDefault(currencyName);

    // A currency that is added without an end date lasts a month.
    private DynamicCurrencyModel FindOrAdd(string currencyName)
    {
        if (!Currencies.TryGetValue(currencyName, out var currency))
            Currencies.Add(currencyName, currency = new() { Ttl = ServerClock.Current.UtcNow.AddMonths(1).ToUnixTimeMilliseconds() });
        return currency;
    }
}
