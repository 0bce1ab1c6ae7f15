using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Legacy;

/// <summary>One thing to show: a single gift, or a chest of gifts.</summary>
public sealed class RewardContainer(List<GiftData> items, bool isChest, ChestType chestType)
{
    public List<GiftData> Items { get; } = items;

    public bool IsChest { get; } = isChest;

    public ChestType ChestType { get; } = chestType;

    public static RewardContainer CreateSingleReward(GiftData gift) => new([gift], isChest: false, ChestType.None);

    public static List<RewardContainer> CreateRewardsList(IEnumerable<GiftData> gifts) => [.. gifts.Select(CreateSingleReward)];

    public static RewardContainer CreateChestReward(List<GiftData> gifts, ChestType chestType) => new(gifts, isChest: true, chestType);
}

/// <summary>The gifts of a chest and its look.</summary>
public sealed class ChestData(List<GiftData> giftList, ChestType chestType)
{
    public readonly List<GiftData> giftList = giftList;
    public readonly ChestType chestType = chestType;
}
