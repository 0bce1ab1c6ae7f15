/*
 * Stages a dig event from its lobby icon to a finished stage. Begin sets the date, edits the
 * event's settings in the backend calendar and starts the game. Open goes on through the icon to a
 * board that can be pressed, and restarts the game first if a scene has state to prepare. Board
 * scenes then send click signals through Break and differ in their tiles and pauses.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Picking;

namespace Oravine.Tools.Gallery;

/// <summary>"Garden Dig": its badge, its lessons, and boards at the beginning, in the middle and at the end.</summary>
internal static class DigScenes
{
    /// <summary>
    /// Signals and balance data are keyed by this id, so it has to match the event that runs on the
    /// date set in Begin.
    /// </summary>
    private const string Event = "garden-dig-1-20270208_1";
    private const string Icon = "Garden Dig icon";

    [PlayedScene("dig/icon")]
    private static void ShowIcon(TestGame game)
    {
        Begin(game);
        game.RunUntil(() => game.CanPress(Icon));
        game.Run(0.5);
    }

    [PlayedScene("dig/lesson")]
    private static void ShowLesson(TestGame game)
    {
        game.HasLessons = true;
        // Lessons are on in this scene, so the daily puzzle's is turned off and only the dig's is
        // left to show.
        game.Toggles.Add("daily_puzzle_ftue", false);
        Begin(game, hasLesson: true);
        game.RunUntil(() => game.CanPress(Icon));
        game.Run(3);
        game.Press(Icon);
        game.Run(4);
    }

    [PlayedScene("dig/board")]
    private static void ShowBoard(TestGame game)
    {
        Open(game);
        foreach (var (x, y) in ((int, int)[])[(0, 0), (2, 1), (2, 2), (1, 3)])
            Break(game, x, y);
    }

    [PlayedScene("dig/strike")]
    private static void ShowStrike(TestGame game)
    {
        Open(game);
        Break(game, 2, 1);
        // A pause of 0.15 in place of the usual 1.5 ends the scene while the strikes are still
        // moving.
        Break(game, 3, 1, 0.15);
        Break(game, 1, 2, 0.15);
    }

    [PlayedScene("dig/flight")]
    private static void ShowFlight(TestGame game)
    {
        Open(game);
        Break(game, 2, 1);
        Break(game, 3, 1, 0.85);
    }

    [PlayedScene("dig/claim")]
    private static void ShowClaim(TestGame game)
    {
        Open(game);
        FinishStage(game);
        game.Run(1);
    }

    [PlayedScene("dig/large")]
    private static void ShowLargeBoard(TestGame game)
    {
        Open(game, () => game.Get<IMiniGamesBalanceData>().SetStageIndex(Event, 7));
        // Breaks each third tile of a 7 by 7 board, 17 in all from 0 to 48. Tile 9, for example,
        // is column 2 in row 1.
        for (var tile = 0; tile < 49; tile += 3)
            Break(game, tile % 7, tile / 7, 0.1);
        game.Run(1);
    }

    [PlayedScene("dig/rules")]
    private static void ShowRules(TestGame game)
    {
        Open(game);
        game.Press("Info");
        game.Run(1);
    }

    private static void Begin(TestGame game, bool hasLesson = false)
    {
        (game.Level, game.Date, game.HasMiniGames) = (34, new(2027, 2, 8, 12, 0, 0), true);
        game.Backend.Edit("calendar", calendar =>
        {
            var settings = calendar["events"]!["garden-dig-1"]!["data"]!["config"]!["generalSettings"]!;
            (settings["initialCurrency"], settings["miniGameFtue"]) = (60, hasLesson);
        });
        game.Start();
    }

    private static void Open(TestGame game, Action? prepare = null)
    {
        Begin(game);
        game.RunUntil(() => game.CanPress(Icon));
        if (prepare != null)
        {
            prepare();
            // The preparation needs the running game's services, so the game starts once, is
            // changed, and starts again to open with the new state.
            game.Restart();
        }

        game.PressWhenReady(Icon);
        game.RunUntil(() => game.CanPress("Slab 0 0"));
        game.Run(1);
    }

    private static void Break(TestGame game, int x, int y, double pause = 1.5)
    {
        SignalBus.Get<PickingGameTileClickedSignal>().Invoke(Event, new(x, y, 7));
        game.Run(pause);
    }

    private static void FinishStage(TestGame game)
    {
        // Goes through a 4 by 4 board row by row and stops once the stage index leaves 0, so that
        // no click lands on the next stage.
        for (var tile = 0; tile < 16 && game.Get<IMiniGamesBalanceData>().GetState(Event)!.StageIndex == 0; tile++)
            Break(game, tile % 4, tile / 4, 0.2);
        game.Run(4);
    }
}
