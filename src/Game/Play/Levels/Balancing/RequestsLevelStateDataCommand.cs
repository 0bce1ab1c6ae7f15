using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Balancing;

/// <summary>When the balancing is wanted.</summary>
public enum DlbRequestsType
{
    GameStart = 0,
    LevelStart = 1,
}

/// <summary>Asks for the next attempt's balancing. With segmented levels that comes inside the level state, so there is nothing to ask.</summary>
public sealed class RequestsLevelStateDataCommand(
    DlbRequestsType requestsType,
    ILevelStateService levelState,
    ILevelAttemptNumberService attempts,
    IPlayerProgress player,
    ILevelRecoveryModeStateProvider recovery) : DlbCommand(attempts, player, recovery)
{
    public void Execute()
    {
        if (!levelState.SegmentedLevelsEnabled)
            throw new NotSupportedException($"The backend has no call for balancing alone ({requestsType})");
    }
}
