using Oravine.Game.Play.Boosters.SuperBooster.InLevel;
using Oravine.Game.Play.Boosters.SuperBooster.Lobby;

namespace Oravine.Game.Play.Boosters.SuperBooster;

[RootInstaller]
public sealed class SuperBoosterInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<SuperboosterService>().AsInterfacesAndSelf();
        bind.Single<SuperBoosterAssetService>().AsInterfacesAndSelf();
        bind.Single<SuperBoosterLobbyStep>().AsInterfaces();
        bind.Single<SuperBoosterBadgeStep>().AsInterfaces();
        bind.Single<SuperBoosterLevelStartStep>().AsInterfaces();
        bind.Single<SuperBoosterInLevelService>().AsInterfacesAndSelf();
        bind.Single<SuperBoosterFireballPositionProvider>().AsInterfacesAndSelf();
        bind.Single<SuperBoosterInLevelRecoverySerializer>().AsInterfaces();
        bind.Single<SuperBoosterAreYouSureAchievement>().AsInterfaces();
        bind.Single<SuperBoosterAnalyticsService>().AsInterfacesAndSelf();
    }
}
