using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Base.Foundation;

/// <summary>Tells the game when the player leaves the window, and when the lobby has the player back.</summary>
public sealed class ApplicationCallbacksHandler(IGameStateManager gameState) : IService, IDisposable
{
    public Task InitializeAsync()
    {
        Platform.Paused += OnApplicationPause;
        Platform.FocusChanged += OnApplicationFocus;
        return Task.CompletedTask;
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
    }

    private static void OnApplicationFocus(bool hasFocus) => SignalBus.Get<OnApplicationFocusSignal>().Invoke(hasFocus);

    private void OnApplicationPause(bool isPaused)
    {
        SignalBus.Get<OnApplicationPauseSignal>().Invoke(isPaused);
        if (!isPaused && gameState.GameState == GameState.LOBBY && UIContainer.Instance?.ScreenManager.IsLobbySwipeScreenActive() == true)
            SignalBus.Get<ReturnFromBackgroundSignal>().Invoke();
    }
}
