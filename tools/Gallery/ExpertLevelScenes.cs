/*
 * Plays level 27 to a chosen point. The scenes call each other as steps: the lobby leads to the
 * header and on to the info, or into the level, which leads to leaving or winning. A change to an
 * early scene therefore moves all that follow it.
 */
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Leaving;

namespace Oravine.Tools.Gallery;

/// <summary>An expert level, from the pop-up before it to its win.</summary>
internal static class ExpertLevelScenes
{
    [PlayedScene("expert/lobby")]
    private static void Lobby(TestGame game)
    {
        game.Level = 27;
        game.Start();
    }

    [PlayedScene("expert/header")]
    private static void Header(TestGame game)
    {
        Lobby(game);
        game.PressWhenReady("Play");
    }

    [PlayedScene("expert/info")]
    private static void Info(TestGame game)
    {
        Header(game);
        game.PressWhenReady("ExpertInfo");
    }

    [PlayedScene("expert/level")]
    private static void Level(TestGame game)
    {
        Lobby(game);
        game.EnterLevel();
    }

    [PlayedScene("expert/leave")]
    private static void Leave(TestGame game)
    {
        Level(game);
        // Opens the question by its screen name, so no button in the level is needed.
        UIContainer.Instance!.ScreenManager.OpenScreen(AreYouSurePopUp.Name);
    }

    [PlayedScene("expert/won")]
    private static void Won(TestGame game)
    {
        Level(game);
        game.WinLevel();
        game.Run(3);
    }
}
