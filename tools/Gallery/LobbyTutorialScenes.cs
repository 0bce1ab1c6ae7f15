using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Tools.Gallery;

/// <summary>The tutorials that point at real controls, each at the place where a player meets it.</summary>
internal static class LobbyTutorialScenes
{
    [PlayedScene("lobby-tutorial/firework")]
    private static void Firework(TestGame game) => BeforeLevel(game, 5);

    [PlayedScene("lobby-tutorial/joker")]
    private static void Joker(TestGame game) => BeforeLevel(game, 8);

    [PlayedScene("lobby-tutorial/skateboard")]
    private static void Skateboard(TestGame game) => BeforeLevel(game, 11);

    [PlayedScene("lobby-tutorial/streak")]
    private static void Streak(TestGame game) => BeforeLevel(game, 12);

    [PlayedScene("lobby-tutorial/expert")]
    private static void Expert(TestGame game)
    {
        game.Toggles["level_streak_280"] = false;
        BeforeLevel(game, 27);
    }

    [PlayedScene("lobby-tutorial/expert-rules")]
    private static void ExpertRules(TestGame game)
    {
        Expert(game);
        game.PressWhenReady("ExpertInfo");
    }

    [PlayedScene("lobby-tutorial/daily-tab")]
    private static void DailyTab(TestGame game)
    {
        game.HasLessons = true;
        game.Start().Run(1);
    }

    [PlayedScene("lobby-tutorial/daily-rules")]
    private static void DailyRules(TestGame game)
    {
        DailyTab(game);
        game.PressWhenReady("TAB_DAILY");
    }

    [PlayedScene("lobby-tutorial/highlighter")]
    private static void Highlighter(TestGame game)
    {
        game.Start();
        Game.Base.PlayerData.TutorialData.IsBoosterTutorialOpen = true;
        game.EnterLevel();
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        game.Run(2);
    }

    [PlayedScene("lobby-tutorial/guided-booster")]
    private static void GuidedBooster(TestGame game)
    {
        game.Level = 7;
        game.Start().EnterLevel();
        game.Run(2);
        game.Screens.Peek()!.Get<BoosterTutorialController>()!.StartGuidedTutorial().Forget();
    }

    private static void BeforeLevel(TestGame game, int level)
    {
        (game.Level, game.HasLessons, game.Toggles["daily_puzzle_ftue"]) = (level, true, false);
        game.Start().PressWhenReady("Play");
        game.Run(1);
    }
}
