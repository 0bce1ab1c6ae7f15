namespace Oravine.Engine.Web;

public enum SocketState { Connecting, Open, Closing, Closed }

/// <summary>Where and how a socket connects.</summary>
public sealed record SocketOptions(Uri Address)
{
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();

    public string? Origin { get; init; }

    public string? SubProtocol { get; init; }

    public bool Compressed { get; init; }

    /// <summary>How often the other side is asked whether it is still there; none when zero.</summary>
    public TimeSpan PingInterval { get; init; }

    /// <summary>How long it may take to answer that before the connection counts as lost.</summary>
    public TimeSpan PingTimeout { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>The most bytes of a message that comes in. It may have no end.</summary>
    public long SizeLimit { get; init; } = 64 << 20;
}

/// <summary>Why a connection was lost or never came about.</summary>
public sealed record SocketFailure(string Message, int HandshakeCode = 0, Exception? Cause = null);

/// <summary>
/// One connection for text messages. Events come on the main thread, in the order in which things happened; the last
/// is either <see cref="Closed"/> or <see cref="Failed"/>.
/// </summary>
public interface ISocket
{
    event Action? Opened;

    event Action<string>? MessageReceived;

    /// <summary>Either side closed the connection in order; the argument is the close code.</summary>
    event Action<int, string>? Closed;

    event Action<SocketFailure>? Failed;

    SocketState State { get; }

    /// <summary>How long ago anything last came from the other side, the answer to a ping included; null before it opened.</summary>
    TimeSpan? Silence { get; }

    /// <summary>Queues a message; it is dropped when the connection isn't open.</summary>
    void Send(string text);

    /// <summary>Ends the connection in the background.</summary>
    void Close(int code = 1000);
}
