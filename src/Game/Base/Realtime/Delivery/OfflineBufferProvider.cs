using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Loads the stored messages at the start; sending may begin with a new session, or once they are back in the queue.</summary>
public sealed class OfflineBufferProvider(IOfflineBufferSaveLoad saveLoad, IWebSocketConfiguration configuration, IMetricsReporter metrics)
    : IOfflineBufferProvider, IService
{
    private readonly Subscriptions _subscriptions = new();
    private bool _queueUpdated;
    private bool _bufferLoaded;

    public string? SessionId { get; } = saveLoad.LoadSessionId();

    public IReadOnlyList<WebSocketRequestMessage>? Buffer { get; private set; }

    public async Task InitializeAsync()
    {
        _subscriptions.On<WebSocketNewSessionSignal>(OnWebSocketNewSession);
        var stored = await saveLoad.LoadBufferAsync();
        Buffer ??= stored;
        _bufferLoaded = true;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public bool IsBufferExists() => !string.IsNullOrEmpty(SessionId) && Buffer is { Count: > 0 };

    public bool IsBufferLoaded() => _bufferLoaded;

    public void ClearBuffer() => saveLoad.ClearBuffer();

    public bool CanSendMessage() => _queueUpdated || !configuration.EnableOfflineBuffer;

    public void PopulateQueueWithOfflineBuffer(Queue<WebSocketRequestMessage> deliveryGuaranteeQueue, int messageIndex)
    {
        _queueUpdated = true;
        if (!IsBufferExists() || messageIndex == 0)
            return;

        var restored = SelectUndelivered(messageIndex);
        var ofThisRun = deliveryGuaranteeQueue.ToArray();
        deliveryGuaranteeQueue.Clear();
        foreach (var message in restored)
        {
            deliveryGuaranteeQueue.Enqueue(message);
            metrics.Send(WebSocketConst.Metric,
                [new("type", "client_offline_buffer_message"), new("topic", message.Topic ?? "null"), new("action", message.Action ?? "null")]);
        }

        foreach (var message in ofThisRun)
        {
            message.SetMessageIndex(message.MessageIndex + restored.Count + messageIndex);
            deliveryGuaranteeQueue.Enqueue(message);
        }

        // The file stays until the new queue takes its place at the end of this frame: a kill before that would take the messages.
    }

    // What the backend has not got and the whitelist allows, numbered without gaps.
    private List<WebSocketRequestMessage> SelectUndelivered(int lastDelivered)
    {
        var undelivered = Buffer!.Where(message => message.MessageIndex > lastDelivered).ToList();
        if (undelivered.Count == 0)
            return undelivered;

        var next = undelivered[0].MessageIndex;
        var whitelist = configuration.OfflineBufferWhitelist.Split(',');
        undelivered.RemoveAll(message =>
            !whitelist.Any(entry => entry == (entry.Contains('.') ? $"{message.Topic}.{message.Action}" : message.Topic)));
        foreach (var message in undelivered)
            message.SetMessageIndex(next++);
        return undelivered;
    }

    private void OnWebSocketNewSession()
    {
        ClearBuffer();
        Buffer = [];
        _queueUpdated = true;
    }
}
