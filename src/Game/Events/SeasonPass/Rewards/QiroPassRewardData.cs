using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.SeasonPass.Rewards;

/// <summary>The track that a reward lies on.</summary>
public enum QiroPassRewardType
{
    Free = 0,
    Paid = 1,
}

/// <summary>How a reward is claimed.</summary>
public enum QiroPassRewardClaimType
{
    Free = 0,
    Paid = 1,
    Vault = 2,
}

/// <summary>One claimable reward of a pass.</summary>
/// <param name="Id">Under which its claim is recorded.</param>
/// <param name="MissionIndex">0 for the vault.</param>
/// <param name="RewardsData">None where the mission has no reward on this track.</param>
public sealed record QiroPassRewardData(
    string Id, int MissionIndex, QiroPassRewardType RewardType, QiroPassRewardClaimType RewardClaimType, GenericRewardsData? RewardsData);
