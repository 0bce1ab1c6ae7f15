using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData.Currencies;

/// <summary>
/// The currencies of events and mini-games. Each has a name that its owner chose, and is gone with all that it held once
/// its time has passed.
/// </summary>
public interface IDynamicCurrencyService
{
    /// <summary>The balance of the named currency was added to, spent from or reset.</summary>
    event Action<string>? CurrencyChanged;

    /// <summary>What is added to this currency is not shown arriving in the lobby.</summary>
    void RegisterCurrenciesIgnoringGameAction(string currencyName);

    void RegisterDynamicCurrencyAnalytics(string currencyName, IDynamicCurrencyAnalytics dynamicCurrencyAnalytics);

    /// <param name="ttl">When it ends, in milliseconds of the server's clock.</param>
    void RegisterCurrency(string currencyName, int initialAmount, long ttl);

    bool IsCurrencyRegistered(string currencyName);

    /// <summary>Says when a currency ends; does nothing for one that does not exist.</summary>
    void SetTTL(string currencyName, long ttl);

    /// <summary>The whole balance. All of it can be spent.</summary>
    int GetCurrencyAmount(string currencyName);

    /// <summary>The balance without what the player has yet to see arrive.</summary>
    int GetCurrencyVisualAmount(string currencyName);

    /// <summary>What the player has yet to see arrive.</summary>
    int GetCurrencyQueue(string currencyName);

    /// <summary>Sets the balance and tells nobody.</summary>
    void SetCurrencyAmount(string currencyName, int amount);

    /// <param name="useQueue">Whether the amount is shown arriving in the lobby.</param>
    /// <param name="payload">What analytics should know; its reason counts before the other.</param>
    /// <param name="priority">The turn of the showing among other things in the lobby.</param>
    void AddDynamicCurrency(
        string currencyName, int value, bool useQueue, InventoryUpdateReason reason, bool shouldReportAnalytics,
        InventoryUpdatePayload? payload = null, int priority = 0, Dictionary<string, object?>? extraInfo = null);

    /// <summary>False, and nothing happens, when there is too little.</summary>
    bool TryToUseCurrency(int amount, string currencyName, Dictionary<string, object?>? additionalParams = null);

    void Reset(string currencyName);

    /// <summary>Empties all currencies whose names begin so, and tells nobody.</summary>
    void ResetCurrenciesByPrefix(string prefix);
}
