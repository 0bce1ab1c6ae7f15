using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Configuration;
using Oravine.Backend.Http;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Sockets;

/// <summary>Hands each frame to its topic once, and replies and acknowledges when work and index are committed together.</summary>
internal sealed class Switchboard(
    Database database, Sessions sessions, Topics topics, Pushes pushes, All<IReconnectListener> listeners, GameConfigDocument config, ErrorLog errors)
    : IService
{
    public async Task Serve(Connection connection)
    {
        try
        {
            database.Transact(() => Open(connection));
            await connection.Run(text => Receive(connection, text), reason => Complain(connection, reason));
        }
        finally
        {
            database.Transact(() => pushes.Remove(connection));
        }
    }

    // The state of an outdated game is refused, and with it goes what was granted there or had nothing more to pay. It may still ask, and its won
    // levels count.
    private static bool IsHeard(Frame frame) => !frame.Sender.IsOutdated
        || frame.Action.StartsWith("get", StringComparison.Ordinal) || frame.Topic is "requestsAggregator" or "client-actions" or "clientAnalyticsEvents";

    private static JsonObject IndexPayload(int index) => new() { ["MessageIndex"] = index };

    private void Open(Connection connection)
    {
        var lastIndex = sessions.Open(connection);
        if (config.Value.IsOn("enable_offline_buffer_v2"))
            pushes.Send(connection, "offline-buffer-state-message", IndexPayload(lastIndex));
        pushes.Add(connection);
        if (lastIndex == 0)
            return;

        foreach (var listener in listeners)
            listener.OnReconnected(connection);
    }

    private void Receive(Connection connection, ReadOnlySpan<byte> text)
    {
        try
        {
            var frame = new Frame(connection, text);
            database.Transact(() => Deliver(frame));
        }
        catch (Refusal refusal)
        {
            Complain(connection, refusal.Message);
        }
        catch (Exception e) when (e is not ObjectDisposedException)
        {
            // The next frame's acknowledgement would cover this one. After reconnecting, the game sends both again.
            errors.Write("A frame could not be stored", e);
            connection.Abort();
        }
    }

    private void Deliver(Frame frame)
    {
        var (isNew, lastIndex) = sessions.Enter(frame);
        var reply = sessions.ReplyTo(frame);
        if (isNew && reply == null)
        {
            reply = IsHeard(frame) ? Work(frame) : "{}";
            sessions.KeepReply(frame, reply);
        }

        if (frame.RequestId is { } id && reply != null)
        {
            var text = Json.Write(new { topic = "replies", id, payload = JsonElement.Parse(reply) });
            database.AfterCommit(() => frame.Sender.Post(text));
        }

        pushes.Send(frame.Sender, "external-message-ack", IndexPayload(lastIndex));
    }

    // A frame that fails is acknowledged too, or it would come again for ever. The reply null tells the game of the failure.
    private string Work(Frame frame)
    {
        try
        {
            return database.Transact(() => Json.Write(topics.Handle(frame)));
        }
        catch (Refusal refusal)
        {
            Complain(frame.Sender, $"{frame.Topic}/{frame.Action}: {refusal.Message}");
        }
        catch (Exception e) when (!Database.IsOutage(e))
        {
            errors.Write($"{frame.Topic}/{frame.Action} failed", e);
        }

        return "null";
    }

    private void Complain(Connection connection, string reason) =>
        errors.Write($"A frame of player {connection.PlayerId} was refused. {reason[..Math.Min(reason.Length, 300)]}");
}
