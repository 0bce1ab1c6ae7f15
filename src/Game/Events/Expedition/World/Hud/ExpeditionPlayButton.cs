using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Leaves the expedition and starts the next level, as the lobby's button does.</summary>
public sealed class ExpeditionPlayButton : Component, IPlayButtonView
{
    public ExpeditionPlayButton(Button button) => button.Clicked += OnPlayButtonDown;

    public void Activate(GameState willOpenGameState, PlayButtonOpenLocation playButtonOpenLocation)
    {
    }

    public void OnPlayButtonDown() => LeaveAndPlay().Forget("Expedition");

    // The button is gone by the time that the lobby is back.
    private static async Task LeaveAndPlay()
    {
        var closed = new SignalAwaiter<ExpeditionClosedSignal>();
        SignalBus.Get<ExpeditionBackButtonsPressedSignal>().Invoke();

        // Nobody leaves while something goes on.
        if (QiroApplication.RootContainer.Resolve<ExpeditionStateModel>().CurrentState == ExpeditionState.CLOSE_GAME)
        {
            await closed.AwaitSignalAsync();

            // A window that has waited for the lobby comes first, and the player will press again after it.
            if (UIContainer.Instance is { IsWindowOpen: false })
                PlayButton.Play();
        }

        closed.Unsubscribe();
    }
}
