using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Tools.Gallery;

/// <summary>The scripted game "Acorn Drop" in its states, and the page of the script that tries everything.</summary>
internal static class ScriptedGameScenes
{
    private const string Icon = "Acorn Drop icon";

    [PlayedScene("scripted/icon")]
    private static void ShowIcon(TestGame game)
    {
        Begin(game, 10);
        game.RunUntil(() => game.CanPress(Icon));
    }

    [PlayedScene("scripted/lesson")]
    private static void ShowLesson(TestGame game)
    {
        Begin(game, 10, hasLesson: true);
        Open(game);
        game.Run(1);
    }

    [PlayedScene("scripted/board")]
    private static void ShowBoard(TestGame game)
    {
        Begin(game, 10);
        Open(game);
        Drop(game, 3, 0.5);
    }

    [PlayedScene("scripted/prize")]
    private static void ShowPrize(TestGame game)
    {
        Begin(game, 60);
        Open(game);
        while (!game.CanPress("Claim prize"))
            Drop(game, 1, 0.3);
    }

    [PlayedScene("scripted/last-board")]
    private static void ShowLastBoard(TestGame game)
    {
        Begin(game, 60, goal: 1);
        Open(game);
        for (var stage = 0; stage < 5; stage++)
        {
            Drop(game, 1, 0.1);
            game.PressWhenReady("Claim prize");
            game.Run(4);
        }
    }

    [PlayedScene("scripted/offer")]
    private static void ShowOffer(TestGame game)
    {
        Begin(game, 0);
        Open(game);
        Drop(game, 1, 0.1);
    }

    /// <summary>A player who can't pay for acorns stands in the store, over the game's page.</summary>
    [PlayedScene("scripted/store")]
    private static void ShowStore(TestGame game)
    {
        ShowOffer(game);
        Player.Coin = 0;
        game.Run(1);
        game.Press("Buy with coins");
        game.Run(1);
    }

    [PlayedScene("scripted/workbench")]
    private static void ShowWorkbench(TestGame game) => ScriptWorkbench.Run(ScriptWorkbench.Prepare(game).Start());

    private static void Begin(TestGame game, int acorns, bool hasLesson = false, int? goal = null)
    {
        (game.Level, game.Date, game.HasMiniGames) = (34, new(2027, 2, 1, 12, 0, 0), true);
        game.Backend.Edit("calendar", calendar =>
        {
            var settings = calendar["events"]!["acorn-drop"]!["data"]!["config"]!["generalSettings"]!;
            (settings["initialCurrency"], settings["miniGameFtue"]) = (acorns, hasLesson);
            foreach (var stage in settings["stages"]!.AsArray())
                stage!["goal"] = goal ?? (int)stage["goal"]!;
        });
        game.Start();
    }

    private static void Open(TestGame game)
    {
        game.PressWhenReady(Icon);
        game.RunUntil(() => game.CanPress("Board"));
        game.Run(0.5);
    }

    private static void Drop(TestGame game, int acorns, double pause)
    {
        for (var dropped = 0; dropped < acorns; dropped++)
        {
            game.Press("Board");
            game.Run(pause);
        }
    }
}
