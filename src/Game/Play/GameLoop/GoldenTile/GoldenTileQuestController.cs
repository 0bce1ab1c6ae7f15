using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.GameLoop.GoldenTile;

/// <summary>The golden tiles of the running attempt.</summary>
public sealed class GoldenTileQuestController(IOfflineService offline) : IGoldenTileCounts, ILevelRecoveryStateCustomData
{
    private int _collectedGoldenTileCount;

    public bool IsGoldenTileQuestActive { get; set; }

    public int InLevelGoldenTileCount { get; private set; }

    /// <summary>None count while the game is offline.</summary>
    public int CollectedGoldenTileCount => offline.IsOffline ? 0 : _collectedGoldenTileCount;

    public string LevelRecoveryDomain => "GoldenTiles";

    public void SetGoldenTilesInLevel(int count) => InLevelGoldenTileCount = count;

    public void SetGoldenTilesFromSnapshot(int collected) => _collectedGoldenTileCount = collected;

    public void ClearCollectedGoldenTiles() => _collectedGoldenTileCount = 0;

    public void CollectGoldenTile() => _collectedGoldenTileCount++;

    public (int Collected, int InLevel) GetRatio() => (CollectedGoldenTileCount, InLevelGoldenTileCount);

    /// <summary>From 0 to 1; 0 in a level without golden tiles.</summary>
    public float GetPercentage() => InLevelGoldenTileCount == 0 ? 0 : (float)CollectedGoldenTileCount / InLevelGoldenTileCount;

    public JToken? Serialize() => new JObject { ["inLevelGoldenTileCount"] = InLevelGoldenTileCount, ["collectedGoldenTileCount"] = _collectedGoldenTileCount };
}

[RootInstaller]
public sealed class GoldenTileQuestInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GoldenTileQuestController>().AsInterfacesAndSelf();
        bind.Single<GoldenTileWins>();
        bind.Single<DefaultGoldenTileInitializerStrategy>();
    }
}
