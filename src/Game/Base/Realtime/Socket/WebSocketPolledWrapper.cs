/*
 * Runs one connection as a small state machine: OpenConnection leads from Closed to Connecting,
 * Open to Open, and Close or Fail back to Closed. The state is kept here, while the holder owns
 * the socket. Every socket callback passes through IfCurrent, so a socket that the holder has
 * given up can no longer change the state or raise events. Failures are turned into two texts by
 * Describe, a full one for OnError and a short one for the metrics.
 */
using System.Net.Sockets;
using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using static Oravine.Game.Base.Realtime.WebSocketConst;

namespace Oravine.Game.Base.Realtime;

/// <summary>The second transport: it reads each frame at once on the main thread, and skips one that it cannot read.</summary>
public sealed class WebSocketPolledWrapper(
    ILogger logger, ITimeProvider time, IBackendConfiguration backend, IWebSocketConfiguration configuration) : IWebSocketWrapper
{
    private const int NormalClosure = 1000;

    private readonly SocketHolder _holder = new(logger, time, configuration);
    /// <summary>
    /// Changed before the matching event is raised, so a handler that asks IsOpen gets the new
    /// answer.
    /// </summary>
    private SocketState _state = SocketState.Closed;

    public event Action? OnOpen;

    public event Action<ushort>? OnClose;

    public event Action<string>? OnErrorMetrics;

    public event Action<string, string?>? OnError;

    public event Action<WebSocketIncomingMessage?>? MessageReceived;

    public bool IsOpen => _state == SocketState.Open;

    public bool IsTryingToConnect => _state == SocketState.Connecting;

    public long LastMessageReceived => _holder.LastMessageReceived;

    public void OpenConnection()
    {
        // A call while connecting or open does nothing, so a live socket is not replaced by a
        // second one.
        if (_state != SocketState.Closed)
            return;

        // Throws before the state changes: without an address the wrapper stays Closed and a later
        // call can try again.
        var address = backend.WebSocketUrl ?? throw new InvalidOperationException($"{nameof(WebSocketPolledWrapper)}: Missing Uri");
        var socket = _holder.Connect(address, TimeSpan.FromSeconds(configuration.MaxTimeoutForNextConnection), subProtocol: "tls13");
        _state = SocketState.Connecting;
        socket.Opened += () => IfCurrent(socket, Open);
        socket.MessageReceived += frame => IfCurrent(socket, () => Receive(frame));
        socket.Closed += (code, _) => IfCurrent(socket, () => Close(code));
        socket.Failed += failure => IfCurrent(socket, () => Fail(failure));
    }

    public void CloseConnection()
    {
        if (_state == SocketState.Closed)
            return;

        // Takes the same path as a close by the socket, so OnClose is raised with 1000 before this
        // method returns.
        Close(NormalClosure);
        configuration.Trace("closed_connection");
    }

    public void Send(WebSocketRequestMessage message)
    {
        // A message sent before the connection is open is dropped, not queued, and only the log
        // tells of it.
        if (!IsOpen)
        {
            logger.Info($"Send - State == {_state}, skipping sending!", WebSocket);
            return;
        }

        // Frames may hold receipts and what players wrote, so the log gets only their heading.
        logger.Info($"Send: {message}", WebSocket);
        _holder.Send(message);
    }

    /// <summary>
    /// Each handler captured the socket it was attached to. After a reconnect the older socket no
    /// longer equals the holder's, and what it still reports is dropped.
    /// </summary>
    private void IfCurrent(ISocket socket, Action happening)
    {
        if (socket == _holder.Socket)
            happening();
    }

    private void Open()
    {
        _state = SocketState.Open;
        logger.Info("OnOpenInternal", WebSocket);
        OnOpen?.Invoke();
        configuration.TraceHeaders("opened_connection");
    }

    private void Receive(string frame)
    {
        WebSocketIncomingMessage? message;
        try
        {
            message = WebSocketIncomingMessage.FromJson(frame);
        }
        catch (JsonException e)
        {
            logger.Error($"A frame cannot be read: {e.Message}", WebSocket);
            return;
        }

        logger.Info($"OnMessageInternal: {message?.Topic}", WebSocket);
        MessageReceived?.Invoke(message);
    }

    private void Close(int code)
    {
        // State and socket are cleared before OnClose is raised, so a handler may call
        // OpenConnection at once: it finds Closed, and nothing after it here releases the new
        // socket.
        _state = SocketState.Closed;
        _holder.Release();
        logger.Info("OnClosedInternal", WebSocket);
        OnClose?.Invoke((ushort)code);
    }

    private void Fail(SocketFailure failure)
    {
        // Must come before the state is set to Closed, because the fallback text quotes the state
        // in which the failure happened, such as Connecting.
        var (logText, metricText) = Describe(failure);
        _state = SocketState.Closed;
        _holder.Release();
        OnError?.Invoke(failure.Cause?.Message ?? "", logText);
        // The list holds back only the metric; OnError has been raised for these failures too.
        if (!BlackListLogs.Contains(metricText))
            OnErrorMetrics?.Invoke(metricText);
        configuration.Trace("received_error", failure.Cause);
    }

    private (string Log, string Metric) Describe(SocketFailure failure)
    {
        var (message, code, cause) = failure;
        var finished = $"Request finished. Status Code: {code}";
        var refused = $"Request Finished Successfully, but the server sent an error. Status Code: {code}";
        // The status code decides first and the exception only when the code is 0: 204 counts as
        // finished and 404 as refused, whatever the cause. The innermost exception is matched, so
        // a cancellation wrapped in another exception is still an abort. The order matters, as the
        // arm for any other exception would swallow the ones above it.
        return (code, cause?.GetBaseException()) switch
        {
            (101 or >= 200 and < 300, _) => ($"{finished}. Message: {message}", finished),
            (not 0, _) => ($"{refused}. Message: {message}. StackTrace: {cause?.StackTrace}", refused),
            (_, OperationCanceledException) => (RequestAborted, RequestAborted),
            (_, SocketException { SocketErrorCode: SocketError.TimedOut }) => (ConnectTimedOutBest, ConnectTimedOutBest),
            (_, TimeoutException) => (RequestTimedOut, RequestTimedOut),
            (_, not null) => ($"{UnexpectedError} Message: {cause!.Message}. StackTrace: {cause.StackTrace}", UnexpectedError),
            _ => ($"Unknown Error, State is {_state}. Message: {message}. StackTrace: ", "Unknown Error."),
        };
    }
}
