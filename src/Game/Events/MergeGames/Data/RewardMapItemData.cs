using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MergeGames.Data;

/// <summary>One card of the reward map.</summary>
/// <param name="IsActive">The order is completed.</param>
/// <param name="RewardMissionIndex">The place of its reward among all.</param>
public sealed record RewardMapItemData(
    string EventId, string? ImpressionSource, OrderData Order, Sprite? Image, bool IsActive, bool IsRewardClaimed, int RewardMissionIndex,
    GenericRewardsData? ClaimedRewards, Dictionary<string, object?>? AnalyticParams)
{
    /// <summary>The card that claims it sets it.</summary>
    public bool IsRewardClaimed { get; set; } = IsRewardClaimed;

    public MergeChainRewardMapScrollElement ElementType { get; set; }
}

public enum MergeChainRewardMapScrollElement { GrandPrize = 0, Regular = 1 }
