/*
 * Hands each frame that the socket events raise to listeners kept by topic and, within a topic, by
 * message type. InitializeAsync resolves the interceptors and hooks the event; from then on
 * OnMessageReceived shows them the payload, then calls the topic's listeners, or puts the message
 * in a bounded queue when the topic has no entry. Subscribe makes that entry, and
 * GetUnhandledMessagesByTopic lets a late subscriber look up what came before it.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Realtime;

/// <summary>Shows every incoming message to the response interceptors, then routes it by its topic.</summary>
public sealed class WebSocketChannelService(IWebSocketEvents events, IJsonSerializer jsonSerializer, Container container, ILogger logger)
    : IWebSocketChannelService, IService
{
    private const int MostUnhandledMessages = 256;

    private readonly Dictionary<string, OrderedDictionary<Type, IWebSocketChannelListener>> _topicsActions = [];
    private readonly Queue<WebSocketIncomingMessage> _unhandledMessages = [];
    private IResponseInterceptor[] _interceptors = [];

    public Task InitializeAsync()
    {
        // Not by the constructor: an interceptor may itself need the channel.
        _interceptors = container.ResolveAll<IResponseInterceptor>();
        events.MessageReceived += OnMessageReceived;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        events.MessageReceived -= OnMessageReceived;
        return Task.CompletedTask;
    }

    public void Subscribe<T>(string topic, Action<T> messageReceiverAction)
    {
        if (messageReceiverAction == null || string.IsNullOrEmpty(topic))
            return;

        // Both TryAdd calls leave an existing entry alone, so a second receiver of the same T
        // joins the first listener, while another T on the topic gets its own.
        _topicsActions.TryAdd(topic, []);
        _topicsActions[topic].TryAdd(typeof(T), new WebSocketChannelListener<T>(jsonSerializer));
        ListenerOf<T>(topic)!.Subscribe(messageReceiverAction);
    }

    public void Unsubscribe<T>(string topic, Action<T> messageReceiverAction)
    {
        if (!string.IsNullOrEmpty(topic))
            ListenerOf<T>(topic)?.Unsubscribe(messageReceiverAction);
    }

    public List<T> GetUnhandledMessagesByTopic<T>(string topic)
    {
        // Reads the queue without emptying it, so the next call finds the same messages. Asked for
        // WebSocketIncomingMessage, it gives whole frames, even without a payload; for another T,
        // a null payload or a null conversion is left out.
        var messages = _unhandledMessages.Where(message => message.Topic == topic);
        return typeof(T) == typeof(WebSocketIncomingMessage)
            ? [.. messages.Cast<T>()]
            : [.. messages.Where(message => message.Payload != null).Select(message => jsonSerializer.ToObject<T>(message.Payload!)).OfType<T>()];
    }

    private WebSocketChannelListener<T>? ListenerOf<T>(string topic) =>
        _topicsActions.GetValueOrDefault(topic)?.GetValueOrDefault(typeof(T)) as WebSocketChannelListener<T>;

    private void OnMessageReceived(WebSocketIncomingMessage? message)
    {
        if (string.IsNullOrEmpty(message?.Topic))
            return;

        Intercept(message);
        if (_topicsActions.TryGetValue(message.Topic, out var listeners))
        {
            // Works on a copy, for a receiver may subscribe another type to this topic meanwhile,
            // and that would break the enumeration.
            foreach (var listener in listeners.Values.ToArray())
                listener.HandleMessage(message);
            return;
        }

        // The oldest goes first: the 257th message pushes out the 1st, so 256 stay.
        _unhandledMessages.Enqueue(message);
        if (_unhandledMessages.Count > MostUnhandledMessages)
            _unhandledMessages.Dequeue();
    }

    private void Intercept(WebSocketIncomingMessage message)
    {
        try
        {
            InterceptionResponseUtility.InterceptResponse(message.Payload, _interceptors);
        }
        catch (Exception e)
        {
            logger.Error($"Something went wrong during Notify of interception: {e}");
        }
    }
}
