using Oravine.Game.Events.DailyPuzzle.Months;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Events.DailyPuzzle.Quests;
using Oravine.Game.Events.DailyPuzzle.Tickets;

namespace Oravine.Game.Events.DailyPuzzle;

[RootInstaller]
public sealed class DailyPuzzleInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DailyPuzzleLiveOpRegistry>().AsInterfaces();
        bind.Single<DailyPuzzleStateService>().AsInterfaces();
        bind.Single<DailyPuzzleController>().AsInterfacesAndSelf();
        bind.Single<DailyPuzzleRewardService>().AsInterfacesAndSelf();
        bind.From<IDailyPuzzleFtueDataProvider>(_ => DailyPuzzleFtueData.Instance);
        bind.Single<UnsentWins>().AsInterfacesAndSelf().With("DailyPuzzleUnsentWins");
        bind.Single<DayWatch>().AsInterfaces();
        bind.Single<TicketNews>().AsInterfacesAndSelf();
        bind.Single<DailyLevels>();
        bind.Single<DailyQuests>();
    }
}

/// <summary>Binds what designers set in files.</summary>
[RootInstaller]
public sealed class DailyPuzzleScriptableInstaller : Installer
{
    protected override void Install(Container bind) => bind.From(_ => SettingsFile.Load<DailyPuzzleVisualConfig>("daily-puzzle"));
}
