using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Realtime;

/// <summary>Tells the analytics of the channel's single steps, while verbose socket analytics are on.</summary>
internal static class WebSocketTrace
{
    public static void Trace(this IWebSocketConfiguration configuration, string topic, object? data = null)
    {
        if (configuration.VerboseWebsocketAnalytics)
            SignalBus.Get<WebsocketVerboseLogAnalyticSignal>().Invoke(new(topic, data?.ToString()));
    }

    /// <summary>The data are the handshake's headers, without the player's token.</summary>
    public static void TraceHeaders(this IWebSocketConfiguration configuration, string topic) => configuration.Trace(
        topic, Json.Write(configuration.Headers.Where(header => header.Key != AuthenticationHeaderProvider.HeaderName).ToDictionary()));
}
