/*
 * Turns the request and push messages of the websocket into awaitable activations. ActivateLiveOps
 * files a pending entry under the event id, sends the request and waits; OnLiveOpsActivated
 * completes that entry when the push arrives, and Read turns the push into a result. Ending an
 * event is not awaited: the message is queued behind state replication. Where their toggles allow
 * it, timeouts and pushes about ended or deleted events raise a signal that asks for a new list.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.LiveOps.Activation;

/// <inheritdoc cref="ILiveOpsActivationService"/>
public sealed class LiveOpsActivationService(
    IWebsocketRequestService websocketRequestService,
    IWebSocketChannelService webSocketChannelService,
    IConfigDefaultsService configDefaultsService,
    IJsonSerializer jsonSerializer,
    ILogger logger,
    ITimeProvider timeProvider,
    IOfflineService offlineService,
    IStateReplicationLoop replicationLoop) : ILiveOpsActivationService, IListener
{
    public const string EventsTopicName = "events";
    public const string ACTIVATION_TOPIC = "liveops-service";
    public const string ACTIVATE_ACTION = "activate";
    public const string DEACTIVATE_ACTION = "endEvent";
    public const string LIVEOPS_ACTIVATED_TOPIC = "liveopsActivation";
    public const string DEACTIVATE_ACTIVATED_TOPIC = "onEventEnd";
    public const string LIVEOPS_DELETED_TOPIC = "liveopsDeleted";

    /// <summary>
    /// By event id, from the request to the end of its wait. Activating the same id again replaces
    /// the entry, and a push completes the entry that is filed when it arrives.
    /// </summary>
    private readonly Dictionary<string, TaskCompletionSource<LiveOpsActivationData>> _waitForResponses = [];

    private bool UseAdapterServiceCommunication => configDefaultsService.GetClientDefault("use-adapter-service-communication", false);

    private bool ShouldUpdateLiveOpsOnActivationFail => configDefaultsService.GetToggleWithDefaultValueTrue("update_liveops_on_activation_fail");

    private bool ShouldUpdateLiveOpsOnDeactivate => configDefaultsService.GetToggleWithDefaultValueTrue("update_liveops_on_deactivate");

    private bool ShouldUpdateLiveOpsOnDelete => configDefaultsService.GetToggleWithDefaultValueTrue("update_liveops_on_delete");

    /// <summary>
    /// Evaluated at each send, so a changed toggle applies from the next message on.
    /// </summary>
    private string Topic => UseAdapterServiceCommunication ? EventsTopicName : ACTIVATION_TOPIC;

    public void Listen(Subscriptions signals) => signals
        .OnTopic<LiveOpsActivationData?>(webSocketChannelService, LIVEOPS_ACTIVATED_TOPIC, OnLiveOpsActivated)
        .OnTopic<LiveOpsDeactivationData>(webSocketChannelService, DEACTIVATE_ACTIVATED_TOPIC, _ => UpdateLiveOpsIf(ShouldUpdateLiveOpsOnDeactivate))
        .OnTopic<LiveOpsDeletionData>(webSocketChannelService, LIVEOPS_DELETED_TOPIC, _ => UpdateLiveOpsIf(ShouldUpdateLiveOpsOnDelete));

    public async Task<WebsocketRequestResult<T>> ActivateLiveOps<T>(string id, string? parentId, float timeout) where T : class
    {
        // Filed before the request is sent, so that even an immediate push finds its entry.
        var push = _waitForResponses[id] = new();
        var payload = new JObject { ["eventId"] = id };
        AddText(payload, "parentEventId", parentId);
        websocketRequestService.Send(Topic, ACTIVATE_ACTION, payload);

        using var waiting = new CancellationTokenSource();
        await Task.WhenAny(push.Task, Wait.Seconds(timeout, waiting.Token));
        // Stops the timer when the push came first; otherwise it would run on to the full timeout.
        waiting.Cancel();
        // A later activation of the same event may wait under the id by now.
        if (_waitForResponses.GetValueOrDefault(id) == push)
            _waitForResponses.Remove(id);

        // Asks the push itself and not which task won, so a push that arrives just as the time
        // runs out still counts. Read may throw here, and that reaches the caller.
        if (push.Task.IsCompleted)
            return Read<T>(await push.Task);
        // Reached by a timeout alone; a refusal has returned through Read and asks for no new
        // list.
        UpdateLiveOpsIf(ShouldUpdateLiveOpsOnActivationFail);
        return new(false, null, WebsocketErrors.Timeout, WebsocketErrors.Timeout);
    }

    public void DeactivateLiveOps(string id, string? parentId, bool completed, LiveOpEndInfo? endInfo = null)
    {
        // A game that started offline goes by the device's clock. If that is ahead, the event comes back with the connection.
        if (!timeProvider.IsServerTimeKnown)
            return;

        var payload = new JObject { ["eventId"] = id, ["isCompleted"] = completed };
        AddText(payload, "parentEventId", parentId);
        AddText(payload, "reason", endInfo?.Reason);
        // Times of 0 or less, like a missing endInfo, leave the field out of the payload instead
        // of sending a false time.
        if (endInfo is { RunStart: > 0 })
            payload["runStart"] = endInfo.RunStart;
        if (endInfo is { RunEnd: > 0 })
            payload["runEnd"] = endInfo.RunEnd;

        // Raised at once, while the message to the backend still waits for the replication, so
        // listeners learn of the end first.
        SignalBus.Get<EndLiveOpSentSignal>().Invoke(id);

        // The backend never lists it again, so it must hold what the end has paid.
        replicationLoop.QueuePostStateReplication(() => websocketRequestService.Send(Topic, DEACTIVATE_ACTION, payload));
    }

    public void UpdateCachedLiveOpDataAfterActivation<T>(string eventId, string eventType, T data) where T : ILiveOpData
    {
        if (offlineService.IsOffline)
            return;

        try
        {
            // What Invoke throws ends in the log, so a failed cache update does not break the
            // caller's activation.
            SignalBus.Get<UpdateLiveOpCacheAfterActivationSignal>().Invoke(new(eventId, eventType, data));
        }
        catch (Exception e)
        {
            logger.Error($"Failed to signal cache update for event {eventId}: {e.Message}");
        }
    }

    private WebsocketRequestResult<T> Read<T>(LiveOpsActivationData reply) where T : class
    {
        // Checked before the data, for a refusal may come without them. An active reply without
        // data throws, while data that deserialize to null give a failed result.
        if (!reply.IsActive)
            return new(false, null, "unable to activate", "unable_to_activate");

        var json = reply.Data?.ToString() ?? throw new InvalidDataException($"The activation of {reply.EventId} came without data");
        return jsonSerializer.Deserialize<T>(json) is { } data
            ? new(true, data, null, null)
            : new(false, null, $"Failed to deserialize json, Json {json}", WebsocketErrors.DeserializationFailed);
    }

    private void OnLiveOpsActivated(LiveOpsActivationData? activationData)
    {
        if (activationData is not { EventId: { Length: > 0 } eventId })
        {
            logger.Error("A activationData was received without ID");
            return;
        }

        // A repeated push changes nothing in a completed entry, where SetResult would throw. The
        // signal below goes out even when nobody waits for the id.
        _waitForResponses.GetValueOrDefault(eventId)?.TrySetResult(activationData);
        if (activationData.Data != null)
            SignalBus.Get<LiveOpsActivationReceivedSignal>().Invoke(new(eventId, activationData.Data.ToString()));
    }

    private static void UpdateLiveOpsIf(bool isWanted)
    {
        if (isWanted)
            SignalBus.Get<UpdateLiveOpsSignal>().Invoke();
    }

    /// <summary>
    /// Leaves the name out altogether when the text is null or empty.
    /// </summary>
    private static void AddText(JObject payload, string name, string? text)
    {
        if (!string.IsNullOrEmpty(text))
            payload[name] = text;
    }
}
