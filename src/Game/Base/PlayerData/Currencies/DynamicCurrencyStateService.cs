using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData.Currencies;

/// <summary>The record of the domain "dynamicCurrency".</summary>
public sealed class DynamicCurrenciesStateData : State
{
    public Dictionary<string, DynamicCurrencyStateData?>? Currencies { get; set; }
}

/// <param name="Currency">The amount.</param>
/// <param name="Ttl">When it is dropped, in milliseconds of the server's clock.</param>
public sealed record DynamicCurrencyStateData(int Currency, long Ttl);

/// <summary>Carries the currencies of events. One that a fetched record does not name stays as it is.</summary>
public sealed class DynamicCurrencyStateService(ILogger logger) : StateServiceBase<DynamicCurrenciesStateData>(logger, typeof(DynamicCurrencyDataModel))
{
    public override string Domain => "dynamicCurrency";

    public override bool IsMigratedFromLegacy => false;

    public override void Forget(IDataModelProvider provider) => Currencies(provider).Clear();

    protected override DynamicCurrenciesStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        Currencies = Currencies(provider).ToDictionary(entry => entry.Key, DynamicCurrencyStateData? (entry) => new(entry.Value.amount, entry.Value.Ttl)),
    };

    protected override void Deserialize(DynamicCurrenciesStateData record, IDataModelProvider provider)
    {
        var currencies = Currencies(provider);
        foreach (var (id, state) in Required(record.Currencies))
        {
            if (state == null)
                continue;
            var currency = currencies[id] = currencies.GetValueOrDefault(id) ?? new();
            (currency.amount, currency.Ttl) = state;
        }
    }

    protected override void Raise(DynamicCurrenciesStateData account, DynamicCurrenciesStateData guest) => account.Currencies = Belongings.Raise(
        account.Currencies, guest.Currencies,
        (own, other) => own == null || other == null ? own ?? other : new(Math.Max(own.Currency, other.Currency), Math.Max(own.Ttl, other.Ttl)));

    private static Dictionary<string, DynamicCurrencyModel> Currencies(IDataModelProvider provider) =>
        provider.Get<DynamicCurrencyDataModel>().DynamicCurrencies ??= [];
}
