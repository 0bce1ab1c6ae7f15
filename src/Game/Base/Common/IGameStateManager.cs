namespace Oravine.Game.Base.Common;

public interface IGameStateManager
{
    GameState GameState { get; }

    /// <summary>Why the present attempt failed, as analytics call it; "not_assigned" outside a level.</summary>
    string FailReason { get; }

    bool IsInLevel { get; }

    /// <summary>The attempt was lost to a bomb.</summary>
    bool HasBombGoneOff => IsInLevel && FailReason == "bomb_went_off";
}
