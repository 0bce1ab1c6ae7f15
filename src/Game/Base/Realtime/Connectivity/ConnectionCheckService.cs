/*
 * Turns the plain signal that the connection was lost or found into graded warnings. The signal
 * handler keeps the current state, and Tick adds up time while it is lost, comparing the sum with
 * the configured delays. One flag for each warning stops it from being raised again on later
 * ticks, and only a restored connection clears the flags and the sum.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Realtime;

/// <summary>Counts the game time without a connection, and asks first for the banner, then for the pop-up, once for each loss.</summary>
public sealed class ConnectionCheckService : IConnectionCheckService, IListener, ITickable
{
    private const string TimeSource = "ConnectionCheckService_CheckElapsedTimeSinceConnectionLost";
    private const string ResetSource = "ConnectionCheckService_ResetPopupAndConnectionState";

    private readonly OnlineOnlyConfigDataSaveLoad _configuration = new();
    /// <summary>
    /// Starts as true so that no time is counted before the first signal of a loss.
    /// </summary>
    private bool _isConnected = true;
    private float _elapsedTime;
    private ConnectionHealthKind _connectionHealthKind;
    private bool _isWeakConnectionPopupOpened;
    private bool _isConnectionLostPopupOpened;

    public IConnectionLostView? ConnectionLostView { get; set; }

    public bool IsActive() => _configuration.Load().online_mode;

    public bool GetConnectionState() => _isConnected;

    public ConnectionHealthKind GetConnectionHealthKind() => _connectionHealthKind;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<InternetStatusChangedSignal>(), OnInternetConnectionChange);

    public void Tick()
    {
        // Time spent while the feature is inactive is not added, so a loss that began earlier
        // counts only from activation.
        if (_isConnected || !IsActive())
            return;

        _elapsedTime += Stage.Clock.Delta;
        var delays = _configuration.Load();
        // At most one warning is raised per tick. With delays of 3 and 10 seconds and short ticks,
        // the banner is asked for at 3 and the pop-up at 10.
        if (_elapsedTime >= delays.connectionLostPopUpDelay && !_isConnectionLostPopupOpened)
        {
            (_connectionHealthKind, _isConnectionLostPopupOpened) = (ConnectionHealthKind.Offline, true);
            SignalBus.Get<OnConnectionLostSignal>().Invoke(TimeSource);
        }
        else if (_elapsedTime >= delays.weakConnectionAlertDelay && !_isWeakConnectionPopupOpened)
        {
            (_connectionHealthKind, _isWeakConnectionPopupOpened) = (ConnectionHealthKind.Weak, true);
            SignalBus.Get<OnWeakConnectionSignal>().Invoke(true, TimeSource);
        }
    }

    private void OnInternetConnectionChange(bool isConnected)
    {
        // A loss changes only this flag. The health kind keeps its last value until a delay has
        // passed, and a repeated loss signal does not restart the count.
        _isConnected = isConnected;
        if (!isConnected)
            return;

        (_isWeakConnectionPopupOpened, _isConnectionLostPopupOpened, _elapsedTime) = (false, false, 0);
        _connectionHealthKind = ConnectionHealthKind.Online;
        // Sent on every report of a connection, even when no banner had been asked for.
        SignalBus.Get<OnWeakConnectionSignal>().Invoke(false, ResetSource);
    }
}
