/*
 * Turns the connection signals into a banner for a weak connection and a pop-up for a lost one.
 * OnCreate injects the services, registers this component as the service's ConnectionLostView and
 * subscribes; from then on the two ShouldDisplay methods decide whether a signal may be shown.
 * _isConnectionLostPopupOpened is set when the pop-up opens and cleared by the pop-up through
 * ResetOpenConnectionLostPopupState. In between, the banner stays hidden and further loss signals
 * are ignored.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Connection;

/// <summary>Shows the weak connection's banner and the lost connection's pop-up, unless the game can go offline instead.</summary>
public sealed class ConnectionStateController(WeakConnectionBanner weakConnectionView) : Component, IConnectionLostView
{
    private IConnectionCheckService _connection = null!;
    private IOfflineService _offline = null!;
    private IConfigDefaultsService _configDefaults = null!;
    private IGameStateManager _gameState = null!;
    private IPopupService _popups = null!;
    private IMetricsReporter _metrics = null!;
    private LiveEventAnalyticsService _analytics = null!;
    private ConnectionStateMetrics? _weakConnectionMetrics;
    private ConnectionStateMetrics? _lostConnectionMetrics;
    private bool _isConnectionLostPopupOpened;

    private bool ShowsInLevel => _configDefaults.GetToggle(ConnectionCheckConst.ConnectionLostOverWebsocketToggle, false);

    /// <summary>
    /// Inside a level the signals are held back unless the toggle, off by default, is on. Direct
    /// calls to the public Show methods skip this test.
    /// </summary>
    private bool MayInterrupt => ShowsInLevel || !_gameState.IsInLevel;

    public static SceneObject Build()
    {
        var banner = new WeakConnectionBanner();
        return new Slot("ConnectionState")
        {
            Inset = default,
            Content = [banner, new Canvas { OverrideSorting = true, Layer = SortingLayers.WeakConnection }, new ConnectionStateController(banner)],
        };
    }

    [Inject]
    public void Inject(
        IConnectionCheckService connection,
        IOfflineService offline,
        IConfigDefaultsService configDefaults,
        IGameStateManager gameState,
        IPopupService popups,
        IMetricsReporter metrics,
        LiveEventAnalyticsService analytics) =>
        (_connection, _offline, _configDefaults, _gameState, _popups, _metrics, _analytics) =
        (connection, offline, configDefaults, gameState, popups, metrics, analytics);

    /// <summary>
    /// True means that the pop-up was opened and runs the action after a successful retry. On false
    /// the action is not run, and the caller has to go on by itself.
    /// </summary>
    public bool TryShowInternetConnectionLostPopup(string impressionSource, Action? onCompleteAction)
    {
        if (!_connection.IsActive() || _connection.GetConnectionState() || _offline.OfflineModeIsReadyToUse)
            return false;

        ShowConnectionLostPopup(impressionSource, onCompleteAction);
        return true;
    }

    public void ShowConnectionLostPopup(string impressionSource, Action? onCompleteAction)
    {
        // Offline play counts as success here: the action runs at once and no pop-up opens.
        if (_offline.OfflineModeIsReadyToUse)
        {
            onCompleteAction?.Invoke();
            return;
        }

        // The flag is set but not tested here, so a call while the pop-up is open hands the screen
        // manager new arguments; only the signal handler filters repeats.
        _isConnectionLostPopupOpened = true;
        weakConnectionView.Hide();
        UIContainer.Instance!.ScreenManager.OpenScreen(ConnectionLostPopup.Name, new ConnectionLostPopupScreenArguments(onCompleteAction));
        _analytics.SendConnectionLostImpressionStat(impressionSource);
        (_lostConnectionMetrics ??= new(_metrics, ConnectionStateMetrics.LostConnection, impressionSource)).Send();
    }

    public void ResetOpenConnectionLostPopupState() => _isConnectionLostPopupOpened = false;

    public void ShowTechnicalErrorPopup(string errorDescription, string reason, string impressionSource, Action? onRetry)
    {
        var data = QiroApplication.RootContainer.Create<TechnicalErrors>().Report(errorDescription, reason, impressionSource, onRetry);
        _popups.ShowAsync(TechnicalErrorPopup.PopupAsset, data).Forget(TechnicalErrors.LogTag);
    }

    protected override void OnCreate()
    {
        // Comes first, because the lines below use the injected services.
        QiroApplication.RootContainer.Inject(this);
        _connection.ConnectionLostView = this;
        Subscriptions.Of(this)
            .On(SignalBus.Get<OnWeakConnectionSignal>(), ShouldDisplayWeakConnectionPopup)
            .On(SignalBus.Get<OnConnectionLostSignal>(), ShouldDisplayConnectionLostPopup)
            .On(SignalBus.Get<GameStateChangedSignal>(), ChangeState);
        KeepRetryCooldown();
    }

    protected override void OnDestroy()
    {
        // Another controller may have registered itself meanwhile, and its entry must stay.
        if (_connection.ConnectionLostView == this)
            _connection.ConnectionLostView = null;
    }

    // The next start needs it before any configuration has arrived.
    private void KeepRetryCooldown()
    {
        // -1 stands for a missing value and leaves the number kept earlier. 0 is a real setting
        // and is stored, so that retry is free at once. RetryCooldown.Begin reads the number back
        // from the preferences.
        var seconds = _configDefaults.GetClientDefault(RetryCooldown.CooldownConfigKey, -1);
        if (seconds < 0)
            return;

        Preferences.Current.Set(RetryCooldown.CooldownConfigKey, seconds);
        Preferences.Current.Flush();
    }

    private void ChangeState(GameState previous, GameState current)
    {
        // Takes away a banner that is already on screen when one of these states begins;
        // MayInterrupt is asked only when a signal comes.
        if (!ShowsInLevel && current is (GameState.NORMALSEQUENCE or GameState.DAILYQUEST))
            weakConnectionView.Hide();
    }

    private void ShouldDisplayWeakConnectionPopup(bool shouldShow, string impressionSource)
    {
        // Any reason against showing also hides the banner of an earlier signal, so a signal with
        // shouldShow false is what ends it.
        if (!shouldShow || !MayInterrupt || _isConnectionLostPopupOpened || _offline.OfflineModeIsReadyToUse)
        {
            weakConnectionView.Hide();
            return;
        }

        weakConnectionView.Show();
        _analytics.SendWeakConnectionImpressionStat(impressionSource);
        (_weakConnectionMetrics ??= new(_metrics, ConnectionStateMetrics.WeakConnection, impressionSource)).Send();
    }

    private void ShouldDisplayConnectionLostPopup(string impressionSource)
    {
        // A loss signalled at the wrong moment is dropped, not queued. No action is passed, so a
        // successful retry just closes the pop-up.
        if (MayInterrupt && !_isConnectionLostPopupOpened)
            ShowConnectionLostPopup(impressionSource, null);
    }
}
