using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>A chest to be opened before the player's eyes.</summary>
/// <param name="giftDatas">What is in it. It is the player's already.</param>
/// <param name="onCompleteAction">Goes on when the player has seen it.</param>
public sealed class ChestClaimScreenArguments(IReadOnlyList<GiftData> giftDatas, Action? onCompleteAction, ChestType chestType)
    : ScreenArguments(onCompleteAction)
{
    public ChestClaimScreenArguments(ChestReward chestReward, Action? onCompleteAction)
        : this([.. chestReward.RewardList.Select(GiftDataToRewardConverter.GetGift).OfType<GiftData>()], onCompleteAction, chestReward.ChestType) =>
        ChestReward = chestReward;

    public IReadOnlyList<GiftData> GiftDatas { get; } = giftDatas;

    public ChestType ChestType { get; } = chestType;

    public ChestReward? ChestReward { get; }

    /// <summary>Whether the screen schedules the flights of the gifts; not when whoever granted them has done so.</summary>
    public bool ShouldCollectableAnimPlay { get; init; }

    /// <summary>Whoever opened the screen lets the gifts fly when it has closed.</summary>
    public bool AutoPlayCollectedCurrencies { get; init; }
}
