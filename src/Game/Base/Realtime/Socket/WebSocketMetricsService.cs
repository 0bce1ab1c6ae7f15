/*
 * Turns the socket's events and its finished requests into metrics, all sent under
 * WebSocketConst.Metric and told apart by their "type" dimension. Listen hands each handler over
 * together with the way to remove it, so whoever owns the Subscriptions can end the listening. The
 * socket's own events go through Count and carry no value, while a finished request sends its
 * duration as the value.
 */
using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Reports each open, message, close, error and finished request of the socket as a metric.</summary>
public sealed class WebSocketMetricsService(IWebSocketEvents events, IMetricsReporter metrics) : IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(add => events.OnOpen += add, remove => events.OnOpen -= remove, () => Count("open"))
        .On<WebSocketIncomingMessage?>(add => events.MessageReceived += add, remove => events.MessageReceived -= remove, OnMessage)
        .On<ushort>(add => events.OnClose += add, remove => events.OnClose -= remove, OnClose)
        .On<string>(add => events.OnErrorMetrics += add, remove => events.OnErrorMetrics -= remove, OnError)
        .On(SignalBus.Get<WebSocketRequestReplyFinishedSignal>(), OnRequestFinished);

    /// <summary>
    /// A null message and a message with a null topic both count under the topic "null".
    /// </summary>
    private void OnMessage(WebSocketIncomingMessage? message) => Count("message_received", [new("topic", message?.Topic ?? "null")]);

    private void OnClose(ushort code) => Count("close", [new("code", code.ToString(CultureInfo.InvariantCulture))]);

    private void OnError(string reason) => Count("error", [new("reason", reason)]);

    private void OnRequestFinished(WebSocketRequestReplySignalPayload request) => metrics.Send(WebSocketConst.Metric, request.TimeInSeconds,
    [
        new("type", "request_reply_finished_seconds"),
        new("status", request.Success ? "OK" : "ERROR"),
        new("topic", request.Topic),
        new("action", request.Action),
        new("reason", request.Error ?? "null"),
    ]);

    /// <summary>
    /// The type comes first and the details follow: a close with code 1000 sends type=close,
    /// code=1000, while "open" sends its type alone.
    /// </summary>
    private void Count(string type, params MetricDimension[] more) => metrics.Send(WebSocketConst.Metric, [new("type", type), .. more]);
}
