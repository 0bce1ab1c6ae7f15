using Oravine.Engine.Scenes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Leaving;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Tools.Gallery;

/// <summary>Daily puzzles, and what a won one brings.</summary>
internal static class DailyPuzzleScenes
{
    private static IDailyPuzzleController Puzzles => QiroApplication.RootContainer.Resolve<IDailyPuzzleController>();

    [Template("opened/daily-level")]
    private static SceneObject Level() => LevelScenes.InGame(
        () => QiroApplication.RootContainer.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.DAILYQUEST)));

    [Template("opened/daily-fail")]
    private static SceneObject Fail() => LevelScenes.InGame(() =>
    {
        QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["new_daily_puzzle"] = true }, null);
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.DAILYQUEST));
        UIContainer.Instance!.ScreenManager.OpenScreen(FailScreen.Name);
    });

    [Template("opened/daily-win")]
    private static SceneObject Win() => LevelScenes.InGame(() => Celebrate(done: 7));

    [Template("opened/daily-milestone")]
    private static SceneObject Milestone() => LevelScenes.InGame(() => Celebrate(done: 20));

    private static void Celebrate(int done)
    {
        PlayerData.Progress = 20;
        var missions = Puzzles.GetMissions(Puzzles.Today);
        var mission = missions.First(mission => mission.TargetPoint >= done);
        UIContainer.Instance!.ScreenManager.OpenScreen(DailyQuestWinScreen.Name, new DailyQuestScreenArguments(Puzzles.GetQuest(Puzzles.Today))
        {
            Mission = mission, CompletedDays = done, Gifts = mission.TargetPoint == done ? mission.Gifts : [],
        });
    }
}
