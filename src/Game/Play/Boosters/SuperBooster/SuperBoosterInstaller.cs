namespace Oravine.Game.Play.Boosters.SuperBooster;

[RootInstaller]
public sealed class SuperBoosterInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<SuperboosterService>().AsInterfacesAndSelf();
        bind.Single<SuperBoosterInLevelService>().AsInterfacesAndSelf();
        bind.Single<SuperBoosterInLevelRecoverySerializer>().AsInterfaces();
        bind.Single<SuperBoosterAreYouSureAchievement>().AsInterfaces();
        bind.Single<SuperBoosterLobbyStep>().AsInterfaces();
        bind.Single<SuperBoosterReports>().AsInterfaces();
    }
}
