namespace Oravine.Game.Base.Realtime;

/// <summary>Hands what the backend pushes to those who listen for its topic.</summary>
public interface IWebSocketChannelService
{
    /// <summary>
    /// A handler of <see cref="WebSocketIncomingMessage"/> gets the whole message at once; any other gets the payload
    /// as its type, a frame or so later.
    /// </summary>
    void Subscribe<T>(string topic, Action<T> messageReceiverAction);

    void Unsubscribe<T>(string topic, Action<T> messageReceiverAction);

    /// <summary>What arrived on the topic before anybody had listened for it, oldest first.</summary>
    List<T> GetUnhandledMessagesByTopic<T>(string topic);
}
