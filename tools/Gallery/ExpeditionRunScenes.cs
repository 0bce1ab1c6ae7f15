using Oravine.Game.Events.Expedition.States;

namespace Oravine.Tools.Gallery;

/// <summary>The shipped expedition, entered from the lobby.</summary>
internal static class ExpeditionRunScenes
{
    [PlayedScene("expedition/run")]
    private static void Run(TestGame game)
    {
        (game.Level, game.Date, game.HasExpedition) = (50, new(2027, 2, 8), true);
        game.Start();
        game.ClosePopup("Expedition invitation");
        game.PressWhenReady("Expedition badge");
        game.RunUntil(() => game.Get<ExpeditionStateModel>().CurrentState == ExpeditionState.IDLE);
    }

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
}
