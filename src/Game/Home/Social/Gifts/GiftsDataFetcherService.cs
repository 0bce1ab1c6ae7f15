using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Social.Gifts;

/// <summary>Carries gifts over the socket, and asks after each login, and whenever the line is back, for those that wait.</summary>
public sealed class GiftsDataFetcherService(IWebsocketRequestService requestService, IWebSocketChannelService channel) : IListener
{
    private bool _pendingGiftsReceived;

    /// <summary>Raised before <see cref="GiftsReceivedSignal"/>, so that all who hear that find the gifts held.</summary>
    internal event Action<ReceivedGiftsPayload>? Received;

    public void Listen(Subscriptions signals) => signals
        .On<OnAuthenticationFinishedSignal>(RequestPending)

        // A start without a line has asked for nothing.
        .On<OfflineModeSyncSignal>(RequestPending)
        .OnTopic<ReceivedGiftsPayload>(channel, GiftsConst.ReceivedGiftsTopic, OnReceivedGifts);

    public void Send(SendGiftsPayload payload) => requestService.Send(GiftsConst.GiftServiceTopic, GiftsConst.SendGiftsAction, payload);

    public void Ack(AckPayload payload) => requestService.Send(GiftsConst.GiftServiceTopic, GiftsConst.AckAction, payload);

    public void RequestPending() => requestService.Send(GiftsConst.GiftServiceTopic, GiftsConst.GetGiftsAction, new { });

    private void OnReceivedGifts(ReceivedGiftsPayload payload)
    {
        Received?.Invoke(payload);
        SignalBus.Get<GiftsReceivedSignal>().Invoke(payload);
        if (_pendingGiftsReceived)
            return;

        _pendingGiftsReceived = true;
        SignalBus.Get<PendingGiftsReceivedSignal>().Invoke();
    }
}

/// <summary>Counts each gift that is sent or received.</summary>
public sealed class GiftsMetricsReporter(IMetricsReporter metricsReporter)
{
    public void SendMetrics(string action, string type, string name, bool status, string? reason) => metricsReporter.Send(
        "client_gifts", [new("action", action), new("type", type), new("source", name), new("status", status ? "OK" : "Error"), new("reason", reason)]);

    public void SendGiftMetrics(IEnumerable<SendGiftData> gifts, bool status, string? reason = null)
    {
        foreach (var gift in gifts)
            SendMetrics("sent", gift.Type, gift.Name, status, reason);
    }

    public void SendReceiveGiftsMetrics(IEnumerable<ReceivedGiftData> gifts, bool status, string? reason = null)
    {
        foreach (var (_, _, gift) in gifts)
            SendMetrics("received", gift.Type, gift.Name, status, reason);
    }
}
