using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Knows whether the player is in the lobby or in which sort of level, and gives each sort its level manager.</summary>
/// <param name="container">Nearly every service asks for the state, so what is needed of them is taken late.</param>
public sealed class GameStateManager(Container container) : IGameStateManager
{
    public GameState GameState { get; private set; } = GameState.LOBBY;

    public bool IsInLevel => GameState is GameState.NORMALSEQUENCE or GameState.DAILYQUEST;

    public bool IsInLobby => !IsInLevel;

    /// <summary>The manager of the mode that was entered last.</summary>
    public LevelManager? LevelManager { get; private set; }

    /// <summary>How the last attempt stands, whatever its mode.</summary>
    public LevelState LevelState => LevelManager?.LevelState ?? LevelState.LevelCancelled;

    /// <summary>Why the present attempt failed last; none while nothing has gone wrong.</summary>
    public FailReason? LastFailReason { get; set; }

    string IGameStateManager.FailReason => LastFailReason is { } reason ? EnumToText.FailReasonToText(reason) : "not_assigned";

    private EnvironmentManager Environment => container.Resolve<EnvironmentManager>();

    /// <summary>Leaves the lobby for a level. The state changes once the curtain hides the lobby.</summary>
    public Task StartGame(GameState newGameState)
    {
        container.Resolve<IBoosterInventoryService>().ResetTimeLimitedUsageCounts();
        return Environment.EnterLevel(new(newGameState));
    }

    /// <summary>Listeners hear of the change before it is made.</summary>
    public void SetGameState(GameState gameState)
    {
        if (GameState != gameState)
            SignalBus.Get<GameStateChangedSignal>().Invoke(GameState, gameState);
        GameState = gameState;
    }

    /// <summary>Hands the game to the manager of this mode.</summary>
    public LevelManager CreateLevelManager(GameState gameState)
    {
        LevelManager next = gameState switch
        {
            GameState.NORMALSEQUENCE => container.Resolve<VedevIvuveLevelManager>(),
            GameState.DAILYQUEST when container.Resolve<IConfigDefaultsService>().GetToggle("new_daily_puzzle", false) => container.Resolve<DailyPuzzleLevelManager>(),
            GameState.DAILYQUEST => container.Resolve<QuestLevelManager>(),
            _ => throw new ArgumentOutOfRangeException(nameof(gameState), gameState, "No level is played in this state"),
        };
        if (LevelManager != next)
            LevelManager?.LevelCompleted();
        return LevelManager = next;
    }
}
