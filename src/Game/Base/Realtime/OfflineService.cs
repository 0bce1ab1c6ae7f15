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
    : IOfflineService, IService, ITickable
{
    private const string AllowedKey = "offline_mode_toggle";

    private GameplayMode? _pendingMode;
    private float _gracePeriodTimer;

    // The switch comes with the configuration and must be known before it arrives again.
    public bool IsEnable => Preferences.Current.GetInt(AllowedKey) == 1;

    public GameplayMode CurrentMode { get; private set; }

    public bool IsOffline => IsEnable && CurrentMode == GameplayMode.Offline;

    public bool IsOnline => CurrentMode == GameplayMode.Online;

    public bool OfflineModeIsReadyToUse => IsEnable && storage.IsValidData();

    public Task InitializeAsync()
    {
        SignalBus.Get<WebSocketConnectedSignal>().Subscribe(OnWebSocketConnected);
        SignalBus.Get<WebSocketDisconnectedSignal>().Subscribe(OnWebSocketDisconnected);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<WebSocketConnectedSignal>().Unsubscribe(OnWebSocketConnected);
        SignalBus.Get<WebSocketDisconnectedSignal>().Unsubscribe(OnWebSocketDisconnected);
        return Task.CompletedTask;
    }

    public void Tick()
    {
        if (_pendingMode is not { } mode || !IsEnable)
            return;

        _gracePeriodTimer += Stage.Clock.Delta;
        if (_gracePeriodTimer < GracePeriod(mode))
            return;

        _pendingMode = null;
        if (mode == GameplayMode.Online)
            EnterOnlineMode();
        else
            EnterOfflineMode();
    }

    public void OnLoginFailure()
    {
        logger.Info("Login failed - entering offline mode", LogTag);
        _pendingMode = null;
        EnterOfflineMode();
    }

    /// <summary>Goes offline without looking for the data.</summary>
    public void ForceEnterOfflineMode()
    {
        logger.Info("Force entering offline mode", LogTag);
        _pendingMode = null;
        ChangeMode(GameplayMode.Offline);
    }

    /// <summary>A login succeeded: nothing more is to be waited for on the way back online.</summary>
    public void OnLoginSuccess()
    {
        if (_pendingMode != GameplayMode.Online)
            return;

        _pendingMode = null;
        EnterOnlineMode();
    }

    private float GracePeriod(GameplayMode mode) => mode == GameplayMode.Online
        ? configDefaults.GetClientDefault("offline_to_online_delay_seconds", 5f)
        : configDefaults.GetClientDefault("online_to_offline_delay_seconds", 10f);

    private void OnWebSocketConnected()
    {
        Preferences.Current.Set(AllowedKey, configDefaults.GetToggle("enable_offline_mode", false) ? 1 : 0);
        Preferences.Current.Flush();
        if (!IsEnable)
            return;

        if (_pendingMode == GameplayMode.Offline)
            _pendingMode = null;
        else if (CurrentMode == GameplayMode.Offline)
            StartGracePeriod(GameplayMode.Online);
    }

    // On the way back online a lost channel changes nothing; the next loss starts a period of its own.
    private void OnWebSocketDisconnected()
    {
        if (IsEnable && CurrentMode == GameplayMode.Online)
            StartGracePeriod(GameplayMode.Offline);
    }

    private void StartGracePeriod(GameplayMode mode)
    {
        if (_pendingMode == mode)
            return;

        logger.Info($"Starting grace period for {mode.ToString().ToLowerInvariant()} transition", LogTag);
        _pendingMode = mode;
        _gracePeriodTimer = 0;
    }

    private void EnterOfflineMode()
    {
        if (storage.IsValidData())
        {
            ChangeMode(GameplayMode.Offline);
            return;
        }

        logger.Warning("Cannot enter offline mode: required data is missing or client version changed", LogTag);
        SignalBus.Get<EnterOfflineFailedSignal>().Invoke("Required data is missing or outdated");
    }

    private void EnterOnlineMode()
    {
        ChangeMode(GameplayMode.Online);
        SignalBus.Get<OfflineModeSyncSignal>().Invoke();
    }

    private void ChangeMode(GameplayMode mode)
    {
        CurrentMode = mode;
        logger.Info($"The game is {mode.ToString().ToLowerInvariant()}", LogTag);
        SignalBus.Get<OfflineModeChangedSignal>().Invoke(mode);
    }
}
