namespace Oravine.Game.Home.Profile.Statistics;

[RootInstaller]
public sealed class UserStatsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<UserStatsDataModel>().AsInterfacesAndSelf().With(nameof(UserStatsDataModel));
        bind.Single<UserStatsCountedRoundsDataModel>().AsInterfacesAndSelf().With(nameof(UserStatsCountedRoundsDataModel));
        bind.Single<UserStatsStore>().AsInterfaces();
        bind.Single<UserStatsReporter>().AsInterfaces();
        bind.Single<UserStatsFetcher>().AsInterfaces();
    }
}
