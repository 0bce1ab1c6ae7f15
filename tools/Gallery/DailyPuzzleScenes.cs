using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;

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

    [Template("daily/new")]
    private static SceneObject NewMonth() => Page(progress: 12, [], day: 2);

    [Template("daily/month")]
    private static SceneObject Month() => Page(progress: 20, [1, 2, 3, 4, 6, 7, 8, 9, 12, 13, 14, 16], day: 18);

    [Template("daily/done")]
    private static SceneObject Done() => Page(progress: 20, [.. Enumerable.Range(1, 18)], day: 18);

    [PlayedScene("daily/locked")]
    private static void Locked(TestGame game)
    {
        game.Level = 4;
        game.Start();
        UIContainer.Instance!.MenuManager.OpenPage(MenuManager.DailyScreenIndex);
    }

    /// <summary>The whole way back from a won level, through the curtain.</summary>
    [Template("daily/won")]
    private static SceneObject Won() => Page(progress: 20, [1, 2], day: 3, static () =>
    {
        var environment = QiroApplication.RootContainer.Resolve<EnvironmentManager>();
        environment.EnterLevelNow(new(GameState.DAILYQUEST));
        LevelManager.Instance!.LevelWin(new(GameState.DAILYQUEST));
        environment.ReturnToLobby().Forget();
    });

    // The longest month on the sheet, with the most below it.
    [Template("daily/no-tickets")]
    private static SceneObject NoTickets() => Page(progress: 20, [1, 2, 4, 5], day: 20, month: 8, then: static () => TicketScenes.Lose(ads: true, skip: true));

    [Template("daily/chest")]
    private static SceneObject Chest() => Page(progress: 20, [1, 2, 3, 4], day: 8, then: static () =>
        Tween.Call(0.5f, static () => Stage.FindAll<MilestoneProgressPoint>().First(static point => point.TargetProgress == 20).OnPointerClick(new())));

    /// <summary>Where days cost no tickets, one that was missed costs a video.</summary>
    [Template("daily/video")]
    private static SceneObject Video() => Page(progress: 20, [1, 2, 3], day: 28, month: 9, then: static () =>
    {
        QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["new_daily_puzzle"] = false }, null);
        Stage.FindAll<DayButton>().First(static button => button.Name == "Day 25").OnPointerClick(new());
    });

    [Template("daily/rules")]
    private static SceneObject Rules() => Page(progress: 20, [], day: 8, then: static () => UIContainer.Instance!.ScreenManager.OpenScreen(DailyPuzzleInfoPopUp.Name));

    /// <summary>The lobby calls to a day that was not looked at.</summary>
    [Template("daily/called")]
    private static SceneObject Called() => Page(progress: 20, [], day: 8, then: static () =>
    {
        Stage.Clock.UtcNow = Stage.Clock.UtcNow.AddDays(1);
        UIContainer.Instance!.MenuManager.OpenPage(MenuManager.MainScreenIndex);
    });

    private static SceneObject Page(int progress, IReadOnlyList<int> wonDays, int day, Action? then = null, int month = 12)
    {
        Stage.Clock.UtcNow = new(2026, month, day, 12, 0, 0, DateTimeKind.Utc);
        return LevelScenes.InGame(() =>
        {
            PlayerData.Progress = progress;
            QuestData.DailyQuestUnlockAfter = 10;
            QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["new_daily_puzzle"] = true }, null);
            foreach (var won in wonDays)
                QuestData.CompleteDailyChallenge(new(2026, month, won));
            UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
            UIContainer.Instance.MenuManager.OpenPage(MenuManager.DailyScreenIndex);
            then?.Invoke();
        });
    }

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
