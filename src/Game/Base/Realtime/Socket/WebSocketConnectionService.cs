/*
 * Keeps a socket open for as long as one is wanted. Opening first probes the session and goes on
 * only if that probe is still the current one and succeeded. Tick then counts down either the
 * attempt under way or the wait before the next one, and a successful open resets both. Closing,
 * which pausing the application also does, ends the wish for a connection and leaves Tick idle
 * until the next open. The session id travels in the handshake headers: it is chosen once the
 * profile is fetched and replaced on a reset signal.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Decides when the socket opens and closes, tries again with a growing wait, and owns the session id.</summary>
public sealed class WebSocketConnectionService(
    IWebSocketService socket,
    IWebSocketEvents events,
    IWebSocketConfiguration configuration,
    IWebSocketSessionValidatorService sessionValidator,
    IOfflineBufferProvider offlineBuffer,
    IOfflineBufferSaveLoad offlineBufferSaveLoad) : IWebSocketConnectionService, IService, ITickable
{
    private const string SessionIdHeader = "X-Session-Id";
    private const string NewSessionHeader = "X-New-Session";

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Says that a connection is wanted, not that one exists; it stays true through failures and
    /// timeouts until CloseConnection.
    /// </summary>
    private bool _readyToConnect;
    private float _timeUntilNextConnection = configuration.TimeoutForNextConnection;
    private float _timeUntilConnectionTimeout = configuration.ConnectionTimeout;
    private int _connectionAttemptsNumber;

    // The only probe whose answer still counts.
    private Task<bool>? _probe;

    public Task InitializeAsync()
    {
        _subscriptions
            .On(add => events.OnOpen += add, remove => events.OnOpen -= remove, OnOpen)
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause)
            .On(SignalBus.Get<WebSocketResetSessionSignal>(), OnResetSession)
            .On<OnProfileFetchedSignal>(ChooseSession)
            .On<OnAuthenticationTokenChangedSignal>(OnTokenChanged);
        return Task.CompletedTask;
    }

    public async Task DeinitializeAsync()
    {
        // Unsubscribing comes first, so that a resume or a new token can't reopen the socket
        // during the wait below.
        _subscriptions.Clear();

        // The last messages leave when the disk has what belongs to them.
        await FrameFiles.Current.WhenWritten();
        CloseConnection();
    }

    public void OpenConnection() => ProbeAndOpen().Forget(WebSocketConst.WebSocket);

    public void CloseConnection()
    {
        // An answer still on its way now fails the comparison in ProbeAndOpen, so it can't reopen
        // what is closed here.
        _probe = null;
        _readyToConnect = false;
        CloseSocket();
    }

    public void Tick()
    {
        // A probe under way holds both countdowns, so its time counts neither as connecting nor as
        // waiting.
        if (!_readyToConnect || socket.IsOpen || _probe != null || !configuration.Enabled)
            return;

        if (socket.IsTryingToConnect)
            CountDownToTimeout();
        else
            CountDownToNextAttempt();
    }

    private void CountDownToTimeout()
    {
        _timeUntilConnectionTimeout -= Stage.Clock.Delta;
        if (_timeUntilConnectionTimeout > 0)
            return;

        // Ends only this attempt. _readyToConnect stays set, so the countdown to the next attempt
        // follows once the socket stops connecting.
        socket.CloseConnection();
        _timeUntilConnectionTimeout = configuration.ConnectionTimeout;
    }

    private void CountDownToNextAttempt()
    {
        _timeUntilNextConnection -= Stage.Clock.Delta;
        // The count returns to zero only in OnOpen, so after the last allowed attempt Tick starts
        // no more; a direct OpenConnection still can.
        if (_timeUntilNextConnection > 0 || _connectionAttemptsNumber >= configuration.MaxConnectionAttemptsNumber)
            return;

        OpenConnection();
        _connectionAttemptsNumber++;
        var shortest = configuration.TimeoutForNextConnection;
        // With the fallbacks 2 and 5, the waits after attempts 1, 2 and 3 are 2, 4 and 5 seconds,
        // because 2 to the power of 3 is 8 and gets capped. The outer Max lets the shortest wait
        // win over a smaller cap.
        var grown = MathF.Pow(shortest, _connectionAttemptsNumber);
        _timeUntilNextConnection = Math.Max(shortest, Math.Min(grown, configuration.MaxTimeoutForNextConnection));
    }

    private async Task ProbeAndOpen()
    {
        if (!configuration.Enabled || socket.IsOpen)
            return;

        _readyToConnect = true;
        // A later call overwrites the field, so a call whose probe was replaced meanwhile stops
        // after its await.
        var probe = _probe = sessionValidator.VerifySession();
        var isValid = await probe;
        if (_probe != probe)
            return;

        _probe = null;

        // An attempt that was under way may have come through meanwhile.
        if (!isValid || socket.IsOpen)
            return;

        // Must precede the open, because the handshake takes the headers as they are at that
        // moment.
        configuration.UpdateToken();
        socket.OpenConnection();
    }

    // Every login and every minimising asks for a close; with nothing to close that is not worth a warning.
    private void CloseSocket()
    {
        if (socket.IsOpen || socket.IsTryingToConnect)
            socket.CloseConnection();
    }

    private void OnOpen()
    {
        _connectionAttemptsNumber = 0;
        _timeUntilNextConnection = configuration.TimeoutForNextConnection;
        _timeUntilConnectionTimeout = configuration.ConnectionTimeout;
        // Reconnects from here on continue this session, until CreateSession sets the header to
        // "true" again.
        configuration.AddHeader(NewSessionHeader, "false");
    }

    private void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
            CloseConnection();
        else
            OpenConnection();
    }

    private void OnTokenChanged()
    {
        // The token is sent only in the handshake, so a new one needs a new connection.
        CloseConnection();
        OpenConnection();
    }

    private void OnResetSession(string reason)
    {
        // The new id must be in the headers before the close. The wish to connect remains, so Tick
        // reconnects with it.
        CreateSession(reason);
        socket.CloseConnection();
    }

    private void ChooseSession()
    {
        // A profile fetched again keeps the session already chosen.
        if (configuration.Headers.ContainsKey(SessionIdHeader))
            return;

        if (!configuration.EnableOfflineBuffer || !offlineBuffer.IsBufferExists())
        {
            CreateSession("app_load");
            return;
        }

        // Messages left in the buffer belong to the session saved with them, so it is continued
        // rather than replaced.
        configuration.AddHeader(SessionIdHeader, offlineBuffer.SessionId!);
        configuration.AddHeader(NewSessionHeader, "false");
        configuration.Trace("set_session_id", $"offlineBuffer_{offlineBuffer.SessionId}");
    }

    private void CreateSession(string reason)
    {
        var id = Guid.NewGuid().ToString();
        configuration.AddHeader(SessionIdHeader, id);
        configuration.AddHeader(NewSessionHeader, "true");
        offlineBufferSaveLoad.SaveSessionId(id);
        configuration.Trace("set_session_id", $"{reason}_{id}");
        // Comes last, so that listeners find the new id already in the headers and handed over for
        // saving.
        SignalBus.Get<WebSocketNewSessionSignal>().Invoke();
    }
}
