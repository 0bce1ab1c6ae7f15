using Oravine.Game.Base.Analytics.Sinks.Outside;

namespace Oravine.Game.Tests.Base.Analytics;

public sealed class PurchaseReportTests
{
    [Fact]
    public void A_purchase_in_the_store_is_measured_and_reaches_attribution_once_it_is_checked()
    {
        using var game = new TestGame
        {
            Level = 8,
            Toggles = { ["delayAppsflyerPurchase"] = true, ["use_iap_verification"] = true },
        }.Start();
        game.Run(2);
        game.Press("Coins");
        game.Run(1);

        Press(game, "Buy qiro.coins1", "PlatformPurchasePopUp/Panel/Close", "PurchaseFailedPopUp/OK");
        Press(game, "Buy qiro.coins1", "PLATFORM_BUY");
        game.SendReports();

        Assert.Collection(
            game.Metrics("client_purchase_completed"),
            line => Assert.EndsWith("product_id<>qiro.match.coins1<>status<>ERROR<>reason<>UserCancelled<>type<>hard_purchase<>", line),
            line => Assert.EndsWith("product_id<>qiro.match.coins1<>status<>OK<>reason<>null<>type<>hard_purchase<>", line));
        Assert.Single(game.Get<StandInAttribution>().Reports, report => report.Name == StandInService.Purchase);
    }

    private static void Press(TestGame game, params string[] names)
    {
        foreach (var name in names)
        {
            game.Press(name);
            game.Run(1);
        }
    }
}
