using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.GameLoop.Changers;

namespace Oravine.Harness;

/// <summary>Changes between lobby and level within one call, for tests and pictures of what comes after.</summary>
public static class ShortCuts
{
    private static GameStateManager Game => QiroApplication.RootContainer.Resolve<GameStateManager>();

    /// <summary>Enters without the curtain. The way back is the one that the game would take.</summary>
    public static void EnterLevelNow(this EnvironmentManager _, LevelEntranceDetails details)
    {
        Game.SetGameState(details.gameState);
        QiroApplication.RootContainer.Resolve<IFpsTrackerService>().SetGamePhase(details.gameState == GameState.DAILYQUEST ? GamePhase.Quest : GamePhase.Game);
        Game.CreateLevelManager(details.gameState);
        QiroApplication.RootContainer.Resolve<EnvironmentGameStateController>()
            .EnterLevel(QiroApplication.RootContainer.Create<Changer>(details.gameState), details).Forget();
    }

    /// <summary>Opens the lobby without the curtain, wherever the player is.</summary>
    public static void ReturnToLobbyNow(this EnvironmentManager _)
    {
        QiroApplication.RootContainer.Resolve<EnvironmentGameStateController>().Changer?.StopTransition();
        QiroApplication.RootContainer.Create<Changer>(Game.GameState).ReturnNow();
    }

    /// <summary>The game's own way home.</summary>
    public static Task ReturnToLobby(this EnvironmentManager _) => Game.ReturnToLobbyAccordingToGameState(Game.LevelState);

    private sealed class Changer(EnvironmentGameStateChangerParams with, GameState gameState, EnvironmentGameStateChangerFactory changers)
        : EnvironmentGameStateChanger(with, gameState)
    {
        private readonly GameState _gameState = gameState;

        public override Task EnterLevel(LevelEntranceDetails details)
        {
            LeaveScreens();
            LoadUIState();
            Root.ScreenManager.CloseAllScreensNow();
            if (TryInitializeLevel(details))
                TryStartLevel(details);
            return Task.CompletedTask;
        }

        public override Task ReturnToLobby(ScreenArguments arguments, GameState lastGameState, LevelState levelState)
        {
            var usual = changers.Create(_gameState);
            QiroApplication.RootContainer.Resolve<EnvironmentGameStateController>().Changer = usual;
            return usual.ReturnToLobby(arguments, lastGameState, levelState);
        }

        public void ReturnNow()
        {
            With.FrameRate.SetGamePhase(GamePhase.Lobby);
            BeginReturn();
            OpenLobby(new());
            if (_gameState == GameState.LOBBY)
                With.Actions.ChangeSequenceKind(SequenceKind.Lobby);
            else
                HandleBackToLobbyActions(new(), _gameState);
        }
    }
}
