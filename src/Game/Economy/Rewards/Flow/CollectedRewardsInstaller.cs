/*
 * Binds the services of the reward flow as single instances, so that the users of a service share
 * its state, such as the claim queue.
 */
using Oravine.Game.Economy.Rewards.Claiming;
using Oravine.Game.Economy.Rewards.Unclaimed;

namespace Oravine.Game.Economy.Rewards.Flow;

[RootInstaller]
public sealed class CollectedRewardsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<AccumulatedRewardsViewHandler>().AsInterfaces();
        bind.Single<CollectedAccumulatedRewardsService>().AsInterfaces();
        // One instance answers for both of its interfaces, so queued presentations and those past
        // the queue raise the same counters.
        bind.Single<GenericRewardsDataFlowHandler>().AsInterfaces();
        bind.Single<ChestClaimStrategyFactory>().AsInterfaces();
        bind.Single<PostClaimRewardsService>().AsInterfaces();
        bind.Single<UnclaimedRewardsService>().AsInterfaces();
        bind.Single<UnclaimedRewardsDataProvider>();
        bind.Single<RewardsHelpers>().AsInterfaces();
    }
}
