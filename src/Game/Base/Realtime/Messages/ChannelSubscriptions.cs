using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Realtime;

/// <summary>Lets an owner's subscriptions hold topics of the socket too.</summary>
public static class ChannelSubscriptions
{
    public static Subscriptions OnTopic<T>(this Subscriptions subscriptions, IWebSocketChannelService channel, string topic, Action<T> handler) =>
        subscriptions.On(add => channel.Subscribe(topic, add), remove => channel.Unsubscribe(topic, remove), handler);
}
