using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Home.Consent.NotifyReward;

/// <summary>Opens the chest of a stuck player who has come back, if it is due on this occasion.</summary>
public sealed class StuckAtOneLevelGameAction(int priority, NotifySystemRewardCondition requestFrom) : GameAction(priority)
{
    private IStuckAtOneLevelNotifyRewardService _rule = null!;

    [Inject]
    public void InjectRule(IStuckAtOneLevelNotifyRewardService rule) => _rule = rule;

    public override void Run()
    {
        base.Run();
        new StuckAtOneLevelGiveRewardsCommand(_rule, requestFrom, Complete).Execute();
    }
}
