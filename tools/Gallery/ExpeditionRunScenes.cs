using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.States;
using Oravine.Harness.Expedition;

namespace Oravine.Tools.Gallery;

/// <summary>What the shipped expedition opens over its map.</summary>
internal static class ExpeditionRunScenes
{
    [PlayedScene("expedition/run-lesson")]
    private static void FirstLesson(TestGame game)
    {
        (game.Level, game.Date, game.HasExpedition) = (50, new(2027, 2, 8), true);
        game.Backend.Edit("calendar", calendar => calendar["events"]!["expedition"]!["data"]!["config"]!["settings"]!["isExpFtueEnabled"] = true);
        game.Start();
        game.PressWhenReady("Expedition badge");
        game.RunUntil(() => game.Get<ExpeditionStateModel>().CurrentState == ExpeditionState.IDLE);
    }

    [PlayedScene("expedition/run-lesson-obstacle")]
    private static void SecondLesson(TestGame game)
    {
        FirstLesson(game);
        game.RunUntil(() => game.IsVisible("Expedition lesson"));
        game.Run(1);
        game.PressAt(40, 40);
        game.RunUntil(() => game.IsVisible("Tooltip") && game.IsVisible("Expedition lesson"));
    }

    [PlayedScene("expedition/run-map")]
    private static void WorldMap(TestGame game)
    {
        (game.Level, game.Date, game.HasExpedition) = (50, new(2027, 2, 8), true);
        game.EnterExpedition();
        game.Get<IExpeditionWorldMapPopupController>().ShowPopupUntilClosed(chapterCompleteMode: false).Forget();
    }
}
