/*
 * Plays the cave event through the test game and stops at the moments worth seeing. Open leads
 * from a prepared calendar through the event's icon to the board, and Break and Finish press its
 * tiles. ShowMap goes its own way, through the expedition's screen.
 */
using Oravine.Harness.Expedition;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Tools.Gallery;

/// <summary>"Mole Hill": its badge, a board at play, the grand prize, the rules and the finished cave.</summary>
internal static class CaveScenes
{
    private const string Icon = "Mole Hill icon";

    /// <summary>In its place on the expedition's screen.</summary>
    [PlayedScene("cave/map")]
    private static void ShowMap(TestGame game)
    {
        game.WithExpedition().WithMoleHill().EnterExpedition();
        game.RunUntil(() => game.IsVisible(Icon));
        game.Run(1);
    }

    [PlayedScene("cave/board")]
    private static void ShowBoard(TestGame game)
    {
        Open(game);
        // Doubling the number spreads the hits over the board of 3 by 3: (0, 0), (2, 0), (1, 1)
        // and (0, 2). The last tile gets a shorter pause, which ends the scene soon after its
        // break.
        for (var tile = 0; tile < 4; tile++)
            Break(game, tile * 2 % 3, tile * 2 / 3, 2);
        Break(game, 1, 0, 0.65);
    }

    [PlayedScene("cave/prize")]
    private static void ShowPrize(TestGame game)
    {
        Open(game);
        Finish(game, 3);
        game.Run(3);
    }

    [PlayedScene("cave/large")]
    private static void ShowLargeBoard(TestGame game)
    {
        Open(game, first: 4);
        // Steps of four over 25 tiles hit seven, from (0, 0) and (4, 0) down the diagonal to (0,
        // 4), and lastly (4, 4).
        for (var tile = 0; tile < 25; tile += 4)
            Break(game, tile % 5, tile / 5, 0.3);
    }

    [PlayedScene("cave/rules")]
    private static void ShowRules(TestGame game)
    {
        Open(game);
        game.Press("Info");
        game.Run(1);
    }

    [PlayedScene("cave/done")]
    private static void ShowDone(TestGame game)
    {
        Open(game, first: 5);
        Finish(game, 5);
        game.PressWhenReady("CAVE_LEAVE");
        game.PressWhenReady("CLAIM");
        game.Run(3);
        // Opens the cave once more after the reward is claimed, to show it finished.
        game.PressWhenReady(Icon);
        game.Run(1);
    }

    private static void Begin(TestGame game, int first = 0)
    {
        (game.Level, game.Date) = (50, new(2027, 2, 8, 12, 0, 0));
        game.WithMoleHill();
        // The calendar has to be edited before the game starts and reads it.
        game.Backend.Edit("calendar", calendar =>
        {
            var config = calendar["events"]!["mole-hill"]!["data"]!["config"]!;
            (config["generalSettings"]!["initialCurrency"], config["generalSettings"]!["miniGameFtue"]) = (60, false);
            // Stages are kept in two lists. Both lose the same number from the front, so that a
            // later stage comes first, and both are numbered from 0 again to stay in step.
            foreach (var stages in new[] { config["generalSettings"]!["stages"]!.AsArray(), config["miniGameConfig"]!["stages"]!.AsArray() })
            {
                for (var left = 0; left < first; left++)
                    stages.RemoveAt(0);
                // The lists name their number differently, so the key that is present decides
                // which one is written.
                foreach (var (index, stage) in stages.Index())
                    stage![stage["index"] != null ? "index" : "stage_index"] = index;
            }
        });
        game.Start();
        Stage.Add(new Slot("Expedition") { Size = new(200), Content = [new IconContainerView(IconContainerType.MetaLeftTop)] });
        game.RunUntil(() => game.CanPress(Icon));
        game.Run(1);
    }

    private static void Open(TestGame game, int first = 0)
    {
        Begin(game, first);
        game.Press(Icon);
        game.RunUntil(() => game.CanPress("Cave tile 0 0"));
        game.Run(1);
    }

    private static void Break(TestGame game, int x, int y, double pause)
    {
        game.Press($"Cave tile {x} {y}");
        game.Run(pause);
    }

    private static void Finish(TestGame game, int side)
    {
        // Goes row by row: with a side of 3, tile 5 is (2, 1).
        for (var tile = 0; tile < side * side; tile++)
            Break(game, tile % side, tile / side, 0.1);
    }
}
