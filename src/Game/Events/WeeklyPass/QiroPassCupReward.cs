using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Typed;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The weekly pass, as far as it takes cups.</summary>
public interface IQiroPassCupCollector
{
    /// <returns>How many it took: none while it does not run, fewer when it is full.</returns>
    int TryClaimCups(int cups, DateTime losAngelesTime);
}

/// <summary>Cups on the way through the season pass. Once granted, it holds what the pass really took.</summary>
public sealed class QiroPassCupReward(int amount, int multiplier = 1) : AmountReward(amount, multiplier)
{
    public override RewardType GetRewardType() => RewardType.QiroPassCup;

    public override void Apply()
    {
        var services = QiroApplication.RootContainer;
        var claimed = services.Resolve<IQiroPassCupCollector>().TryClaimCups(GetTotalAmount(), services.Resolve<ITimeProvider>().LosAngeles);
        Amount = Multiplier == 0 ? 0 : claimed / Multiplier;
    }
}
