using Oravine.Game.Economy.Store;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Interface.Screens;

namespace Oravine.Tools.Gallery;

/// <summary>The weekly pass, switched on.</summary>
internal static class WeeklyPassScenes
{
    [PlayedScene("weekly-pass/start")]
    private static void Begin(TestGame game)
    {
        game.WithWeeklyPass().Start();
        game.WaitForScreen("QiroPassStartedPopUp");
        game.Run(1);
    }

    [PlayedScene("weekly-pass/lobby")]
    private static void Lobby(TestGame game)
    {
        Join(game);
        game.WeeklyPass().TryClaimCups(3, game.Clock.UtcNow.AddHours(-8));
        game.Run(2);
    }

    [PlayedScene("weekly-pass/info")]
    private static void Info(TestGame game) => Open(game, "QiroPassInfoPopUp", new());

    [PlayedScene("weekly-pass/offer")]
    private static void Offer(TestGame game) => Open(game, PurchasePopUps.Pass);

    [PlayedScene("weekly-pass/offer-premium")]
    private static void Premium(TestGame game) => Open(game, PurchasePopUps.Premium);

    [PlayedScene("weekly-pass/offer-both")]
    private static void Both(TestGame game) => Open(game, PurchasePopUps.Double);

    [PlayedScene("weekly-pass/fail-screen")]
    private static void FailScreen(TestGame game)
    {
        Join(game);
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(2);
    }

    private static void Join(TestGame game)
    {
        game.WithWeeklyPass(pass => pass["nTimesShowAtSessionStartPerEvent"] = 0).Start();
        game.WeeklyPass().Join();
    }

    private static void Open(TestGame game, string popUp, ScreenArguments? arguments = null)
    {
        Join(game);
        game.Screens.OpenScreen(popUp, arguments ?? new QiroPassPurchasePopUpArguments(null, QiroPassPurchasePopUpOpenReason.Store, null));
        game.Run(2);
    }
}
