using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Realtime;

/// <summary>What both transports do alike: hold one socket at a time, write to it, and know when it was last heard.</summary>
internal sealed class SocketHolder(ILogger logger, ITimeProvider time, IWebSocketConfiguration configuration)
{
    private long _lastHeard;

    public ISocket? Socket { get; private set; }

    /// <summary>On the server's clock, whatever the device's says; it outlasts the socket.</summary>
    public long LastMessageReceived => ReadLastHeard();

    /// <summary>Begins to connect with the handshake's headers as they are now.</summary>
    /// <param name="pingTimeout">How long a ping may go unanswered before the connection counts as lost.</param>
    public ISocket Connect(string address, TimeSpan pingTimeout, string? subProtocol = null)
    {
        Release();
        return Socket = Internet.Current.Connect(new SocketOptions(new Uri(address))
        {
            Headers = configuration.Headers.ToDictionary(),
            Origin = configuration.Origin,
            SubProtocol = subProtocol,
            Compressed = configuration.EnableCompression,
            PingInterval = TimeSpan.FromSeconds(configuration.StartPingThread ? configuration.PingFrequencyInSeconds : 0),
            PingTimeout = pingTimeout,
        });
    }

    /// <summary>Closes the socket, if there is one, and forgets it.</summary>
    public void Release()
    {
        ReadLastHeard();
        var socket = Socket;
        Socket = null;
        socket?.Close();
    }

    /// <summary>The text is fixed here, for the message may be renumbered before the socket's thread gets to it.</summary>
    public void Send(WebSocketRequestMessage message)
    {
        string frame;
        try
        {
            frame = message.ToJson();
        }
        catch (Exception e)
        {
            // The connection stays: after a new open the same message would be the first to be sent again.
            logger.Error($"Failed to write message {message}: {e}", WebSocketConst.WebSocket);
            return;
        }

        Socket?.Send(frame);
        configuration.Trace("send_socket_msg", message);
    }

    private long ReadLastHeard()
    {
        if (Socket?.Silence is { } silence)
            _lastHeard = time.ServerTimeInMilliseconds - (long)silence.TotalMilliseconds;
        return _lastHeard;
    }
}
