namespace Oravine.Backend.Sockets;

/// <summary>A feature that makes up for the pushes which a running game has missed while its socket was closed.</summary>
internal interface IReconnectListener : IService
{
    void OnReconnected(Connection connection);
}
