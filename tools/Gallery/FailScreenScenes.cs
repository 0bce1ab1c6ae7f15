/*
 * Brings up what a lost level shows for streaks, golden tiles and a bomb, and the streak's info
 * from the pop-up before a level. Start sets the level and the step of the level streak, a scene
 * adds its own condition, and most then lose and give up through GiveUp.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Tools.Gallery;

/// <summary>The contents of the older fail screen, and the streak's ladder that a loss brings down.</summary>
internal static class FailScreenScenes
{
    [PlayedScene("fail-screen/level-streak")]
    private static void LevelStreak(TestGame game)
    {
        Start(game, step: 3);
        GiveUp(game);
    }

    [PlayedScene("fail-screen/win-streak")]
    private static void WinStreak(TestGame game) => LoseAfter(game, wins: 1);

    [PlayedScene("fail-screen/win-streak-reward")]
    private static void WinStreakReward(TestGame game) => LoseAfter(game, wins: 2);

    [PlayedScene("fail-screen/win-streak-event")]
    private static void WinStreakEvent(TestGame game)
    {
        // Called before LoseAfter, because that starts the game.
        game.RunCalendricStreak();
        LoseAfter(game, wins: 1);
    }

    [PlayedScene("fail-screen/golden-tiles")]
    private static void GoldenTiles(TestGame game)
    {
        Start(game, step: 0);
        game.EnterLevel();
        TestGoldenTileQuest.Run(game, collected: 7);
        GiveUp(game);
    }

    [PlayedScene("fail-screen/bomb")]
    private static void Bomb(TestGame game)
    {
        Start(game, step: 0);
        game.EnterLevel();
        // Fails the level directly with the bomb as reason, which GiveUp has no way to pass, so
        // the button is pressed here after a wait.
        LevelManager.Instance!.LevelFail(new(FailReason.BOMB));
        game.Run(2.5);
        game.Press("GIVE_UP");
    }

    [PlayedScene("level-streak/info")]
    private static void Info(TestGame game)
    {
        Start(game, step: 2);
        new InLobbyPlayCommand(GameState.NORMALSEQUENCE).Execute();
        game.WaitForScreen(PreBoosterPopUp.Name);
        game.Run(1);
        game.Press("Streak");
    }

    /// <summary>
    /// Raises the win streak through its service, once for each win, so no level has to be won. The
    /// level streak stays at step 0.
    /// </summary>
    private static void LoseAfter(TestGame game, int wins)
    {
        Start(game, step: 0);
        for (var win = 0; win < wins; win++)
            game.Get<IWinStreakService>().IncreaseWinStreak();
        GiveUp(game);
    }

    private static void Start(TestGame game, int step)
    {
        game.Level = 16;
        game.Start();
        // The service comes from the running game, so the step can only be set after Start.
        game.Get<ILevelWinStreakService>().SetStep(step);
    }

    private static void GiveUp(TestGame game)
    {
        game.LoseLevel();
        game.Press("GIVE_UP");
    }
}
