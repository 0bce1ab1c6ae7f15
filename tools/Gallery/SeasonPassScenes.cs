using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Play.Lives;

namespace Oravine.Tools.Gallery;

/// <summary>The shipped season pass in all its states.</summary>
internal static class SeasonPassScenes
{
    [PlayedScene("pass/start")]
    private static void Begin(TestGame game) => game.WithPass().Start().RunUntil(() => game.CanPress("Pass start/Continue"));

    [PlayedScene("pass/path-new")]
    private static void NewPath(TestGame game)
    {
        game.HasAlbum = true;
        game.WithPass().StartPass();
    }

    [PlayedScene("pass/lesson")]
    private static void Lesson(TestGame game)
    {
        game.Toggles[QiroPassLiveOpConst.FtueKey] = true;
        game.WithPass().StartPass();
        game.Run(5);
    }

    [PlayedScene("pass/path")]
    private static void Path(TestGame game) => OpenAfter(game, wins: 22);

    [PlayedScene("pass/path-moving")]
    private static void Moving(TestGame game) => OpenAfter(game, wins: 22, seconds: 1.4);

    [PlayedScene("pass/path-vault")]
    private static void Vault(TestGame game) => OpenAfter(game, wins: 136);

    [PlayedScene("pass/path-bought")]
    private static void Bought(TestGame game)
    {
        Path(game);
        game.BuyPass();
        game.Run(5);
    }

    [PlayedScene("pass/pond")]
    private static void Pond(TestGame game)
    {
        game.WithPass(day: 14).StartPass().ClosePass();
        game.ReportWins(9);
        game.OpenPass();
        game.Run(8);
    }

    [PlayedScene("pass/sale")]
    private static void Sale(TestGame game)
    {
        game.WithPass(day: 7).StartPass().ClosePass();
        game.ReportWins(9);
        game.OpenPass();
        game.Run(8);
    }

    [PlayedScene("pass/info")]
    private static void Info(TestGame game)
    {
        NewPath(game);
        game.PressWhenReady("about");
    }

    [PlayedScene("pass/offer")]
    private static void Offer(TestGame game)
    {
        NewPath(game);
        game.OpenOffer();
    }

    [PlayedScene("pass/offer-sale")]
    private static void SaleOffer(TestGame game)
    {
        Sale(game);
        game.OpenOffer();
    }

    [PlayedScene("pass/perks")]
    private static void Perks(TestGame game)
    {
        Offer(game);
        game.Press("Pass offer/Buy");
        game.PressWhenReady("PLATFORM_BUY");
        game.WaitForScreen("PurchaseCompletedPopUp");
        game.PressWhenReady("CONTINUE");
    }

    [PlayedScene("pass/badge")]
    private static void Badge(TestGame game)
    {
        game.WithPass(day: 7).StartPass().ClosePass();
        game.ReportWins(9);
        game.Run(3);
    }

    [PlayedScene("pass/points-gained")]
    private static void PointsGained(TestGame game)
    {
        // The win of level 25 would bring a gem first.
        game.Level = 30;
        game.WithPass().StartPass().ClosePass();
        game.WinLevel();
        game.PressWhenReady("CONTINUE");
        game.RunUntil(() => game.IsVisible("Gained"));
        game.Run(0.4);
    }

    [PlayedScene("pass/lost-level")]
    private static void LostLevel(TestGame game)
    {
        game.Toggles["are_you_sure_new_logic"] = true;
        game.WithPass().StartPass().ClosePass();
        game.LoseLevel();
    }

    [PlayedScene("pass/no-lives")]
    private static void NoLives(TestGame game)
    {
        game.Toggles["single_promotion_banners"] = true;
        game.WithPass(day: 7).StartPass().ClosePass();
        LivesScenes.Lose(5);
        new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: false, "level_start").Execute();
    }

    [PlayedScene("pass/store")]
    private static void Store(TestGame game)
    {
        game.WithPass(day: 7).StartPass().ClosePass();
        game.PressWhenReady("TAB_STORE");
    }

    [PlayedScene("pass/end")]
    private static void End(TestGame game)
    {
        game.WithPass().StartPass().ClosePass();
        game.Skip(TimeSpan.FromDays(15));
        game.RunUntil(() => game.CanPress("Pass end/Continue"));
    }

    [PlayedScene("pass/vault")]
    private static void VaultPopup(TestGame game)
    {
        game.WithPass().StartPass();
        game.BuyPass();
        game.Run(4);
        game.ClosePass();
        game.ReportWins(136);
        game.Skip(TimeSpan.FromDays(15));
        game.PressWhenReady("Pass end/Continue");
        game.Run(0.6);
        game.RunUntil(() => game.CanPress("Claim vault"));
    }

    [PlayedScene("pass/rewards")]
    private static void Rewards(TestGame game)
    {
        VaultPopup(game);
        game.PressWhenReady("Claim vault");
        game.RunUntil(() => game.CanPress("Claim rewards"));
    }

    private static void OpenAfter(TestGame game, int wins, double seconds = 16)
    {
        game.HasAlbum = true;
        game.WithPass().StartPass().ClosePass();
        game.ReportWins(wins);
        game.OpenPass();
        game.Run(seconds);
    }
}
