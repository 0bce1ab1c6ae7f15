using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Interface.Screens;
using Oravine.Harness.Expedition;
using Oravine.Harness.Merge;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events;

/// <summary>What a game is played with is for sale where it runs out, and the player can play on at once.</summary>
public sealed class CurrencyOfferTests
{
    [Theory]
    [InlineData(MergeGameVisit.Orchard)]
    [InlineData(MergeGameVisit.Workshop)]
    public void Energy_is_sold_over_the_board_also_by_the_offers_own_badge(string name)
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, name, entry => HittingGame.Settings(entry)["initialCurrency"] = 0);
        Sell(game, "merge-energy");
        visit.Start();
        visit.Open();
        Player.Coin = 400;
        game.Press("Main producer");
        Buy(game, "flask");
        Assert.Equal((100, 60), (Player.Coin, visit.Data.CurrencyController.CurrencyAmount));
        game.PressWhenReady("Main producer");
        game.Run(0.5);
        Assert.Equal(59, visit.Data.CurrencyController.CurrencyAmount);

        visit.Close();
        visit.Open();
        Player.Coin = 300;
        game.PressWhenReady("Promotion icon");
        Buy(game, "flask");
        Assert.Equal((0, 119), (Player.Coin, visit.Data.CurrencyController.CurrencyAmount));
    }

    [Fact]
    public void An_offer_that_is_asked_for_several_times_at_once_is_closed_once()
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Workshop);
        Sell(game, "merge-energy");
        visit.Start();
        visit.Open();
        for (var taps = 0; taps < 3; taps++)
            SignalBus.Get<OutOfBoardRevealEnergyTriggerSignal>().Invoke();
        game.RunUntil(() => game.PromotionPopUp() != null);
        game.PromotionPopUp()!.Close();
        game.RunUntil(() => game.PromotionPopUp() == null);
        game.Run(3);
        Assert.Null(game.PromotionPopUp());
    }

    [Fact]
    public void The_next_events_energy_is_not_sold_on_a_page_that_is_open_after_its_end()
    {
        using var game = new TestGame();
        var visit = new PicnicVisit(game);
        Sell(game, "merge-energy");
        game.Backend.Edit("calendar", calendar => calendar["promotions"]!["merge-energy"]!["runs"] = new JsonArray(new JsonObject { ["day"] = 1, ["days"] = 7 }));
        visit.Start();
        visit.Open();
        game.PressWhenReady("Picnic page/Energy");
        game.RunUntil(() => game.PromotionPopUp() != null);

        game.Date = game.Date.Date.AddDays(4);
        game.Run(10);
        Assert.Null(game.PromotionPopUp());
        game.PressWhenReady("Picnic page/Energy");
        game.Run(1);
        Assert.Equal((true, null), (UIContainer.Instance!.WarningNotificationManager.IsShown, game.PromotionPopUp()));
    }

    [Fact]
    public void Bombs_are_sold_over_the_expeditions_map()
    {
        using var game = new TestGame().WithExpedition().WithMoleHill();
        game.Backend.Edit("calendar", calendar =>
        {
            var settings = calendar["events"]!["mole-hill"]!["data"]!["config"]!["generalSettings"]!;
            (settings["initialCurrency"], settings["miniGameFtue"]) = (0, false);
        });
        Sell(game, "cave-bombs");
        game.EnterExpedition();
        Player.Coin = 400;
        game.PressWhenReady("Mole Hill icon");
        game.PressWhenReady("Cave tile 0 0");
        Buy(game, "crate");
        Assert.Equal(100, Player.Coin);
        Assert.True(game.IsVisible("Cave tile 0 0/Cover"));
        game.PressWhenReady("Cave tile 0 0");
        game.Run(2);
        Assert.False(game.IsVisible("Cave tile 0 0/Cover"));

        // None is left to sell.
        game.Press("Mole Hill/Bombs");
        game.Run(0.5);
        Assert.True(UIContainer.Instance!.WarningNotificationManager.IsShown);
    }

    private static void Sell(TestGame game, string offer)
    {
        game.HasPromotions = true;
        game.Backend.Edit("calendar", calendar =>
        {
            var promotions = calendar["promotions"]!.AsObject();
            foreach (var other in promotions.Select(entry => entry.Key).Where(name => name != offer).ToList())
                promotions.Remove(other);
        });
    }

    private static void Buy(TestGame game, string offer)
    {
        game.RunUntil(() => game.PromotionPopUp() != null);
        game.Run(1);
        game.TakeOffer(offer);

        // What is sold out has closed by itself.
        game.PromotionPopUp()?.Close();
        game.RunUntil(() => game.PromotionPopUp() == null);
        game.Run(1);
    }
}
