/*
 * Grants boosters, either a number of them or minutes of free use, through the inventory handler
 * for their kind. The two abstract classes do the work, and the sealed ones only fix a pair of
 * booster and reward type. Both halves of a pair must mean the same booster, since Apply goes by
 * the first and GetRewardType reports the second.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Economy.Rewards.Typed;

/// <summary>So many boosters of one kind. The classes are named after older boosters.</summary>
public abstract class BoosterReward(BoosterType booster, RewardType type, int amount, int multiplier) : AmountReward(amount, multiplier)
{
    /// <summary>
    /// GiftDataToRewardConverter writes this as the gift's type number, which tells one booster
    /// gift from another.
    /// </summary>
    public BoosterType Booster => booster;

    public override RewardType GetRewardType() => type;

    /// <summary>
    /// The service is looked up when the reward is granted, so the root container must be ready by
    /// then, not when the reward is built.
    /// </summary>
    public override void Apply() => QiroApplication.RootContainer.Resolve<IBoosterInventoryService>().GetBoosterHandler(booster).Add(GetTotalAmount());
}

public sealed class UndoReward(int amount, int multiplier) : BoosterReward(BoosterType.Propeller, RewardType.BoosterPropeller, amount, multiplier);

public sealed class ShuffleReward(int amount, int multiplier) : BoosterReward(BoosterType.Claw, RewardType.BoosterClaw, amount, multiplier);

public sealed class SuperUndoReward(int amount, int multiplier) : BoosterReward(BoosterType.Merger, RewardType.BoosterMerger, amount, multiplier);

public sealed class MagnetReward(int amount, int multiplier) : BoosterReward(BoosterType.AddSlot, RewardType.BoosterAddSlot, amount, multiplier);

/// <summary>Free use of one kind of booster, for whole minutes.</summary>
public abstract class BoosterTimeReward(BoosterType booster, RewardType type, TimeSpan duration) : TimeBasedReward(duration)
{
    public BoosterType Booster => booster;

    public override RewardType GetRewardType() => type;

    /// <summary>
    /// Minutes are cut before they are multiplied: 90 seconds with a multiplier of 2 give 2
    /// minutes, not 3, and less than a minute gives none.
    /// </summary>
    public override void Apply() =>
        QiroApplication.RootContainer.Resolve<IBoosterInventoryService>().GetBoosterHandler(booster).AddTimeLimited(TimeSpan.FromMinutes(GetTotalMinute()));
}

public sealed class UndoTimeReward(TimeSpan duration) : BoosterTimeReward(BoosterType.Propeller, RewardType.LimitedBoosterPropeller, duration);

public sealed class ShuffleTimeReward(TimeSpan duration) : BoosterTimeReward(BoosterType.Claw, RewardType.LimitedBoosterClaw, duration);

public sealed class SuperUndoTimeReward(TimeSpan duration) : BoosterTimeReward(BoosterType.Merger, RewardType.LimitedBoosterMerger, duration);

public sealed class MagnetTimeReward(TimeSpan duration) : BoosterTimeReward(BoosterType.AddSlot, RewardType.LimitedBoosterAddSlot, duration);
