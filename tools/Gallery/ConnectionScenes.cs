/*
 * Brings the game into each state of a bad connection. Scenes that need a running game go through
 * Start, which turns offline mode off and the websocket toggle on before starting, and then send a
 * signal or call the connection view directly. The two startup scenes cut the network before the
 * first start instead, so their popup comes from the startup itself.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Connection;

namespace Oravine.Tools.Gallery;

/// <summary>What players see when the backend is out of reach and the game cannot go offline.</summary>
internal static class ConnectionScenes
{
    [PlayedScene("connection/weak")]
    private static void Weak(TestGame game)
    {
        Start(game);
        SignalBus.Get<OnWeakConnectionSignal>().Invoke(true, "gallery");
    }

    [PlayedScene("connection/weak-in-level")]
    private static void WeakInLevel(TestGame game)
    {
        Start(game).EnterLevel();
        SignalBus.Get<OnWeakConnectionSignal>().Invoke(true, "gallery");
    }

    [PlayedScene("connection/lost")]
    private static void Lost(TestGame game)
    {
        Start(game).EnterLevel();
        SignalBus.Get<OnConnectionLostSignal>().Invoke("gallery");
    }

    [PlayedScene("connection/lost-cooling-down")]
    private static void CoolingDown(TestGame game)
    {
        // Has to be set before Lost, which starts the game.
        game.Defaults[RetryCooldown.CooldownConfigKey] = "15";
        Lost(game);
    }

    [PlayedScene("connection/technical-error")]
    private static void TechnicalError(TestGame game)
    {
        Start(game).ExpectError("Technical error popup shown");
        game.Get<IConnectionCheckService>().ConnectionLostView!.ShowTechnicalErrorPopup("No board", "download", "gallery", null);
    }

    /// <summary>The very first start, on a machine without a network.</summary>
    [PlayedScene("connection/start-without-internet")]
    private static void StartWithoutInternet(TestGame game)
    {
        game.ExpectError("Connection lost popup shown during startup");
        game.Network.IsConnected = false;
        // The start is only begun, since it cannot finish without a network; the scene runs until
        // the popup's button can be pressed.
        game.BeginStart();
        game.RunUntil(() => game.CanPress("TRY_AGAIN"));
    }

    [PlayedScene("connection/start-trying-again")]
    private static void TryingAgain(TestGame game)
    {
        StartWithoutInternet(game);
        var manager = Stage.Find<ConnectionManager>()!;
        // The manager is called directly in place of a press on the button. The popup goes first,
        // which leaves the loading bar alone on the screen.
        manager.DeactivatePopupAndLoadingBar();
        manager.ActivateLoadingBar();
    }

    private static TestGame Start(TestGame game)
    {
        game.Toggles["enable_offline_mode"] = false;
        game.Toggles[ConnectionCheckConst.ConnectionLostOverWebsocketToggle] = true;
        return game.Start();
    }
}
