using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Takes the messages of one topic.</summary>
public interface IWebSocketChannelListener
{
    /// <summary>Starts the delivery and returns; a failure is logged.</summary>
    void HandleMessage(WebSocketIncomingMessage webSocketIncomingMessage);
}

/// <summary>Hands a topic's messages, in the order in which they came, to all who want them as one type.</summary>
public sealed class WebSocketChannelListener<T>(IJsonSerializer jsonSerializer) : IWebSocketChannelListener
{
    private readonly List<Action<T>> _actions = [];
    private readonly TaskChain _deliveries = new(WebSocketConst.WebSocket);

    public void Subscribe(Action<T> action)
    {
        if (!_actions.Contains(action))
            _actions.Add(action);
    }

    public void Unsubscribe(Action<T> action) => _actions.Remove(action);

    public void HandleMessage(WebSocketIncomingMessage webSocketIncomingMessage)
    {
        if (typeof(T) == typeof(WebSocketIncomingMessage))
        {
            _deliveries.Add(() => Deliver((T)(object)webSocketIncomingMessage));
        }
        else if (webSocketIncomingMessage.Payload is { } payload && _actions.Count > 0)
        {
            // The worker gets a copy: other listeners and the interceptors have the same tree in their hands.
            var conversion = jsonSerializer.ToObjectAsync<T>(payload.DeepClone());
            _deliveries.Add(async () => Deliver(await conversion));
        }
    }

    private void Deliver(T? value)
    {
        if (value == null)
            return;

        // A handler may subscribe or unsubscribe.
        foreach (var action in _actions.ToArray())
            action(value);
    }
}
