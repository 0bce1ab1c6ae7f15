using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>Prices and performs every way of going on with a lost attempt. A level that is not lost is left alone.</summary>
public interface IAreYouSureReviveService
{
    /// <summary>What a video adds when the time is up.</summary>
    int AdsReviveSeconds { get; }

    /// <summary>All revives of this attempt, the free ones too.</summary>
    int TotalReviveCount { get; }

    IReadOnlyList<AreYouSureReviveRewardsData>? GetRevivesRewardsConfig { get; }

    /// <summary>False when the level is no longer lost, or the coins don't suffice and the store was opened.</summary>
    bool TryUseRevive(AreYouSureReason reason, InventorySpendReason spendReason);

    int GetReviveCost(AreYouSureReason reason);

    /// <summary>The revives that make the next one dearer.</summary>
    int GetReviveCount();

    int GetBombReviveCount();

    int GetOutOfTimeReviveCount();

    /// <summary>What coins add when the time is up.</summary>
    int GetReviveSeconds();

    /// <summary>What the next revive brings along.</summary>
    GenericRewardsData? GetRevivesRewards(GameState gameState);

    bool PerformBombUndo();

    void PerformFreeBombUndo();

    void UseRewardedAdPlayOn();

    void PerformFreeNewQiroPassSuperUndo();

    /// <param name="playOn">It was paid with coins, not with a video.</param>
    void PerformAddTime(bool playOn);

    void UpdateBoosterUI();

    /// <summary>Whether a free revive is left.</summary>
    bool UseFreeBomb();
}
