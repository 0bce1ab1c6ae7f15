namespace Oravine.Game.Play.Levels.Timed;

[RootInstaller]
public sealed class TimeBaseLevelInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TimeBaseLevelViewProvider>();
        bind.Single<TimeBaseLevelTimerController>().AsInterfacesAndSelf();
        bind.Single<TimeBaseLevelService>().AsInterfaces();
        bind.Single<TimeBaseLevelAnalyticsService>().AsInterfaces();
        bind.Single<TimeBaseLevelRecoveryStateHandler>().AsInterfaces();
        bind.Single<TimeBaseLevelTutorialController>().AsInterfaces();
    }
}
