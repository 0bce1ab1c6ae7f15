/*
 * Binds three classes of the claim flow as single shared instances, resolved through the
 * interfaces they implement.
 */
namespace Oravine.Game.Economy.Rewards.Claiming;

[RootInstaller]
public sealed class ChestClaimInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ChestClaimStrategyFactory>().AsInterfaces();
        bind.Single<RewardsHelpers>().AsInterfaces();
        bind.Single<NoAlbumPackContent>().AsInterfaces();
    }
}
