using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using static Oravine.Game.Base.Realtime.WebSocketConst;

namespace Oravine.Game.Base.Realtime;

/// <summary>The last delivery index that the backend received in the session; 0 when it received nothing.</summary>
public sealed record OfflineBufferMessage(int MessageIndex);

/// <summary>Waits, once a run, for the backend to tell how far it got, and checks that against the stored messages.</summary>
public sealed class OfflineBufferStateHandler(
    IWebSocketChannelService channel,
    IWebSocketService socket,
    IWebSocketEvents events,
    IOfflineBufferProvider offlineBuffer,
    IWebSocketConfiguration configuration,
    ILogger logger,
    IMetricsReporter metrics) : IService
{
    public const string Topic = "offline-buffer-state-message";

    private readonly Subscriptions _subscriptions = new();
    private CancellationTokenSource? _wait;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnProfileFetchedSignal>(OnProfileFetched);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        Stop();
        return Task.CompletedTask;
    }

    private void Stop()
    {
        _subscriptions.Clear();
        _wait?.Cancel();
    }

    private void OnProfileFetched()
    {
        _subscriptions.Clear();
        if (!configuration.EnableOfflineBuffer)
            return;

        // The message is read at once, or the acknowledgements behind it would overtake it.
        _subscriptions
            .On(add => events.OnOpen += add, remove => events.OnOpen -= remove, () => WaitForMessage().Forget(WebSocket))
            .OnTopic<WebSocketIncomingMessage>(channel, Topic, OnMessageReceived);
    }

    private async Task WaitForMessage()
    {
        _wait?.Cancel();
        _wait = new CancellationTokenSource();
        await Wait.Seconds(configuration.OfflineBufferStateMessageTtl / 1000.0, _wait.Token);

        logger.Error("Offline buffer state message has not arrived yet", WebSocket);
        metrics.Send(Metric, [new("type", "buffer_state_ttl_reached")]);
        socket.CloseConnection();
    }

    private void OnMessageReceived(WebSocketIncomingMessage message)
    {
        if (message.Payload?.ToObject<OfflineBufferMessage>() is not { MessageIndex: var index })
            return;

        Stop();
        var stored = offlineBuffer.Buffer?.Select(kept => (int?)kept.MessageIndex).ToArray() ?? [];
        if (index == 0 || stored.Contains(index) || stored.Contains(index + 1))
        {
            SignalBus.Get<OfflineBufferStateMessageReceivedSignal>().Invoke(index);
            return;
        }

        logger.Error(
            $"Message index received not exist in buffer messageIndex: {index}, minMessageInBuffer: {stored.FirstOrDefault()}, " +
            $"maxMessageInBuffer: {stored.LastOrDefault()}, reconnecting",
            WebSocket);
        metrics.Send(Metric, [new("type", "offline_buffer_state_message_index_mismatch")]);
        SignalBus.Get<WebSocketResetSessionSignal>().Invoke("offlineBufferMsgMismatch");
    }
}
