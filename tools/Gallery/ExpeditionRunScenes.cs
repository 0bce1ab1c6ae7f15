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
}
