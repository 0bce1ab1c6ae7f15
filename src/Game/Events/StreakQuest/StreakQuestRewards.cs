using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>What a step brings, in the form in which rewards are granted and shown.</summary>
public static class StreakQuestRewards
{
    public static GenericRewardsData Of(IGoldenTileStep step) => Of(new(step.Chest, step.Gifts), step.GenericRewards);

    /// <summary>The gifts count only without other rewards.</summary>
    public static GenericRewardsData Of(RewardData gifts, GenericRewardsData? rewards) => rewards is { Rewards.Count: > 0 }
        ? rewards
        : new([.. RewardsUtil.CreateGenericRewardsListFromGiftsList(gifts.giftDataList).Select(ToConfigured)]);

    /// <summary>As a step's card shows it: the gifts of a chest lie in that chest.</summary>
    public static GenericRewardsData OnCard(IGoldenTileStep step) => step.GenericRewards is { Rewards.Count: > 0 } || step.Chest == ChestType.None
        ? Of(step)
        : new([new Economy.Rewards.Legacy.LegacyChestRewardData(RewardsUtil.CreateGenericRewardsListFromGiftsList(step.Gifts), (Economy.Rewards.Legacy.ChestType)step.Chest)]);

    // Only such an item can be written into a report.
    private static GenericRewardConfigData ToConfigured(GenericRewardData item) =>
        new(item.Type, item.Name, item.RewardType, item.SubType, item.Amount, item.Amount, item.Amount);
}
