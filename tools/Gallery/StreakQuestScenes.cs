using Oravine.Game.Events.StreakQuest;

namespace Oravine.Tools.Gallery;

/// <summary>The streak quest and the super booster.</summary>
internal static class StreakQuestScenes
{
    [PlayedScene("streak-quest/lobby")]
    private static void Lobby(TestGame game)
    {
        Start(game);
        game.Run(1);
    }

    [PlayedScene("streak-quest/locked")]
    private static void Locked(TestGame game)
    {
        (game.HasStreakQuest, game.Level) = (true, 27);
        game.Start();
    }

    [PlayedScene("streak-quest/map")]
    private static void Map(TestGame game)
    {
        Start(game);
        game.PressWhenReady("Quest bar");
    }

    [PlayedScene("streak-quest/rules")]
    private static void Rules(TestGame game)
    {
        Map(game);
        game.PressWhenReady("Info");
    }

    [PlayedScene("super-booster/pre-level")]
    private static void PreLevel(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 40);
        game.Start();
        game.PressWhenReady("Play");
    }

    [PlayedScene("super-booster/locked")]
    private static void PreLevelLocked(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 34);
        game.Start();
        game.PressWhenReady("Play");
    }

    private static void Start(TestGame game)
    {
        (game.HasStreakQuest, game.Level) = (true, 32);
        game.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        quest.AddToGoldenTileQueue(34);
        game.Close();
        game.Start();
    }
}
