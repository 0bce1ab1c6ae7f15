using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.MiniGames.Showing;

/// <summary>The last word of a game whose time runs out while it is played. Its button leads home.</summary>
public sealed class MiniGameOverPopupView : PopupViewBase
{
    public const string Asset = "MiniGames/MiniGameOver";

    /// <summary>Ends when the player has read it.</summary>
    public static async Task Tell(IPopupService popups, string eventId, CancellationToken token)
    {
        if (await popups.ShowAsync(new ResourceAsset(Asset), eventId, token) is { } card)
            await Wait.Until(() => card.IsClosed, token);
    }

    [Template(Asset)]
    private static SceneObject Build()
    {
        var view = new MiniGameOverPopupView();
        // It comes up under a finger that still plays.
        var home = new BigButton(Text.Of("HOME"), view.Close) { Name = "Got it", Content = [new SeenFirst()] };
        return MessageLayout.Build(
            view, "Game over", Text.Of("EVENT_TIME_UP"), onClose: null, MessageLayout.Icon("icons/clock"), MessageLayout.Message(Text.Of("MINI_GAME_OVER")), home);
    }
}
