/*
 * Reads frames on workers and raises their messages through one chain of steps. Receive starts the
 * reading at once and queues a step that awaits the result; Closed and Failed queue their steps on
 * the same chain. IfCurrent is asked when a step runs, not when it is queued, so steps left from a
 * socket that the holder has given up do nothing. Whether the connection is open is read from the
 * holder's socket, with no state kept here.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using static Oravine.Game.Base.Realtime.WebSocketConst;

namespace Oravine.Game.Base.Realtime;

/// <summary>The usual transport: it reads frames beside the main thread, and ends the connection at any error.</summary>
public sealed class WebSocketThreadedWrapper(
    ILogger logger, ITimeProvider time, IBackendConfiguration backend, IWebSocketConfiguration configuration) : IWebSocketWrapper
{
    private readonly SocketHolder _holder = new(logger, time, configuration);
    private readonly TaskChain _incoming = new(WebSocket);

    public event Action? OnOpen;

    public event Action<ushort>? OnClose;

    public event Action<string>? OnErrorMetrics;

    public event Action<string, string?>? OnError;

    public event Action<WebSocketIncomingMessage?>? MessageReceived;

    /// <summary>
    /// Without a socket the comparison is with null, which gives false.
    /// </summary>
    public bool IsOpen => _holder.Socket?.State == SocketState.Open;

    public bool IsTryingToConnect => _holder.Socket?.State == SocketState.Connecting;

    public long LastMessageReceived => _holder.LastMessageReceived;

    public void OpenConnection()
    {
        if (IsOpen)
            logger.Error(AlreadyOpen, WebSocket);
        logger.Info(TryOpen, WebSocket);

        var address = backend.WebSocketUrl ?? throw new InvalidOperationException($"{nameof(WebSocketThreadedWrapper)}: Missing Uri");
        var socket = _holder.Connect(address, configuration.CloseAfterNoMessage);
        // Opening does not go through the chain, as no frame can come before it.
        socket.Opened += () => IfCurrent(socket, Open);
        socket.MessageReceived += frame => Receive(socket, frame);

        // The end waits its turn, so that what the backend said last is still heard.
        socket.Closed += (code, reason) => _incoming.Add(() => IfCurrent(socket, () => Close(code, reason)));
        socket.Failed += failure => _incoming.Add(() => IfCurrent(socket, () => Fail(failure.Message, failure.Cause)));
    }

    public void CloseConnection()
    {
        if (_holder.Socket == null)
        {
            logger.Warning(AlreadyClosed, WebSocket);
            return;
        }

        // Raises no OnClose: that event comes only from Close, when the socket itself reports its
        // end.
        _holder.Release();
        configuration.Trace("closed_connection");
    }

    public void Send(WebSocketRequestMessage message)
    {
        if (!IsOpen)
        {
            logger.Warning($"Failed to send message, message : {message}, is connection opened : {IsOpen}", WebSocket);
            return;
        }

        logger.Info($"WebSocket Send message: {message}", WebSocket);
        _holder.Send(message);
    }

    private void IfCurrent(ISocket socket, Action happening)
    {
        if (socket == _holder.Socket)
            happening();
    }

    private void Open()
    {
        logger.Info($"WebSocket open, {backend.WebSocketUrl}", WebSocket);
        OnOpen?.Invoke();
        configuration.TraceHeaders("opened_connection");
    }

    // Frames are read side by side and handed on in the order in which they came.
    private void Receive(ISocket socket, string frame)
    {
        // An exception from the reading stays in the task and comes out at the await below, in
        // this frame's turn. If frame A takes long and B is read quickly, B still waits until A's
        // step is done.
        var reading = Wait.OnWorker(() => WebSocketIncomingMessage.FromJson(frame));
        _incoming.Add(async () =>
        {
            WebSocketIncomingMessage? message;
            try
            {
                message = await reading;
            }
            catch (JsonException e)
            {
                logger.Error($"A frame cannot be read: {e.Message}", WebSocket);
                // The socket may have been given up while the frame was being read; then the error
                // is logged but ends nothing, so a newer connection is left alone.
                IfCurrent(socket, () => Fail("Error while processing message queue", e));
                return;
            }

            IfCurrent(socket, () => MessageReceived?.Invoke(message));
        });
    }

    private void Fail(string message, Exception? cause)
    {
        logger.Info($"WebSocket error, {message}", WebSocket);
        // Handlers run while the holder still has the socket, since the release comes last.
        // Without a cause they get null as the exception's text.
        OnError?.Invoke(message, cause?.ToString());
        OnErrorMetrics?.Invoke(message);
        configuration.Trace("received_error", cause);
        CloseConnection();
    }

    private void Close(int code, string reason)
    {
        logger.Info($"WebSocket Closed, {reason}", WebSocket);
        OnClose?.Invoke((ushort)code);
        CloseConnection();
    }
}
