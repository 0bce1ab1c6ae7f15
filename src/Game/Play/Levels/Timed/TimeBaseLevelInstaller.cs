namespace Oravine.Game.Play.Levels.Timed;

[RootInstaller]
public sealed class TimeBaseLevelInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TimeBaseLevelViewProvider>().AsInterfaces();
        bind.Single<TimeBaseLevelActivationProvider>().AsInterfaces();
        bind.Single<TimeBaseLevelDataController>().AsInterfaces();
        bind.Single<TimeBaseLevelTimerController>().AsInterfaces();
        bind.Single<TimeBaseLevelPauseController>().AsInterfaces();
        bind.Single<TimeBaseLevelService>().AsInterfaces();
        bind.Single<TimeBaseLevelAnalyticsService>().AsInterfaces();
        bind.Single<TimeBaseLevelRecoveryStateHandler>().AsInterfaces();
        bind.Single<TimeBaseLevelTutorialController>().AsInterfaces();
    }
}
