namespace Oravine.Game.Play.Levels;

public interface ILevelRecoveryModeStateProvider
{
    /// <summary>Whether the level goes on from where the program ended.</summary>
    bool IsSnapshotLoaded { get; }
}
