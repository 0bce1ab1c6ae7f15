using Oravine.Backend.Storage;

namespace Oravine.Backend.Sockets;

/// <summary>Sends messages to players once the running transaction is committed. A player without an open socket misses them.</summary>
internal sealed class Pushes(Database database) : IService
{
    // Changed and read within transactions only, which is what guards it.
    private readonly List<Connection> _open = [];

    public IReadOnlyList<Connection> Connections => [.. _open];

    public IReadOnlyList<string> ConnectedPlayers => [.. _open.Select(connection => connection.PlayerId).Distinct()];

    /// <summary>To all sockets of the player.</summary>
    public void Send(string playerId, string topic, object? payload) => Send(_open.FindAll(connection => connection.PlayerId == playerId), topic, payload);

    /// <summary>To one socket, such as the sender of a frame.</summary>
    public void Send(Connection connection, string topic, object? payload) => Send([connection], topic, payload);

    public void SendToAll(string topic, object? payload) => Send([.. _open], topic, payload);

    public void Add(Connection connection) => _open.Add(connection);

    public void Remove(Connection connection) => _open.Remove(connection);

    private void Send(List<Connection> connections, string topic, object? payload)
    {
        var text = Json.Write(new { topic, payload });
        database.AfterCommit(() => connections.ForEach(connection => connection.Post(text)));
    }
}
