using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Configuration.States.Transport;

/// <summary>Has the channel begin a new session whenever the backend reports an error of its own.</summary>
public sealed class BackendErrorHandler(IWebSocketChannelService channel) : IListener
{
    public void Listen(Subscriptions signals) =>
        signals.OnTopic<WebSocketIncomingMessage>(channel, "backend-errors", _ => SignalBus.Get<WebSocketResetSessionSignal>().Invoke("backendError"));
}
