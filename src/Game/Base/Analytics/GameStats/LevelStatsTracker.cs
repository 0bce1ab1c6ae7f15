using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.GameStats;

/// <summary>Counts the purchases of the running attempt.</summary>
public sealed class LevelStatsTracker
{
    public int InAppCount { get; private set; }

    public void OnLevelInitialize() => InAppCount = 0;

    public void OnPurchaseSuccess()
    {
        InAppCount++;
        Player.LastProgressWhenInAppDone = Player.Progress;
    }
}
