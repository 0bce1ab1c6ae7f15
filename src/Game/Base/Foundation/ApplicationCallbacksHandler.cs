using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Sessions;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Base.Foundation;

/// <summary>Tells the game when the player leaves the window, and when the lobby has the player back.</summary>
public sealed class ApplicationCallbacksHandler(
    IGameStateManager gameState, SessionTracker sessions, IAppCycleAnalyticsService analytics) : IService, ITickable, IDisposable
{
    private bool _hasStarted;

    public Task InitializeAsync()
    {
        Platform.Paused += OnApplicationPause;
        Platform.FocusChanged += OnApplicationFocus;
        Platform.Quitting += sessions.OnApplicationQuit;
        return Task.CompletedTask;
    }

    /// <summary>The session begins with the first frame, when all that its events tell of has been started.</summary>
    public void Tick()
    {
        if (_hasStarted)
            return;

        _hasStarted = true;
        sessions.OnAppForeground();
    }

    public Task DeinitializeAsync()
    {
        Dispose();
        return Task.CompletedTask;
    }

    /// <summary>The window outlives the game, also one that ends without a farewell.</summary>
    public void Dispose()
    {
        Platform.Paused -= OnApplicationPause;
        Platform.FocusChanged -= OnApplicationFocus;
        Platform.Quitting -= sessions.OnApplicationQuit;
    }

    private static void OnApplicationFocus(bool hasFocus) => SignalBus.Get<OnApplicationFocusSignal>().Invoke(hasFocus);

    private void OnApplicationPause(bool isPaused)
    {
        // Reported first, since the signal makes the log send what it holds.
        sessions.OnApplicationPause(isPaused);
        if (isPaused)
            analytics.SendSessionEndStat("exit_to_background");
        SignalBus.Get<OnApplicationPauseSignal>().Invoke(isPaused);
        if (isPaused)
            return;

        analytics.SendReturnFromBackgroundStat();
        InvokeReturnFromBackground();
    }

    private void InvokeReturnFromBackground()
    {
        if (gameState.GameState == GameState.LOBBY && UIContainer.Instance?.ScreenManager.IsLobbySwipeScreenActive() == true)
            SignalBus.Get<ReturnFromBackgroundSignal>().Invoke();
    }
}
