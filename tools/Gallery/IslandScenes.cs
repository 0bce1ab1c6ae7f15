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
}
