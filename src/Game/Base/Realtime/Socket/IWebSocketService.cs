namespace Oravine.Game.Base.Realtime;

/// <summary>The one socket to the backend. Features send through <see cref="IWebsocketRequestService"/>, which loses nothing in a gap.</summary>
public interface IWebSocketService
{
    bool IsOpen { get; }

    bool IsTryingToConnect { get; }

    /// <summary>When the backend was last heard, in milliseconds since 1970 on the server's clock; 0 before that.</summary>
    long LastMessageReceived { get; }

    /// <summary>Returns at once; the outcome arrives as an event.</summary>
    void OpenConnection();

    void CloseConnection();

    /// <summary>Drops the message while the connection isn't open.</summary>
    void Send(WebSocketRequestMessage message);
}

/// <summary>What happens to the socket, told on the main thread.</summary>
public interface IWebSocketEvents
{
    event Action? OnOpen;

    /// <summary>The backend closed the connection: the close code.</summary>
    event Action<ushort>? OnClose;

    /// <summary>A short reason, fit for a metric's dimension.</summary>
    event Action<string>? OnErrorMetrics;

    /// <summary>A message and the exception's text.</summary>
    event Action<string, string?>? OnError;

    /// <summary>Null for the frame "null".</summary>
    event Action<WebSocketIncomingMessage?>? MessageReceived;
}

/// <summary>One way to carry the socket's frames. It never reconnects by itself.</summary>
public interface IWebSocketWrapper : IWebSocketService, IWebSocketEvents;
