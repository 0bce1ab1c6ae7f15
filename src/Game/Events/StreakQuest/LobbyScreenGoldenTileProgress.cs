namespace Oravine.Game.Events.StreakQuest;

/// <summary>The quest's bar, as the lobby sees it. The lobby finds it among its widgets.</summary>
public abstract class LobbyScreenGoldenTileProgress : Component, IGoldenTileAnimationView
{
    /// <summary>Starts the quest if its time has come, and shows the bar if it runs.</summary>
    public abstract void Initialize();

    /// <summary>Shows or hides the bar after the game went online or offline.</summary>
    public abstract void TryInitializeGoldenTileUI();

    public abstract void Deactivate();

    public abstract bool IsFull();

    public abstract void StartLobbyReturnAnimation(Action onComplete, bool isReturnToLobby);
}
