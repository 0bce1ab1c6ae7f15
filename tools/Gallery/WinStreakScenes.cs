using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Play.Winning;

namespace Oravine.Tools.Gallery;

/// <summary>The win streak of both kinds: in the lobby, in its pop-up and on the older win screen.</summary>
internal static class WinStreakScenes
{
    [PlayedScene("win-streak/lobby")]
    private static void Lobby(TestGame game) => Start(game, wins: 4);

    [PlayedScene("win-streak/info")]
    private static void Info(TestGame game)
    {
        Start(game, wins: 5);
        game.PressWhenReady("WinStreak");
        game.Run(1);
    }

    [PlayedScene("win-streak/won")]
    private static void Won(TestGame game) => Win(game, wins: 3, seconds: 6);

    [PlayedScene("win-streak/calendric-info")]
    private static void CalendricInfo(TestGame game)
    {
        game.RunCalendricStreak();
        Start(game, wins: 2);
        game.PressWhenReady("WinStreak");
        game.Run(1);
    }

    [PlayedScene("win-streak/calendric-won")]
    private static void CalendricWon(TestGame game)
    {
        game.RunCalendricStreak();
        Win(game, wins: 2, seconds: 6);
    }

    [PlayedScene("win-streak/calendric-chest")]
    private static void CalendricChest(TestGame game)
    {
        game.RunCalendricStreak();
        Win(game, wins: 5, seconds: 7);
    }

    /// <summary>The level win streak's helpers on their way into the level.</summary>
    [PlayedScene("win-streak/helpers")]
    private static void Helpers(TestGame game)
    {
        (game.Level, game.Prepare) = (14, () => LevelWinStreakData.CurrentStep = 5);
        game.Start().EnterLevel();
    }

    private static void Start(TestGame game, int wins)
    {
        game.Level = 21;
        game.Start();
        var streak = game.Get<IWinStreakService>();
        for (var i = 0; i < wins; i++)
            streak.IncreaseWinStreak();
        game.Run(1);
    }

    private static void Win(TestGame game, int wins, double seconds)
    {
        Start(game, wins);
        game.EnterLevel();
        game.Screens.CloseAllScreensNow();
        game.Screens.OpenScreen(WinScreen.Name, new WinScreenArguments(new(20), WinScreenAction.GoToNextLevel) { ChestProgress = (3, 5) });
        game.Run(seconds);
    }
}
