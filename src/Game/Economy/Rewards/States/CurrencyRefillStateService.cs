/*
 * Stores the refill times of CurrenciesRefillData as plain numbers and restores them. ToRecord and
 * ToModel convert single entries in opposite directions. Loading replaces the whole dictionary, so
 * a currency missing from the record is gone from the model afterwards.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData.Currencies.Refill;

namespace Oravine.Game.Economy.Rewards.States;

/// <summary>The record of the domain "currenciesRefill".</summary>
public sealed class CurrenciesRefillStateData : State
{
    public Dictionary<string, CurrencyRefillStateData>? RefillData = [];
}

/// <param name="NextRefillTime">Milliseconds since 1970; 0 while nothing refills.</param>
public sealed record CurrencyRefillStateData(long NextRefillTime, long Ttl);

/// <summary>Carries when each event currency refills next.</summary>
public sealed class CurrencyRefillStateService(ILogger logger) : StateServiceBase<CurrenciesRefillStateData>(logger, typeof(CurrenciesRefillData))
{
    public override string Domain => "currenciesRefill";

    public override bool IsMigratedFromLegacy => false;

    protected override CurrenciesRefillStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        RefillData = provider.Get<CurrenciesRefillData>().RefillData.ToDictionary(currency => currency.Key, currency => ToRecord(currency.Value)),
    };

    /// <summary>
    /// A record without RefillData loads as an empty dictionary.
    /// </summary>
    protected override void Deserialize(CurrenciesRefillStateData record, IDataModelProvider provider) =>
        provider.Get<CurrenciesRefillData>().RefillData =
            (record.RefillData ?? []).ToDictionary(currency => currency.Key, currency => ToModel(Required(currency.Value)));

    /// <summary>
    /// Subtracting dates ignores their kind, so NextRefillTime must be in UTC to survive the round
    /// trip. Fractions of a millisecond are cut off.
    /// </summary>
    private static CurrencyRefillStateData ToRecord(CurrencyRefillData refill) =>
        new(refill.NextRefillTime is { } next ? (long)(next - DateTime.UnixEpoch).TotalMilliseconds : 0, refill.Ttl);

    /// <summary>
    /// Negative values count as no refill, just like 0; 1500 becomes one and a half seconds after
    /// the epoch.
    /// </summary>
    private static CurrencyRefillData ToModel(CurrencyRefillStateData refill) =>
        new() { NextRefillTime = refill.NextRefillTime < 1 ? null : DateTime.UnixEpoch.AddMilliseconds(refill.NextRefillTime), Ttl = refill.Ttl };
}
