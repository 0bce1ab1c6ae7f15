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

    /// <summary>The picture of a step's chest; none for a step without one.</summary>
    public static string? ChestArt(ChestType chest) => chest == ChestType.None ? null : ChestAnimationView.ArtOf((int)chest);

    // Only such an item can be written into a report.
    private static GenericRewardConfigData ToConfigured(GenericRewardData item) =>
        new(item.Type, item.Name, item.RewardType, item.SubType, item.Amount, item.Amount, item.Amount);
}
