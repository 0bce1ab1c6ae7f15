using Oravine.Game.Base.Common;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Interface.Screens;

namespace Oravine.Tools.Gallery;

/// <summary>The main pop-up of the weekly pass in all its states.</summary>
internal static class WeeklyPassPathScenes
{
    [PlayedScene("weekly-pass/path")]
    private static void Path(TestGame game) => Open(game, cups: 37, seconds: 14);

    [PlayedScene("weekly-pass/path-moving")]
    private static void Moving(TestGame game) => Open(game, cups: 37, seconds: 5.1);

    [PlayedScene("weekly-pass/path-bought")]
    private static void Bought(TestGame game)
    {
        Path(game);
        game.Press("Claim");
        game.WeeklyPass().ActivatePremiumWithInApp();
        EventManager.InvokeOnQiroPassPurchase();
        game.Run(1.2);
    }

    [PlayedScene("weekly-pass/path-premium")]
    private static void Premium(TestGame game)
    {
        Start(game).Join();
        game.WeeklyPass().ActivatePremiumWithInApp();
        game.Get<PremiumPassPurchaseService>().PurchasePremium();
        Show(game, cups: 460, seconds: 48);
    }

    [PlayedScene("weekly-pass/path-end")]
    private static void End(TestGame game)
    {
        Open(game, cups: 420, seconds: 40);
        game.Press("QiroPassMainPopUp/Close");
        game.Skip(TimeSpan.FromDays(7));
        Show(game, cups: 0, seconds: 3);
    }

    [PlayedScene("weekly-pass/path-plain")]
    private static void Plain(TestGame game)
    {
        Start(game, hasPremium: false).Join();
        Show(game, cups: 70, seconds: 20);
    }

    [PlayedScene("weekly-pass/path-gift")]
    private static void Gift(TestGame game)
    {
        Path(game);
        game.Press("Bank");
        game.Run(0.5);
    }

    private static QiroPassController Start(TestGame game, bool hasPremium = true)
    {
        game.WithWeeklyPass(premium: premium => premium["ìsPremiumPassEnable"] = hasPremium).Start();
        return game.WeeklyPass();
    }

    private static void Open(TestGame game, int cups, double seconds)
    {
        Start(game).Join();
        Show(game, cups, seconds);
    }

    private static void Show(TestGame game, int cups, double seconds)
    {
        game.WeeklyPass().TryClaimCups(cups, game.Clock.UtcNow.AddHours(-8));
        game.Screens.OpenScreen("QiroPassMainPopUp", new ScreenArguments());
        game.Run(seconds);
    }
}
