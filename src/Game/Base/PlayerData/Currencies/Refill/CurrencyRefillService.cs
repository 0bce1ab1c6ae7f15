/*
 * Keeps at most one refill handler per currency name, together with the id of the event that
 * created it. Create makes and announces a handler, TryGet looks it up, and only the same event id
 * may dispose it, which frees the name for another event.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData.Currencies.Refill;

public sealed class CurrencyRefillService(Func<CurrencyRefillHandler> newHandler, ILogger logger) : ICurrencyRefillService, IDisposable
{
    private readonly Dictionary<string, (ICurrencyRefillHandler Handler, string Creator)> _handlers = [];

    public event Action<string, ICurrencyRefillHandler>? HandlerRegistered;

    public ICurrencyRefillHandler CreateCurrencyRefillHandler(string eventId, string currencyName, RefillTimerConfig config, long ttl, bool overrideTtl)
    {
        // Checked before a handler is made, so a refused second call leaves the running refills as
        // they are.
        if (_handlers.TryGetValue(currencyName, out var existing))
            throw new InvalidOperationException($"Currency refill handler for {currencyName} already exists. Created by {existing.Creator}");

        var handler = newHandler();
        // Initialized before it is added, so a handler whose set-up throws is never found under
        // the name.
        handler.Initialize(currencyName, config, ttl, overrideTtl);
        _handlers.Add(currencyName, (handler, eventId));
        // Raised after the handler is stored, so a listener can already look it up by name.
        HandlerRegistered?.Invoke(currencyName, handler);
        return handler;
    }

    public bool TryGetCurrencyRefillHandler(string currencyName, [NotNullWhen(true)] out ICurrencyRefillHandler? handler)
    {
        // An unknown name gives the default tuple, whose Handler is null, so the result is false.
        handler = _handlers.GetValueOrDefault(currencyName).Handler;
        return handler != null;
    }

    public void DisposeCurrencyRefillHandler(string currencyName, string eventId)
    {
        if (!_handlers.TryGetValue(currencyName, out var registered))
        {
            logger.Warning($"Currency refill handler for {currencyName} does not exist.");
            return;
        }

        if (registered.Creator != eventId)
            throw new InvalidOperationException($"Only the creator of the handler can dispose it. Created by {registered.Creator}, Tried to dispose by {eventId}");
        registered.Handler.Dispose();
        _handlers.Remove(currencyName);
    }

    public void Dispose()
    {
        // The creator is not asked here: the service ends every handler, whichever event made it.
        foreach (var (handler, _) in _handlers.Values)
            handler.Dispose();
        _handlers.Clear();
        HandlerRegistered = null;
    }
}
