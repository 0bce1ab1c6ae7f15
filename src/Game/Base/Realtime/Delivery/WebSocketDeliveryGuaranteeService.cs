using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Gets each message to the backend at least once within a session.</summary>
public interface IWebSocketDeliveryGuaranteeService
{
    /// <summary>Numbers the message, keeps it until it is acknowledged, and sends it as soon as it may.</summary>
    void Send(WebSocketRequestMessage webSocketRequestMessage);

    /// <summary>The live queue of what is not yet acknowledged, oldest first.</summary>
    IReadOnlyCollection<WebSocketRequestMessage> GetBuffer();
}

/// <summary>The backend's acknowledgement of all messages up to an index.</summary>
public sealed record DeliveryGuaranteeMessage(int MessageIndex);

/// <summary>
/// Sends the whole queue again at each open and after an acknowledgement. The backend drops what isn't above the highest
/// index that it has seen, so no message may overtake an older one. None leaves before the disk has what its frame has changed:
/// the backend would take a prize for paid, or a day for won, that a killed game knows nothing of.
/// </summary>
public sealed class WebSocketDeliveryGuaranteeService : IWebSocketDeliveryGuaranteeService, IService
{
    public const string Topic = "external-message-ack";

    private readonly IWebSocketService _socket;
    private readonly IWebSocketChannelService _channel;
    private readonly IOfflineBufferProvider _offlineBuffer;
    private readonly IWebSocketConfiguration _configuration;
    private readonly ILogger _logger;
    private readonly Subscriptions _subscriptions = new();
    private readonly Queue<WebSocketRequestMessage> _buffer = [];
    private readonly HashSet<WebSocketRequestMessage> _unwritten = [];
    private int _messageIndex;
    private int _lastAckIndex = -1;
    private double _cooldownEnd;
    private bool _ackOutOfSyncLogged;

    public WebSocketDeliveryGuaranteeService(
        IWebSocketService socket,
        IWebSocketEvents events,
        IWebSocketChannelService channel,
        IOfflineBufferProvider offlineBuffer,
        IWebSocketConfiguration configuration,
        ILogger logger)
    {
        (_socket, _channel, _offlineBuffer, _configuration, _logger) = (socket, channel, offlineBuffer, configuration, logger);

        // Here already, so that the queue goes out before whatever another listener sends at an open.
        _subscriptions.On(add => events.OnOpen += add, remove => events.OnOpen -= remove, SendBufferAtOnce);
    }

    public bool CanSendBuffer => Stage.Clock.RealTime >= _cooldownEnd && _offlineBuffer.CanSendMessage();

    public Task InitializeAsync()
    {
        // The queue is not emptied: services that were started before this one may have sent already.
        _configuration.Trace("reset_buffer", "appLoad");

        // Acknowledgements are read at once: one that waited for a worker could arrive in the next session.
        _subscriptions
            .OnTopic<WebSocketIncomingMessage>(_channel, Topic, OnAcknowledged)
            .On(SignalBus.Get<WebSocketResetSessionSignal>(), ResetSession)
            .On(SignalBus.Get<OfflineBufferStateMessageReceivedSignal>(), OnMessageIndexReceived);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public IReadOnlyCollection<WebSocketRequestMessage> GetBuffer() => _buffer;

    public void Send(WebSocketRequestMessage webSocketRequestMessage)
    {
        webSocketRequestMessage.SetMessageIndex(++_messageIndex);
        _buffer.Enqueue(webSocketRequestMessage);
        SignalBus.Get<BufferUpdatedSignal>().Invoke();
        _configuration.Trace("queue_socket_msg", webSocketRequestMessage);
        _unwritten.Add(webSocketRequestMessage);
        SendWhenWritten(webSocketRequestMessage).Forget(WebSocketConst.WebSocket);
    }

    private async Task SendWhenWritten(WebSocketRequestMessage message)
    {
        await FrameFiles.Current.WhenWritten();
        if (_unwritten.Remove(message) && _socket.IsOpen && _offlineBuffer.CanSendMessage())
            _socket.Send(message);
    }

    private void OnAcknowledged(WebSocketIncomingMessage message)
    {
        if (message.Payload?.ToObject<DeliveryGuaranteeMessage>() is not { MessageIndex: var index })
            return;

        _configuration.Trace("received_ack", $"local:{_lastAckIndex}, remote:{index}");
        if (index < _lastAckIndex)
        {
            if (!_ackOutOfSyncLogged)
                _logger.Error($"socket buffer: received new ack index smaller than previous: new is {index}, last is {_lastAckIndex}, not sending buffer");
            _ackOutOfSyncLogged = true;
            return;
        }

        _ackOutOfSyncLogged = false;
        _lastAckIndex = index;
        while (_buffer.TryPeek(out var oldest) && oldest.MessageIndex <= index)
            _buffer.Dequeue();

        if (_configuration.DontSendBufferOnAck)
            SignalBus.Get<BufferUpdatedSignal>().Invoke();
        else
            SendBuffer();
    }

    private void OnMessageIndexReceived(int backendMessageIndex)
    {
        _offlineBuffer.PopulateQueueWithOfflineBuffer(_buffer, backendMessageIndex);
        _messageIndex = _buffer.Count == 0 ? backendMessageIndex : _buffer.Last().MessageIndex;
        _lastAckIndex = backendMessageIndex;
        SendBufferAtOnce();
    }

    private void SendBufferAtOnce()
    {
        _cooldownEnd = 0;
        SendBuffer();
    }

    private void SendBuffer()
    {
        if (!CanSendBuffer)
            return;

        _cooldownEnd = Stage.Clock.RealTime + _configuration.BufferSendCooldownMs / 1000.0;
        foreach (var message in _buffer.Where(message => !_unwritten.Contains(message)).ToArray())
            _socket.Send(message);
    }

    private void ResetSession(string reason)
    {
        _buffer.Clear();
        _unwritten.Clear();
        _messageIndex = 0;
        _lastAckIndex = -1;
        _cooldownEnd = 0;
        _ackOutOfSyncLogged = false;
        _configuration.Trace("reset_buffer", reason);
    }
}
