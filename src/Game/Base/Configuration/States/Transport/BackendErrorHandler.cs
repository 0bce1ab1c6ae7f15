using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Configuration.States.Transport;

/// <summary>Has the channel begin a new session whenever the backend reports an error of its own.</summary>
public sealed class BackendErrorHandler(IWebSocketChannelService channel) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.OnTopic<WebSocketIncomingMessage>(channel, "backend-errors", _ => SignalBus.Get<WebSocketResetSessionSignal>().Invoke("backendError"));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }
}
