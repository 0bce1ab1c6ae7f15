/*
 * Passes one transport's events on as its own, so others can subscribe before a transport exists.
 * InitializeAsync waits for the fetched profile, and ChooseTransport then creates the wrapper;
 * until that happens the service reads as closed and Send does nothing. The relays are attached in
 * OpenConnection and removed in CloseConnection, so listeners hear the transport only between
 * those two calls.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using static Oravine.Game.Base.Realtime.WebSocketConst;

namespace Oravine.Game.Base.Realtime;

/// <summary>Stands in front of the transport, which can be chosen only once the player's configuration is there.</summary>
public sealed class WebSocketService(ILogger logger, ITimeProvider time, IBackendConfiguration backend, IWebSocketConfiguration configuration)
    : IWebSocketService, IWebSocketEvents, IService
{
    private readonly Subscriptions _subscriptions = new();
    private IWebSocketWrapper? _transport;

    public event Action? OnOpen;

    public event Action<ushort>? OnClose;

    public event Action<string>? OnErrorMetrics;

    public event Action<string, string?>? OnError;

    public event Action<WebSocketIncomingMessage?>? MessageReceived;

    public bool IsOpen => _transport?.IsOpen ?? false;

    public bool IsTryingToConnect => _transport?.IsTryingToConnect ?? false;

    public long LastMessageReceived => _transport?.LastMessageReceived ?? 0;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnProfileFetchedSignal>(ChooseTransport);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void OpenConnection()
    {
        if (IsOpen)
            logger.Error(AlreadyOpen, WebSocket);
        logger.Info(TryOpen, WebSocket);
        // A request to open that comes before the profile is only logged; it is not remembered, so
        // the caller has to ask again.
        if (_transport == null)
            return;

        // Removing first keeps each relay attached once: two opens without a close between them
        // would otherwise raise every message twice. Removing a handler that is not attached does
        // nothing.
        RemoveRelays(_transport);
        AddRelays(_transport);
        _transport.OpenConnection();
        configuration.TraceHeaders("open_connection");
    }

    public void CloseConnection()
    {
        if (_transport == null)
        {
            logger.Warning(AlreadyClosed, WebSocket);
            return;
        }

        // The polled transport raises OnClose from within its CloseConnection. With the relays
        // gone beforehand, a close asked for here is not reported to listeners.
        RemoveRelays(_transport);
        _transport.CloseConnection();
    }

    public void Send(WebSocketRequestMessage message) => _transport?.Send(message);

    private void ChooseTransport()
    {
        // Ending the subscription in its own handler makes the choice final: a later profile
        // signal cannot swap a transport that is in use.
        _subscriptions.Clear();
        _transport = configuration.UseWebsocketBestHttp
            ? new WebSocketPolledWrapper(logger, time, backend, configuration)
            : new WebSocketThreadedWrapper(logger, time, backend, configuration);
    }

    private void AddRelays(IWebSocketEvents transport)
    {
        // These have to match RemoveRelays one for one. They are named methods because -= finds
        // only an equal delegate, which a newly written lambda would not be.
        transport.OnOpen += RelayOpen;
        transport.OnError += RelayError;
        transport.OnClose += RelayClose;
        transport.MessageReceived += RelayMessage;
        transport.OnErrorMetrics += RelayErrorMetrics;
    }

    private void RemoveRelays(IWebSocketEvents transport)
    {
        transport.OnOpen -= RelayOpen;
        transport.OnError -= RelayError;
        transport.OnClose -= RelayClose;
        transport.MessageReceived -= RelayMessage;
        transport.OnErrorMetrics -= RelayErrorMetrics;
    }

    private void RelayOpen() => OnOpen?.Invoke();

    private void RelayError(string message, string? exception) => OnError?.Invoke(message, exception);

    private void RelayClose(ushort code) => OnClose?.Invoke(code);

    private void RelayMessage(WebSocketIncomingMessage? message) => MessageReceived?.Invoke(message);

    private void RelayErrorMetrics(string reason) => OnErrorMetrics?.Invoke(reason);
}
