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
        game.Defaults[RetryCooldown.CooldownConfigKey] = "15";
        Lost(game);
    }

    [PlayedScene("connection/technical-error")]
    private static void TechnicalError(TestGame game)
    {
        Start(game).ExpectError("Technical error popup shown");
        game.Get<IConnectionCheckService>().ConnectionLostView!.ShowTechnicalErrorPopup("No board", "download", "gallery", null);
    }

    private static TestGame Start(TestGame game)
    {
        game.Toggles["enable_offline_mode"] = false;
        game.Toggles[ConnectionCheckConst.ConnectionLostOverWebsocketToggle] = true;
        return game.Start();
    }
}
