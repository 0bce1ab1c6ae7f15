/*
 * Gives rewards measured in time their totals, key and text, and leaves the type and the granting
 * to subclasses. LimitlessLifeReward can be granted at once by Apply or queued and released later,
 * while MultiplierBy2 hands its duration to the multiplier service.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Economy.Rewards.Typed;

/// <summary>A stretch of time, and how many times over it counts.</summary>
public abstract class TimeBasedReward(TimeSpan duration = default, int multiplier = 1) : ITimeBasedReward
{
    public TimeSpan rewardDuration { get; set; } = duration;

    public int Multiplier { get; set; } = multiplier;

    /// <summary>
    /// The duration is cut to whole seconds first: 1.9 seconds with a multiplier of 2 give 2, not
    /// 3.
    /// </summary>
    public int GetTotalSeconds() => Multiplier * (int)rewardDuration.TotalSeconds;

    /// <summary>Whole minutes only.</summary>
    public int GetTotalMinute() => Multiplier * (int)rewardDuration.TotalMinutes;

    public virtual int GetTotalMultiplier() => Multiplier;

    public virtual void AddMultiplier(int multiplier) => Multiplier *= multiplier;

    public abstract void Apply();

    /// <summary>
    /// The key is the type alone, so two rewards of one type share it even when their durations
    /// differ.
    /// </summary>
    public virtual string GetRewardUniqString() => GetRewardType().ToString();

    public abstract RewardType GetRewardType();

    public virtual string GetDisplayText() => DurationNamingConvention.SecondsToOneLetterFormat(GetTotalSeconds());
}

/// <summary>Time without a limit on lives. Queued, it begins only when it lands.</summary>
public sealed class LimitlessLifeReward(TimeSpan duration) : TimeBasedReward(duration), IRewardDataQueue
{
    public override RewardType GetRewardType() => RewardType.LimitlessLife;

    public override void Apply() => LifeSystemData.AddToLimitlessLifeAsSeconds(GetTotalSeconds());

    public void AddToQueue() => LifeSystemData.AddToLifeQueue(GetTotalSeconds());

    public void RemoveFromQueue(int amount) => LifeSystemData.GetFromLifeQueue(amount);

    /// <summary>
    /// Takes out the total as it stands now, so the multiplier and duration must not change between
    /// AddToQueue and this call.
    /// </summary>
    public void RemoveFromQueue() => RemoveFromQueue(GetTotalSeconds());
}

/// <summary>Time in which levels pay double. It is never multiplied itself.</summary>
public sealed class MultiplierBy2(TimeSpan duration) : TimeBasedReward(duration)
{
    public override RewardType GetRewardType() => RewardType.MultiplierBy2;

    /// <summary>
    /// Passes the bare duration: ten minutes stay ten, whatever Multiplier says.
    /// </summary>
    public override void Apply() => QiroApplication.RootContainer.Resolve<IRewardMultiplierService>().ApplyMultiplier(rewardDuration);
}
