/*
 * Two rewards that wrap others. ChestReward grants a list of rewards in order, while
 * InventoryReward forwards its calls to the single reward it holds and adds a reason.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Typed;

/// <summary>A chest; granting it grants what is in it.</summary>
public sealed class ChestReward(int amount, int multiplier, ChestType chestType, List<IReward> rewardList) : AmountReward(amount, multiplier)
{
    public ChestType ChestType { get; } = chestType;

    public List<IReward> RewardList { get; } = rewardList;

    /// <summary>
    /// Set by the caller after construction; Apply does not read it.
    /// </summary>
    public InventoryUpdateReason InventoryUpdateReason { get; set; }

    public override RewardType GetRewardType() => RewardType.Chest;

    /// <summary>
    /// The chest type is part of the key, so that chests of different types can stand side by side
    /// in RewardService, which refuses a second reward with the same key.
    /// </summary>
    public override string GetRewardUniqString() => $"{GetRewardType()}-{ChestType}";

    /// <summary>
    /// Each entry is applied once, whatever the chest's own amount and multiplier.
    /// </summary>
    public override void Apply() => RewardList.ForEach(reward => reward.Apply());
}

/// <summary>Another reward, together with the reason why it is given. It has no text of its own.</summary>
public sealed class InventoryReward(IAmountReward reward, InventoryUpdateReason reason) : IReward
{
    public InventoryUpdateReason Reason => reason;

    /// <summary>
    /// Writes reach the wrapped reward, so other holders of it see the change.
    /// </summary>
    public int Multiplier { get => reward.Multiplier; set => reward.Multiplier = value; }

    public int GetTotalMultiplier() => reward.GetTotalMultiplier();

    public void AddMultiplier(int multiplier) => reward.AddMultiplier(multiplier);

    public string GetRewardUniqString() => reward.GetRewardUniqString();

    public RewardType GetRewardType() => reward.GetRewardType();

    public void Apply() => reward.Apply();

    public string GetDisplayText() => throw new NotImplementedException("An inventory reward is granted, never shown.");
}
