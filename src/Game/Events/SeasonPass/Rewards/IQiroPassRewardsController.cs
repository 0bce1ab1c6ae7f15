using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.SeasonPass.Rewards;

/// <summary>Knows the rewards of one pass, and which of them the player has claimed.</summary>
public interface IQiroPassRewardsController
{
    /// <summary>Grants a reward at once and records its claim.</summary>
    void ClaimImmediateRewards(QiroPassRewardData reward, bool autoClaimed);

    /// <summary>Opens the card packs of a granted reward.</summary>
    void PlayClaimRewards(QiroPassRewardData reward);

    void AddClaimedReward(string id);

    void UpdateData(QiroPassLiveOpData data);

    /// <summary>What the player has earned on the ordinary missions and not claimed. A mission's free reward comes before the paid one.</summary>
    List<QiroPassRewardData> GetUnclaimedRewards();

    /// <summary>What would be left with the paid side open, and the vault.</summary>
    List<QiroPassRewardData> GetUnclaimedRewardsOfBuyer();

    List<QiroPassRewardData> GetClaimedRewards(QiroPassRewardType regularRewardType);

    QiroPassRewardData GetMissionReward(int missionIndex, bool forPaidPath);

    bool IsRewardAlreadyClaimed(int missionIndex, bool forPaidPath);

    bool IsRewardAlreadyClaimed(string rewardId);

    /// <summary>What the inventory's reports should know of a claim.</summary>
    InventoryUpdatePayload GetInventorPayload(QiroPassRewardData reward, bool autoClaimed);

    InventoryUpdatePayload GetInventorPayload(QiroPassLiveOpData data, QiroPassRewardData reward, bool autoClaimed);

    /// <summary>The coins that the vault holds at this moment.</summary>
    QiroPassRewardData GetBonusVaultReward();
}
