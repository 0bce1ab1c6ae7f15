using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop.Changers;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Leads from the lobby into levels and back, through a curtain unless the configuration does without one.</summary>
public sealed class EnvironmentManager(EnvironmentGameStateChangerFactory changers, EnvironmentGameStateController controller)
{
    public bool IsCurtainClosing => controller.Changer is { IsCurtainClosing: true };

    /// <summary>For the game state manager, which has made the level's manager.</summary>
    public Task EnterLevel(LevelEntranceDetails details) => controller.EnterLevel(changers.Create(details.gameState), details);

    public Task ReturnToLobbyFromNormal(ScreenArguments arguments, LevelState levelState) =>
        controller.ReturnToLobby(arguments, GameState.NORMALSEQUENCE, levelState);

    public Task ReturnToLobbyFromDaily(ScreenArguments arguments, LevelState levelState) =>
        controller.ReturnToLobby(arguments, GameState.DAILYQUEST, levelState);

    /// <summary>Begins the next level in the place of the one that was just won. False when it could not be built, and the lobby opens.</summary>
    public bool ContinueToNextLevel(LevelEntranceDetails details) => controller.Changer?.ContinueToNextLevel(details) == true;

    /// <summary>Another try at the level that was just lost. False when it could not be built, and the lobby opens.</summary>
    public bool RestartLevel() => controller.Changer?.RestartLevel() == true;
}
