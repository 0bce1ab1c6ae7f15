namespace Oravine.Game.Base.Realtime;

/// <summary>
/// How features talk to the backend over the socket. What is sent while the connection is down follows when it is back;
/// what is sent while the game is offline is dropped. Payloads are written with the names that their types declare.
/// </summary>
public interface IWebsocketRequestService
{
    /// <summary>Asks and waits for the reply. With <see cref="WebSocketIncomingMessage"/> as the type, the reply comes as it is.</summary>
    /// <param name="timeout">Seconds of real time for each attempt.</param>
    /// <param name="retryCount">The number of attempts, the first included.</param>
    /// <param name="extraData">More entries for the message's metadata.</param>
    Task<WebsocketRequestResult<T>> Request<T>(
        string topic, string action, object? payload, float timeout = 5f, int retryCount = 3, IReadOnlyDictionary<string, string?>? extraData = null);

    void Send(string topic, string action, object? payload);

    /// <summary>Sends with more entries in the message's metadata.</summary>
    void SendWithExtraData(string topic, string action, object? payload, IReadOnlyDictionary<string, string?>? extraData);
}
