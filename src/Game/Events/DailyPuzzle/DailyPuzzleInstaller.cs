using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.DailyPuzzle;

[RootInstaller]
public sealed class DailyPuzzleInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DailyBoards>();
        bind.Single<DailyPuzzleController>().AsInterfaces();
        bind.Single<QuestLevelMode>().As<ILevelMode>();
        bind.Single<DailyLevelClock>().AsInterfaces();
        bind.Single<DailyPuzzleAnalyticsSource>().AsInterfaces();
    }
}
