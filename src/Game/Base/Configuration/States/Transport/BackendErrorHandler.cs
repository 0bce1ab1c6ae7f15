using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Configuration.States.Transport;

/// <summary>Has the channel begin a new session whenever the backend reports an error of its own.</summary>
public sealed class BackendErrorHandler(IWebSocketChannelService channel) : IService
{
    private const string Topic = "backend-errors";

    public Task InitializeAsync()
    {
        channel.Subscribe(Topic, OnBackendError);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        channel.Unsubscribe(Topic, OnBackendError);
        return Task.CompletedTask;
    }

    private static void OnBackendError(WebSocketIncomingMessage message) => SignalBus.Get<WebSocketResetSessionSignal>().Invoke("backendError");
}
