using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Realtime;

/// <summary>Goes by how long the socket has been silent, and drives the offline mode by that. An idle socket needs pings to pass.</summary>
public sealed class WsInternetReachabilityCheckStrategy : IInternetReachabilityCheckStrategy
{
    private const long MessageTimeoutMilliseconds = 5000;

    private readonly ITimeProvider _time;
    private readonly IWebSocketService _socket;
    private readonly IConfigDefaultsService _configDefaults;
    private readonly Subscriptions _subscriptions = new();
    private bool _isLoggedIn;
    private bool _isPaused = Platform.IsPaused;
    private double _graceStartTime = double.NegativeInfinity;
    private long _lastRetrievedTimeFromSocket;
    private long _lastEvaluatedMessageReceivedTime;

    public WsInternetReachabilityCheckStrategy(ITimeProvider time, IWebSocketService socket, IConfigDefaultsService configDefaults)
    {
        (_time, _socket, _configDefaults) = (time, socket, configDefaults);
        _subscriptions
            .On<OnAuthenticationFinishedSignal>(() => _isLoggedIn = true)
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause);
    }

    public event Action<bool>? OnConnectionStateChanged;

    public bool IsConnected { get; private set; }

    public bool IsDetermined { get; private set; }

    private bool IsInGracePeriod =>
        _configDefaults.GetToggle("connection_lost_grace_period", false)
        && Stage.Clock.RealTime - _graceStartTime <= _configDefaults.GetClientDefault("ws_disconnect_grace_seconds", 5);

    public void Tick()
    {
        // A minimised window still runs frames, but its socket is closed on purpose.
        if (!_isLoggedIn || _isPaused)
            return;

        var lastMessage = _socket.LastMessageReceived;
        if (lastMessage != _lastRetrievedTimeFromSocket)
            _lastRetrievedTimeFromSocket = _lastEvaluatedMessageReceivedTime = lastMessage;
        if (IsInGracePeriod)
            return;

        var isConnected = _time.ServerTimeInMilliseconds - _lastEvaluatedMessageReceivedTime <= MessageTimeoutMilliseconds;
        if (IsDetermined && isConnected == IsConnected)
            return;

        (IsConnected, IsDetermined) = (isConnected, true);
        OnConnectionStateChanged?.Invoke(isConnected);
        if (isConnected)
            SignalBus.Get<WebSocketConnectedSignal>().Invoke();
        else
            SignalBus.Get<WebSocketDisconnectedSignal>().Invoke();
    }

    public void Dispose() => _subscriptions.Clear();

    private void OnApplicationPause(bool isPaused)
    {
        _isPaused = isPaused;
        if (isPaused || !_isLoggedIn || !IsConnected)
            return;

        // The silence counts from now, whatever came in just before the pause.
        _graceStartTime = Stage.Clock.RealTime;
        _lastRetrievedTimeFromSocket = _socket.LastMessageReceived;
        _lastEvaluatedMessageReceivedTime = _time.ServerTimeInMilliseconds;
    }
}
