/*
 * Sends messages to the backend, either without waiting or as a Request whose reply is awaited. A
 * request registers a TaskCompletionSource under its id, hands a clone to the delivery and waits
 * for the reply or the timeout. OnMessageReceived, subscribed to the replies topic by
 * InitializeAsync, stores the reply in _responses and wakes the waiter; Request then takes it and
 * converts it. Being offline, disabled or without a reply in time comes back as a result with a
 * short error.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Builds the messages, hands them to the delivery guarantee and finds each reply its request.</summary>
public sealed class WebsocketRequestService(
    IWebSocketDeliveryGuaranteeService delivery,
    IWebSocketChannelService channel,
    IWebSocketConfiguration configuration,
    IWebsocketMessageEnrichmentService enrichment,
    IOfflineService offline,
    IJsonSerializer jsonSerializer,
    ILogger logger) : IWebsocketRequestService, IService
{
    public const string Topic = "replies";

    private readonly Dictionary<string, WebSocketIncomingMessage> _responses = [];
    private readonly Dictionary<string, TaskCompletionSource> _waitForRequests = [];

    public string ProfileVersion => configuration.ProfileVersion;

    public Task InitializeAsync()
    {
        channel.Subscribe<WebSocketIncomingMessage>(Topic, OnMessageReceived);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        channel.Unsubscribe<WebSocketIncomingMessage>(Topic, OnMessageReceived);
        return Task.CompletedTask;
    }

    public void Send(string topic, string action, object? payload) => SendWithExtraData(topic, action, payload, null);

    public void SendWithExtraData(string topic, string action, object? payload, IReadOnlyDictionary<string, string?>? extraData)
    {
        // Nothing is kept for later while offline: the message is dropped, and the caller is not
        // told.
        if (!offline.IsOffline)
            delivery.Send(new WebSocketRequestMessage(topic, action, payload, ProfileVersion, enrichment.GetEnrichData(), extraData));
    }

    public async Task<WebsocketRequestResult<T>> Request<T>(
        string topic, string action, object? payload, float timeout = 5f, int retryCount = 3, IReadOnlyDictionary<string, string?>? extraData = null)
    {
        if (offline.IsOffline)
            return Failure<T>(WebsocketErrors.Offline);
        if (!configuration.Enabled)
            return Failure<T>(WebsocketErrors.Disabled);

        var start = Stage.Clock.RealTime;
        var message = new WebsocketRequestReplyMessage(topic, action, payload, ProfileVersion, enrichment.GetEnrichData());
        foreach (var (key, value) in extraData?.AsEnumerable() ?? [])
            message.AddMetaData(key, value);
        // Each attempt sends a clone with the same id and waits up to the timeout: with 5 seconds
        // and 3 attempts, no reply means failure after about 15 seconds. A stored reply stops the
        // loop, and a retryCount of 0 sends nothing and ends as a timeout.
        for (var attempt = 0; attempt < retryCount && !_responses.ContainsKey(message.ID); attempt++)
            await Attempt(message.Clone(), timeout);

        var result = TakeReply(message.ID) is { } reply ? Read<T>(reply) : Failure<T>(WebsocketErrors.Timeout);
        // Sent for a success and a failure alike, but not for the offline and disabled exits
        // above.
        SignalBus.Get<WebSocketRequestReplyFinishedSignal>()
            .Invoke(new((float)(Stage.Clock.RealTime - start), topic, action, result.IsSuccess, result.ShortError));
        return result;
    }

    private static WebsocketRequestResult<T> Failure<T>(string shortError, string? error = null) => new(false, default, error ?? shortError, shortError);

    private async Task Attempt(WebsocketRequestReplyMessage message, float timeout)
    {
        // Registered before sending, so that a reply which arrives during Send finds its waiter.
        var replied = _waitForRequests[message.ID] = new TaskCompletionSource();
        using var end = new CancellationTokenSource();
        try
        {
            delivery.Send(message);
            // Goes on with whichever ends first; Request tells a reply from a timeout by looking
            // in _responses.
            await Task.WhenAny(replied.Task, Wait.RealSeconds(timeout, end.Token));
        }
        finally
        {
            _waitForRequests.Remove(message.ID);
            end.Cancel();
        }
    }

    private WebSocketIncomingMessage? TakeReply(string id)
    {
        // The reply is returned either way; the setting decides only whether it stays in the
        // dictionary.
        if (_responses.TryGetValue(id, out var reply) && configuration.ReleaseConsumedReplies)
            _responses.Remove(id);
        return reply;
    }

    private WebsocketRequestResult<T> Read<T>(WebSocketIncomingMessage reply)
    {
        if (typeof(T) == typeof(WebSocketIncomingMessage))
            return new(true, (T)(object)reply, null, null);

        // Objects and arrays are converted without a detour through text; other payloads, such as
        // a number or a string, take the path below.
        if (configuration.DirectPayloadConversion && reply.Payload is JObject or JArray)
        {
            return jsonSerializer.ToObject<T>(reply.Payload) is { } converted
                ? new(true, converted, null, null)
                : Failure<T>(WebsocketErrors.DeserializationFailed, "Failed to convert websocket payload");
        }

        // With a formatting given, a payload that is plain text keeps its quotes and is JSON still.
        var text = reply.Payload is { Type: not JTokenType.Null } payload ? payload.ToString(Formatting.None) : null;
        return text != null && jsonSerializer.Deserialize<T>(text) is { } data
            ? new(true, data, null, null)
            : Failure<T>(WebsocketErrors.DeserializationFailed, $"Failed to deserialize json, Json {text}");
    }

    private void OnMessageReceived(WebSocketIncomingMessage reply)
    {
        if (string.IsNullOrEmpty(reply.Id))
        {
            logger.Error($"A incomingMessage was received without ID, {reply.Payload}");
            return;
        }

        // No attempt is waiting for this id, so a stored reply would have no one to take it. A
        // reply that comes after the last timeout ends here.
        if (!_waitForRequests.TryGetValue(reply.Id, out var replied))
        {
            logger.Warning($"can't find websocket request for reply: topic {reply.Topic} uuid {reply.Id}");
            return;
        }

        if (_responses.ContainsKey(reply.Id))
            logger.Warning($"reply with uuid {reply.Id} has already exist");
        // Stored before the waiter is woken, for TrySetResult may run the rest of Request at once,
        // and that looks in _responses.
        _responses[reply.Id] = reply;
        replied.TrySetResult();
    }
}
