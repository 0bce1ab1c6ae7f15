/*
 * Registers the lotus, pending rewards and currency refill states as single instances, reachable
 * through the interfaces they implement.
 */
namespace Oravine.Game.Economy.Rewards.States;

[RootInstaller]
public sealed class RewardStatesInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<RoomsLotusState>().AsInterfaces();
        bind.Single<PendingRewardsState>().AsInterfaces();
        bind.Single<CurrencyRefillStateService>().AsInterfaces();
    }
}
