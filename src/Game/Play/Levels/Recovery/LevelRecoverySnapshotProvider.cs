using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Recovery.Snapshots;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>Describes the running attempt.</summary>
public interface ILevelRecoverySnapshotProvider
{
    LevelRecoverySnapshot GetRecoverySnapshot();
}

public sealed class LevelRecoverySnapshotProvider(ILevelRecoveryGameStateSerializer gameState, LevelBoards boards, IPlayerState player) : ILevelRecoverySnapshotProvider
{
    // The format carries this table; nothing reads it back.
    private static readonly int[] SizeXp = [0, 20, 70, 240, 620, 1100, 1800, 2500, 3200, 3900, 4700, 5500, 6300, 7100, 7900];

    public LevelRecoverySnapshot GetRecoverySnapshot() => new()
    {
        SinkwellRecoverySnapshotData = new() { LevelId = player.Progress, AssetPath = boards.StartedAssetPath },
        GameState = gameState.SerializeGameState(),
        Progress = player.Progress,
        IsInEgt = player.IsInEgt,
        SnapshotVersion = 1,
        TreatedXpValues = [.. SizeXp],
    };
}
