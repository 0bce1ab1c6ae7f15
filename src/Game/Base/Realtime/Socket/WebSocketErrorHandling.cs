/*
 * Brings two sources of trouble into the log under one tag: messages on the backend's error topic
 * become errors, the transport's own failures become warnings. Both handlers work from
 * InitializeAsync until DeinitializeAsync.
 */
using Oravine.Game.Base.Foundation;
using static Oravine.Game.Base.Realtime.WebSocketConst;

namespace Oravine.Game.Base.Realtime;

/// <summary>Logs the errors that the backend sends and those of the transport.</summary>
public sealed class WebSocketErrorHandling(IWebSocketEvents events, IWebSocketChannelService channel, ILogger logger) : IService
{
    public Task InitializeAsync()
    {
        channel.Subscribe<WebSocketIncomingMessage>(BackendErrorsTopic, OnBackendError);
        events.OnError += OnError;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        // Topic, message type and handler repeat those of the subscription, which is how the two
        // are paired.
        channel.Unsubscribe<WebSocketIncomingMessage>(BackendErrorsTopic, OnBackendError);
        events.OnError -= OnError;
        return Task.CompletedTask;
    }

    private void OnBackendError(WebSocketIncomingMessage message) => logger.Error(
        $"A web socket error message was received from the server, topic: {message.Topic}, message: {Json.Write(message.Payload)}", WebSocket);

    /// <summary>
    /// A null exception leaves nothing after the comma.
    /// </summary>
    private void OnError(string message, string? exception) => logger.Warning($"{message}, {exception}", WebSocket);
}
