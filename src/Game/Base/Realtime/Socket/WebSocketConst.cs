/*
 * Holds the topics, log tag and messages shared by the channel's classes, and gathers the
 * transport's ordinary failures into one set. The set matches whole texts, so a message that
 * differs by a single character is not found in it.
 */
namespace Oravine.Game.Base.Realtime;

/// <summary>The fixed texts of the real-time channel.</summary>
public static class WebSocketConst
{
    /// <summary>
    /// WebSocketErrorHandling subscribes to this topic and logs what arrives there.
    /// </summary>
    public const string BackendErrorsTopic = "backend-errors";
    public const string BackendCheatsTopic = "BE-Cheats";

    /// <summary>The tag of the channel's log lines.</summary>
    public const string WebSocket = "WebSocket";

    /// <summary>
    /// This text and the five after it enter BlackListLogs twice: bare, and as "One or more errors
    /// occurred. (...)", the message an AggregateException gives around a single inner error. A new
    /// text of this kind must be added to that array as well.
    /// </summary>
    public const string HeaderCouldNotBeRead = "The header part of a frame could not be read.";
    public const string NetworkSubsystemDown = "Unable to read data from the transport connection: Network subsystem is down.";
    public const string ConnectionTimedOut = "Unable to read data from the transport connection: Connection timed out.";
    public const string ConnectionResetByPeer = "Unable to read data from the transport connection: Connection reset by peer.";
    public const string CouldNotResolveHost = "Could not resolve host 'localhost'";
    public const string SocketHasBeenShutDown = "Unable to write data to the transport connection: The socket has been shut down.";
    /// <summary>
    /// This text and the next three enter the set in their bare form only, which makes 6 × 2 + 4 =
    /// 16 entries.
    /// </summary>
    public const string UnexpectedError = "Unexpected Error!";
    public const string RequestAborted = "Request Aborted!";
    public const string ConnectTimedOutBest = "Connection Timed Out!";
    public const string RequestTimedOut = "Processing the request Timed Out!";

    internal const string Metric = "ws_client";
    internal const string AlreadyOpen = "Trying to open a WebSocket connection when a connection already exists";
    internal const string TryOpen = "Try open WebSocket connection";
    internal const string AlreadyClosed = "Close - WebSocket Implementation already null!";

    /// <summary>Ordinary failures of a network, which are not worth a report.</summary>
    public static readonly IReadOnlySet<string> BlackListLogs =
        new[] { HeaderCouldNotBeRead, NetworkSubsystemDown, ConnectionTimedOut, ConnectionResetByPeer, CouldNotResolveHost, SocketHasBeenShutDown }
            .SelectMany(text => new[] { text, $"One or more errors occurred. ({text})" })
            .Concat([UnexpectedError, RequestAborted, ConnectTimedOutBest, RequestTimedOut])
            .ToHashSet();
}
