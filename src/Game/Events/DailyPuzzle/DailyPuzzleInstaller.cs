namespace Oravine.Game.Events.DailyPuzzle;

[RootInstaller]
public sealed class DailyPuzzleInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DailyBoards>();
        bind.Single<DailyPuzzleController>().AsInterfaces();
        bind.Single<DailyWinRewards>();
        bind.Single<DailyPuzzleAnalyticsSource>().AsInterfaces();
    }
}
