namespace Oravine.Game.Play.Levels;

/// <summary>Tells the start of the game whether the restored level could be entered.</summary>
public interface ILevelRecoverySnapshotTaskProvider
{
    /// <summary>Ends when the restored level has started. Whoever still waits from an earlier call is failed.</summary>
    Task RefreshSnapshotPlayedTask();

    /// <summary>Does nothing while nobody waits.</summary>
    void TrySetSnapshotPlayedSuccess();

    void TrySetSnapshotPlayedError(Exception exception);
}
