using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using static Oravine.Game.Base.Realtime.OfflineModeConsts;

namespace Oravine.Game.Base.Realtime;

/// <summary>
/// Changes between online and offline play. The state of the real-time channel counts only after a period of grace;
/// what the start finds out about the connection counts at once.
/// </summary>
public sealed class OfflineService(ILogger logger, IConfigDefaultsService configDefaults, IOfflineStorageService storage)
    : IOfflineService, IListener, ITickable
{
    public const string EnableOfflineModeKey = "enable_offline_mode";
    public const string OnlineToOfflineDelaySecondsKey = "online_to_offline_delay_seconds";
    public const string OfflineToOnlineDelaySecondsKey = "offline_to_online_delay_seconds";

    private const string AllowedKey = "offline_mode_toggle";
    private const float DefaultOnlineToOfflineDelaySeconds = 10;
    private const float DefaultOfflineToOnlineDelaySeconds = 5;
    private const float StatusLogIntervalSeconds = 1;

    private GameplayMode? _pendingMode;
    private float _gracePeriodTimer;
    private float _lastStatusLogTime;
    private bool _isWebSocketConnected;

    // The switch comes with the configuration and must be known before it arrives again.
    public bool IsEnable => Preferences.Current.GetInt(AllowedKey) == 1;

    public GameplayMode CurrentMode { get; private set; }

    public bool IsOffline => IsEnable && CurrentMode == GameplayMode.Offline;

    public bool IsOnline => CurrentMode == GameplayMode.Online;

    public bool OfflineModeIsReadyToUse => IsEnable && storage.IsValidData();

    private string Status =>
        $"Mode: {CurrentMode}, IsPendingOnline: {_pendingMode == GameplayMode.Online}, IsPendingOffline: {_pendingMode == GameplayMode.Offline}";

    public void Listen(Subscriptions signals) =>
        signals.On<WebSocketConnectedSignal>(OnWebSocketConnected).On<WebSocketDisconnectedSignal>(OnWebSocketDisconnected);

    public void Tick()
    {
        if (_pendingMode is not { } mode || !IsEnable)
            return;

        _gracePeriodTimer += Stage.Clock.Delta;
        LogStatusNowAndThen();
        if (_gracePeriodTimer < GracePeriod(mode))
            return;

        if (mode == GameplayMode.Offline)
        {
            EnterOfflineMode();
            return;
        }

        EnterOnlineMode();

        // The channel was lost again on the way back, and nobody will say so a second time.
        if (!_isWebSocketConnected)
            StartGracePeriod(GameplayMode.Offline);
    }

    public void OnLoginFailure()
    {
        logger.Info("Login failed - entering offline mode", LogTag);
        EnterOfflineMode();
    }

    /// <summary>The login that was to lead back online has failed.</summary>
    public void TriggerOfflineModeFromVerification()
    {
        logger.Info("Login verification failed - entering offline mode", LogTag);
        EnterOfflineMode();
    }

    /// <summary>Goes offline without looking for the data.</summary>
    public void ForceEnterOfflineMode()
    {
        logger.Info("Force entering offline mode", LogTag);
        ChangeMode(GameplayMode.Offline);
    }

    /// <summary>The start has found that it can't go on offline after all, and asks the backend again.</summary>
    public void GiveUpOfflineMode()
    {
        if (CurrentMode == GameplayMode.Offline)
            ChangeMode(GameplayMode.Online);
    }

    /// <summary>A login succeeded: nothing more is to be waited for on the way back online.</summary>
    public void OnLoginSuccess()
    {
        if (_pendingMode != GameplayMode.Online)
            return;

        logger.Info("Login successful during offline→online verification - entering online mode", LogTag);
        EnterOnlineMode();
    }

    /// <summary>Ends a period of grace, in whichever direction; the mode stays.</summary>
    public void CancelOnlineTransition()
    {
        if (_pendingMode is { } mode)
            logger.Info($"Cancelled pending {NameOf(mode)} transition", LogTag);
        _pendingMode = null;
    }

    private static string NameOf(GameplayMode mode) => mode == GameplayMode.Online ? "online" : "offline";

    private float GracePeriod(GameplayMode mode) => mode == GameplayMode.Online
        ? configDefaults.GetClientDefault(OfflineToOnlineDelaySecondsKey, DefaultOfflineToOnlineDelaySeconds)
        : configDefaults.GetClientDefault(OnlineToOfflineDelaySecondsKey, DefaultOnlineToOfflineDelaySeconds);

    private void LogStatusNowAndThen()
    {
        _lastStatusLogTime += Stage.Clock.Delta;
        if (_lastStatusLogTime < StatusLogIntervalSeconds)
            return;

        _lastStatusLogTime = 0;
        logger.Info($"Connection lost - {Status}, GracePeriodTimer: {_gracePeriodTimer:F1}s, WebSocketConnected: {_isWebSocketConnected}", LogTag);
    }

    private void OnWebSocketConnected()
    {
        Preferences.Current.Set(AllowedKey, configDefaults.GetToggle(EnableOfflineModeKey, false) ? 1 : 0);
        Preferences.Current.Flush();
        if (!IsEnable)
            return;

        _isWebSocketConnected = true;
        logger.Info($"WebSocket connected - {Status}", LogTag);
        if (CurrentMode == GameplayMode.Offline)
        {
            StartGracePeriod(GameplayMode.Online);
        }
        else if (_pendingMode == GameplayMode.Offline)
        {
            logger.Info("WebSocket reconnected during grace period - canceling offline transition", LogTag);
            _pendingMode = null;
        }
    }

    // On the way back online a lost channel changes nothing; the next loss starts a period of its own.
    private void OnWebSocketDisconnected()
    {
        if (!IsEnable)
            return;

        _isWebSocketConnected = false;
        if (CurrentMode == GameplayMode.Online)
            StartGracePeriod(GameplayMode.Offline);
    }

    private void StartGracePeriod(GameplayMode mode)
    {
        if (_pendingMode == mode)
            return;

        logger.Info($"Starting grace period for {NameOf(mode)} transition", LogTag);
        _pendingMode = mode;
        _gracePeriodTimer = 0;
    }

    private void EnterOfflineMode()
    {
        _pendingMode = null;
        if (storage.IsValidData())
        {
            ChangeMode(GameplayMode.Offline);
            logger.Info("Successfully entered offline mode", LogTag);
            return;
        }

        logger.Warning("Cannot enter offline mode: required data is missing or client version changed", LogTag);
        SignalBus.Get<EnterOfflineFailedSignal>().Invoke("Required data is missing or outdated");
    }

    private void EnterOnlineMode()
    {
        ChangeMode(GameplayMode.Online);
        SignalBus.Get<OfflineModeSyncSignal>().Invoke();
        logger.Info("Successfully entered online mode - triggering sync", LogTag);
    }

    private void ChangeMode(GameplayMode mode)
    {
        (CurrentMode, _pendingMode) = (mode, null);
        SignalBus.Get<OfflineModeChangedSignal>().Invoke(mode);
    }
}
