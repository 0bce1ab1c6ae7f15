using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Balancing;

/// <summary>A step of balancing, for the attempt that is next when the command is made.</summary>
public abstract class DlbCommand(ILevelAttemptNumberService attempts, IPlayerProgress player, ILevelRecoveryModeStateProvider recovery)
{
    /// <summary>Beyond the last level the rounds count.</summary>
    protected int Progress { get; } = player.GetRound() != -1 ? player.GetRound() : player.GetProgress();

    /// <summary>A restored attempt keeps its number.</summary>
    protected int NextAttempt { get; } = attempts.GetLevelAttemptNumber() + (recovery.IsSnapshotLoaded ? 0 : 1);
}
