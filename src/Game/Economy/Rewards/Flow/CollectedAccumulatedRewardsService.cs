using Oravine.Game.Economy.Rewards.Pending;

namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>Turns a held reward, whose chests only name their contents, into plain rewards that a view can show.</summary>
public interface ICollectedAccumulatedRewardsService
{
    /// <summary>Null when the reward is unknown or empty.</summary>
    IReadOnlyList<IGenericRewardData>? GetGenericRewardsByRewardId(string? rewardId);

    IReadOnlyList<IGenericRewardData> ConvertCollectedRewardsToGenericRewards(IEnumerable<ICollectedGenericRewardData> collectedRewards);
}

public sealed class CollectedAccumulatedRewardsService(IAccumulatedRewardsService accumulatedRewardsService) : ICollectedAccumulatedRewardsService
{
    public IReadOnlyList<IGenericRewardData>? GetGenericRewardsByRewardId(string? rewardId) => ContentsOf(rewardId, seen: []);

    public IReadOnlyList<IGenericRewardData> ConvertCollectedRewardsToGenericRewards(IEnumerable<ICollectedGenericRewardData> collectedRewards) =>
        Convert(collectedRewards, seen: []);

    // A chest that names itself, or one around it, is shown empty.
    private List<IGenericRewardData>? ContentsOf(string? rewardId, string?[] seen) =>
        !seen.Contains(rewardId) && accumulatedRewardsService.GetPendingRewardByRewardId(rewardId)?.GenericRewardsData is { Count: > 0 } collected
            ? Convert(collected, [.. seen, rewardId])
            : null;

    private List<IGenericRewardData> Convert(IEnumerable<ICollectedGenericRewardData> collected, string?[] seen) =>
    [
        .. collected.OfType<IGenericRewardData>().Select(item => item is CollectedGenericRewardChestData chest
            ? new GenericRewardChestData(chest.Type, chest.Name, ContentsOf(chest.ContentRewardId, seen) ?? [])
            : item),
    ];
}
