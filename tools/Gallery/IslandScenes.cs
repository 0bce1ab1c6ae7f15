/*
 * Scripts that bring a test game to a chosen moment of the island, one for each PlayedScene name.
 * Settings such as tokens, items and date go in before Start, and after it the scripts press
 * controls by name and let the game run. Store is both a scene and the first leg of Plans and
 * Offer, so a change to it moves those two as well.
 */
namespace Oravine.Tools.Gallery;

/// <summary>The island that is decorated.</summary>
internal static class IslandScenes
{
    [PlayedScene("island/badge")]
    private static void Badge(TestGame game) => game.WithIsland().Start();

    [PlayedScene("island/store")]
    private static void Store(TestGame game)
    {
        game.WithIsland().Start();
        game.GoToIsland();
        game.Run(1);
    }

    [PlayedScene("island/plans")]
    private static void Plans(TestGame game)
    {
        Store(game);
        game.PressWhenReady("Island's store/Close");
        game.Run(1);
    }

    [PlayedScene("island/offer")]
    private static void Offer(TestGame game)
    {
        Store(game);
        game.PressWhenReady("Choose");
        game.Run(2);
    }

    [PlayedScene("island/next-stage")]
    private static void NextStage(TestGame game)
    {
        // The numbers beside the two items, 25 and 15, add up to the 40 tokens.
        game.WithIsland(tokens: 40, ("fountain", 25), ("golden-tree", 15)).Start();
        game.GoToIsland();
        game.PressWhenReady("Choose");
        game.PressWhenReady("Build");
        // Waits for both conditions, because the next step presses a button inside the store.
        game.RunUntil(() => game.Island().CompletedItems.Contains("fountain") && game.IsVisible("Island's store"));
        game.PressWhenReady("Island's store/Close");
        // The pattern also fails while Find gives nothing or something other than a Button, so the
        // wait simply goes on until the tree can be pressed.
        game.RunUntil(() => game.Find("golden-tree") is Button { IsInteractable: true } && game.CanPress("golden-tree"));
        game.Press("golden-tree");
        game.Run(3);
    }

    [PlayedScene("island/complete")]
    private static void Complete(TestGame game)
    {
        game.WithIsland(tokens: 40, ("golden-tree", 15)).Start();
        game.GoToIsland();
        game.PressWhenReady("Choose");
        game.PressWhenReady("Build");
        game.RunUntil(() => game.CanPress("Continue"));
        game.Run(1);
    }

    [PlayedScene("island/pond")]
    private static void Pond(TestGame game)
    {
        game.WithIsland();
        // Counts on from the date the game already holds, and has to come before Start for the
        // game to begin on the later day.
        game.Date = game.Date.AddDays(28);
        game.Start().GoToIsland();
        game.PressWhenReady("Island's store/Close");
        game.Run(2);
    }
}
