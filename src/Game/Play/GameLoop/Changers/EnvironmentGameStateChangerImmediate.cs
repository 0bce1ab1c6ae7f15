namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>Changes from one frame to the next.</summary>
public sealed class EnvironmentGameStateChangerImmediate(EnvironmentGameStateChangerParams with) : EnvironmentGameStateChanger(with)
{
    public override Task EnterLevel(LevelEntranceDetails details)
    {
        if (BuildLevel(details))
            StartLevel(details);
        return Task.CompletedTask;
    }

    public override Task ReturnToLobby()
    {
        OpenLobby();
        return Task.CompletedTask;
    }

    public void RestartLevel()
    {
        Root.ScreenManager.CloseAllScreens();
        Try(Game.LevelManager!.LevelRestart, new(Game.GameState));
    }
}
