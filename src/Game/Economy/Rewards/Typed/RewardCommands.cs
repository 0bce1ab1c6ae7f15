using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.Typed;

public interface IPlayerCoinAdder
{
    void AddToCoin(int amount);
}

public sealed class PlayerCoinAdder : IPlayerCoinAdder
{
    public void AddToCoin(int amount) => PlayerData.AddToCoin(amount);
}

/// <summary>Pays coins at once, without a flight.</summary>
public sealed class CoinRewardApplyCommand(CoinReward reward) : ICommand
{
    private readonly PlayerCoinAdder _adder = new();

    public void Execute() => _adder.AddToCoin(reward.GetTotalAmount());
}

/// <summary>Puts a reward into the <see cref="IRewardService"/>.</summary>
public sealed class QueueRewardCommand(IReward reward) : ICommand
{
    private readonly IRewardService _rewardService = ServiceLocator.Get<IRewardService>()!;

    public void Execute() => _rewardService.QueueReward(reward);
}

/// <summary>Holds one reward while its multipliers are gathered.</summary>
public sealed class RewardBuilder(IReward reward)
{
    /// <summary>The one that it holds, whatever the type.</summary>
    public IReward GetReward(GiftType giftType) => reward;

    public IReward AddMultiplier(int multiplier)
    {
        reward.Multiplier *= multiplier;
        return reward;
    }
}

/// <summary>Remembers when the player was last active.</summary>
public interface ILastUserDateTimeService
{
    void UpdateLastUserTime();

    DateTime GetLastUserDateTime();
}

public sealed class UpdateLastUserDateTimeCommand(ILastUserDateTimeService service) : ICommand
{
    public void Execute() => service.UpdateLastUserTime();
}
