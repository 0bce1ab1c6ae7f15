using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Base.PlayerData.Currencies.Refill;

/// <summary>Lets currencies of events fill up again by themselves, as lives do.</summary>
public interface ICurrencyRefillService
{
    /// <summary>A currency refills from now on: its name and its handler.</summary>
    event Action<string, ICurrencyRefillHandler>? HandlerRegistered;

    /// <summary>Starts the refills of a currency. Fails when they run already.</summary>
    /// <param name="eventId">Who may end them.</param>
    /// <param name="ttl">When what is stored of them ends, in milliseconds of the server's clock.</param>
    ICurrencyRefillHandler CreateCurrencyRefillHandler(string eventId, string currencyName, RefillTimerConfig config, long ttl, bool overrideTtl);

    bool TryGetCurrencyRefillHandler(string currencyName, [NotNullWhen(true)] out ICurrencyRefillHandler? handler);

    void DisposeCurrencyRefillHandler(string currencyName, string eventId);
}

/// <summary>The refills of one currency.</summary>
public interface ICurrencyRefillHandler : IDisposable
{
    /// <summary>The wait for a refill began or ended, or refills that were missed have been granted.</summary>
    event Action? OnStateUpdated;

    int RefillAmount { get; }

    /// <summary>A refill is due some time.</summary>
    bool IsRefilling { get; }

    /// <summary>The server's time when none is due.</summary>
    DateTime NextRefillTime { get; }

    IRefillTimerDataProvider RefillTimerDataProvider { get; }

    void Initialize(string currencyName, RefillTimerConfig config, long ttl, bool overrideTtl);
}
