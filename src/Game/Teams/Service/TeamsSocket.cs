/*
 * Pairs each socket event with an add and a remove function and hands both to a Subscriptions
 * object, which is returned so that calls can be chained. Messages that reach a handler can be
 * given to TeamsRefreshNotice.Read, which yields a notice only if topic, action and shape fit;
 * Names then looks up a scope in it.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Teams.Service;

/// <summary>Lets the team services hear the socket through their subscriptions.</summary>
internal static class TeamsSocket
{
    public static Subscriptions OnSocket(
        this Subscriptions subscriptions, IWebSocketEvents socket, Action opened, Action? closed, Action<WebSocketIncomingMessage> received)
    {
        subscriptions.On(add => socket.OnOpen += add, remove => socket.OnOpen -= remove, opened);
        if (closed != null)
            subscriptions.On<ushort>(add => socket.OnClose += add, remove => socket.OnClose -= remove, _ => closed());

        return subscriptions.On<WebSocketIncomingMessage?>(add => socket.MessageReceived += add, remove => socket.MessageReceived -= remove, message =>
        {
            if (message != null)
                received(message);
        });
    }

    public static Subscriptions OnSocketError(this Subscriptions subscriptions, IWebSocketEvents socket, Action failed)
    {
        // OnError passes two strings but the handler takes none, so a lambda stands between them.
        // It is kept here because removal needs the very delegate that was added; an equal-looking
        // new lambda would take nothing off.
        Action<string, string?>? relay = null;
        return subscriptions.On(add => socket.OnError += relay = (_, _) => add(), _ => socket.OnError -= relay, failed);
    }
}

/// <summary>A push that only tells what should be read again.</summary>
internal sealed record TeamsRefreshNotice(JArray Scopes, string? TeamId)
{
    public const string Action = "refresh";

    /// <summary>Null for any other message.</summary>
    public static TeamsRefreshNotice? Read(WebSocketIncomingMessage message, string topic) =>
        message.Topic == topic && message.Payload is JObject envelope && envelope["action"] is JValue { Value: Action }
        && envelope["payload"] is JObject notice && notice["scopes"] is JArray scopes
            ? new(scopes, (notice["teamId"] as JValue)?.Value as string)
            : null;

    /// <summary>
    /// The comparison is exact, case included; entries that are not strings are passed over, and an
    /// empty list names nothing.
    /// </summary>
    public bool Names(string scope) => Scopes.Any(listed => listed is JValue { Value: string name } && name == scope);
}
