namespace Oravine.Game.Base.Analytics.FrameRate;

/// <summary>What the player was doing while frames were measured.</summary>
public enum GamePhase
{
    None = 0,
    Lobby = 1,
    Game = 2,
    Quest = 3,
}

/// <summary>Measures how long frames take, for each phase of the game.</summary>
public interface IFpsTrackerService
{
    void SetGamePhase(GamePhase gamePhase);

    void OnApplicationPause(bool pauseStatus);
}
