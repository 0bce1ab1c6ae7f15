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
    public LevelRecoverySnapshot GetRecoverySnapshot() => new()
    {
        SinkwellRecoverySnapshotData = new() { LevelId = player.Progress, AssetPath = boards.StartedAssetPath },
        GameState = gameState.SerializeGameState(),
        Progress = player.Progress,
        IsInEgt = player.IsInEgt,
        SnapshotVersion = 1,
        TreatedXpValues = [.. SinkwellXpUtility.GetActiveSizeXp()],
    };
}
