using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Play.Levels.Recovery;

public sealed record PlayOnRecoveryData(int PlayOnOutOfTimeCount, int PlayOnBombCount, int SuperUndoMoveCount);

/// <summary>The next play-on costs what it would have cost.</summary>
public sealed class PlayOnLevelRecoveryHandler(PlayOnUsage usage, ILevelRecoveryModeStateProvider recovery)
    : LevelRecoveryHandler<PlayOnRecoveryData>("BoosterManager", recovery)
{
    protected override PlayOnRecoveryData Capture() => new(usage.GetPlayOnOutOfTimeUsage(), usage.GetPlayOnBombUsage(), usage.GetSuperUndoUsage());

    protected override void Restore(PlayOnRecoveryData saved) => usage.Restore(saved.PlayOnOutOfTimeCount, saved.PlayOnBombCount, saved.SuperUndoMoveCount);
}
