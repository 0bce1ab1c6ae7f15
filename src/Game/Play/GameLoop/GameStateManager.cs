using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Knows whether the player is in the lobby or in which sort of level.</summary>
public sealed class GameStateManager : IGameStateManager
{
    public GameState GameState { get; private set; } = GameState.LOBBY;

    public bool IsInLevel => GameState is GameState.NORMALSEQUENCE or GameState.DAILYQUEST;

    /// <summary>Why the present attempt failed last; none while nothing has gone wrong.</summary>
    public FailReason? LastFailReason { get; set; }

    string IGameStateManager.FailReason => LastFailReason switch
    {
        null => "not_assigned",
        FailReason.STACKOVERSHOOT => "out_of_space",
        FailReason.RESTART => "restart",
        FailReason.BOMB => "bomb_went_off",
        FailReason.QUIT => "quit",
        >= FailReason.ICE => "blocker_deadlock",
        _ => "out_of_time",
    };

    public void SetGameState(GameState gameState)
    {
        var before = GameState;
        GameState = gameState;
        if (before != gameState)
            SignalBus.Get<GameStateChangedSignal>().Invoke(before, gameState);
    }
}
