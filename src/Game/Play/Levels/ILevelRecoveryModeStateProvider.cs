using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.Levels;

/// <summary>Brings back the attempt that the end of the program cut off.</summary>
public interface ILevelRecoveryModeStateProvider
{
    bool LevelRecoveryModeIsActive { get; }

    bool IsActiveAndFileExist { get; }

    /// <summary>Whether the level goes on from where the program ended. True from the start until that attempt is over.</summary>
    bool IsSnapshotLoaded { get; }

    /// <summary>Whether the player has come far enough for snapshots.</summary>
    bool ShouldStartSavingLoop { get; }

    bool IsSnapshotFromExpiredEgt { get; }

    /// <summary>The snapshot was unusable, and the game is starting over.</summary>
    bool IsReloading { get; }

    LevelRecoverySnapshot? LoadedSnapshot { get; }

    VedevIvuveLevelLayout? LevelLayoutData { get; }

    /// <summary>What the board saw until the program ended. None when that is not known; the board begins anew then.</summary>
    BoardJournal? BoardJournal { get; }

    /// <summary>What a feature put into the snapshot. False when none is loaded.</summary>
    bool TryLoadGameStateData<T>(string domain, [NotNullWhen(true)] out T? data);

    /// <summary>Loads and checks the snapshot. One that can't be used is deleted.</summary>
    Task PrepareSnapshotIfAvailable();
}
