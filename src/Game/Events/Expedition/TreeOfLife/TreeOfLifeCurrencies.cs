using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>Makes the seed and the watering cans known, until the event's end.</summary>
public sealed class TreeOfLifeCurrencyRegistrar(IDynamicCurrencyService currencies)
{
    public void RegisterCurrencies(string? activateCurrencyName, string? upgradeCurrencyName, long ttl)
    {
        Register(activateCurrencyName, ttl);
        Register(upgradeCurrencyName, ttl);
    }

    private void Register(string? currencyName, long ttl)
    {
        if (string.IsNullOrEmpty(currencyName))
            return;
        currencies.RegisterCurrenciesIgnoringGameAction(currencyName);
        if (!currencies.IsCurrencyRegistered(currencyName))
            currencies.RegisterCurrency(currencyName, 0, ttl);
    }
}

/// <summary>The tree gets its seed and its watering cans while the player is still on the map.</summary>
public sealed class TreeOfLifeImmediateExpeditionRewardProvider : IImmediateExpeditionRewardProvider
{
    private readonly HashSet<string> _names = [];

    public IEnumerable<string> ImmediateRewardNames => _names;

    public void SetCurrencyNames(string? activateCurrencyName, string? currencyName)
    {
        _names.Clear();
        foreach (var name in (string?[])[activateCurrencyName, currencyName])
        {
            if (!string.IsNullOrEmpty(name))
                _names.Add(name);
        }
    }
}
