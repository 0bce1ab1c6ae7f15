using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Home.Startup;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.LiveOps;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Tests.Economy.Promotions;

/// <summary>The shipped promotions, played with their buttons against the real backend.</summary>
public sealed class PromotionJourneyTests : IDisposable
{
    private const int Purse = 1000;
    private const int BasketCoins = 700;

    private readonly TestGame _game = new() { Prepare = () => PlayerData.Coin = Purse };

    private int Earned => PlayerData.Coin - Purse;

    private PromotionPopupView PopUp => _game.PromotionPopUp()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_chain_is_played_from_its_badge_to_its_last_milestone()
    {
        _game.WithPromotion("orchard").Start().OpenPromotion();
        _game.Press("Offer step2");
        _game.Run(1);
        Assert.Equal(0, Earned);

        for (var step = 1; step <= 12; step++)
        {
            var first = Math.Min(step, 10);
            Assert.Equal([$"step{first}", $"step{first + 1}", $"step{first + 2}"], Enumerable.Range(0, 3).Select(cell => PopUp.GetOfferViewAtCell(cell)!.OfferId));
            _game.TakeOffer($"step{step}");
        }

        _game.Run(1);
        Assert.Equal(("70", 4), (_game.Text("Points sign"), _game.Promotion("orchard")!.GetViewData().BadgeCounter.Value));
        for (var milestone = 0; milestone < 4; milestone++)
        {
            _game.PressWhenReady("Claim milestone");
            _game.Run(0.3);
        }

        _game.RunUntil(() => _game.PromotionPopUp() == null);
        Assert.Equal(25 + 50 + 40 + 3750 + 150 + 8250 + 500 - 300 - 600 + 30 + 1000, Earned);
        _game.SendReports();
        Assert.Equal((9, 4, 10), (_game.Events("promotion_animation_ended").Count, _game.Events("liveop_progress_bar_completed").Count, _game.Events("in_app_purchase_soft").Count));

        _game.Restart();
        _game.Run(1);
        Assert.False(_game.IsVisible("Promotion icon"));
    }

    [Fact]
    public void One_toy_ends_the_choice()
    {
        _game.WithPromotion("toys").Start().OpenPromotion();
        _game.Press("Info");
        _game.PressWhenReady("Got it");
        _game.PressWhenReady("Offer toy1");
        _game.Run(0.3);
        _game.Press("Offer toy3");
        _game.Run(2);

        Assert.Equal((25, null, null), (Earned, _game.PromotionPopUp(), _game.Promotion("toys")));
        _game.SendReports();
        Assert.Equal(["displayed", "clicked", "closed"], _game.Events("special_event_popup").Select(sent => sent.Name.Split('_')[^1]));
    }

    [Fact]
    public void The_backend_counts_wins_first_tries_and_rows()
    {
        _game.WithPromotion("pond").Start();
        Win();
        Win();
        Assert.Equal([2, 2, 2], Progress());

        _game.LoseLevel();
        _game.GoHome();
        Assert.Equal([2, 2, 0], Progress());
        Win();
        Assert.Equal([3, 2, 1], Progress());
        Assert.Equal("1", _game.Find("Promotion icon")!.GetBelow<Badge>()!.Label.Shown);

        _game.Run(4);
        var before = Earned;
        _game.OpenPromotion().TakeOffer("pond1");
        Assert.Equal((before + 30, false), (Earned, PopUp.IsClosing));

        void Win()
        {
            _game.WinLevel();
            _game.GoHome();
        }

        IEnumerable<int> Progress() => _game.Promotion("pond")!.GetViewData().OffersData.Take(3).Select(offer => offer.MissionData!.Progress);
    }

    [Fact]
    public void Missions_open_behind_one_that_blocks_and_the_last_waits_for_all()
    {
        _game.WithPromotion("pond", TestPromotions.Progress(99)).Start().OpenPromotion();
        Assert.Equal("12", Open());
        _game.TakeOffer("pond2");
        Assert.Equal("1345", Open());
        foreach (var mission in "345")
            _game.TakeOffer($"pond{mission}");
        Assert.Equal("1", Open());
        _game.TakeOffer("pond1");
        _game.TakeOffer("pond6");
        Assert.Equal((190, null), (Earned, _game.PromotionPopUp()));

        string Open() => string.Concat(_game.Promotion("pond")!.GetViewData().OffersData.Where(offer => offer.PaymentData.CanPurchase).Select(offer => offer.OfferIndex + 1));
    }

    [Fact]
    public void A_garden_day_opens_at_midnight_and_counts_only_from_then()
    {
        _game.WithPromotion("garden").Date = new(2027, 3, 1, 23, 50, 0);
        _game.Start().WinLevel();
        _game.GoHome();
        _game.OpenPromotion();
        Assert.True(_game.IsVisible("Offer day1-1"));

        _game.Skip(TimeSpan.FromMinutes(11));
        _game.Run(4);

        var garden = _game.Promotion("garden")!.GetViewData();
        Assert.True(_game.IsVisible("Offer day2-1"));
        Assert.Equal((2, 1, 0), (garden.LastAvailableTab, garden.FindOffer("day1-1")!.MissionData!.Progress, garden.FindOffer("day2-1")!.MissionData!.Progress));
        Assert.Equal((false, true), (garden.FindOffer("day2-1")!.IsOfferLocked.Value, garden.FindOffer("day3-1")!.IsOfferLocked.Value));
    }

    [Fact]
    public void A_paid_lane_pays_nothing_until_it_is_bought_and_then_all_at_once()
    {
        _game.WithPromotion("workshop", TestPromotions.Progress(5)).Start().OpenPromotion();
        _game.Press("Offer golden1");
        _game.Run(0.5);
        Assert.Equal((0, "Purchase for more rewards"), (Earned, Stage.Find<GenericTextTooltip>()!.GetBelow<Label>()!.Shown));

        _game.Run(6);
        _game.TakeOffer("golden");
        _game.PressWhenReady("Collect golden");
        _game.Run(2);
        _game.SendReports();

        Assert.Equal(1500, Earned);
        Assert.Equal(["PurchaseLane", "ClaimAll", "ClaimAll"], _game.Events("promotion_popup_click").Select(sent => (string?)sent["click_type"]));
        Assert.Equal(["retroactive_unlock", "retroactive_unlock"], _game.Events("promotion_offer_unlocked").Select(sent => (string?)sent["reason"]));
    }

    [Theory]
    [InlineData("workshop", 40 + 60)]
    [InlineData("garden", 10 + 15 + 20 + 10 + 15 + 25 + 10 + 15 + 30 + 25)]
    [InlineData("orchard", 25 + 30)]
    public void After_the_end_what_was_earned_is_paid_once_and_nothing_that_costs(string name, int coins)
    {
        _game.WithPromotion(name, TestPromotions.Progress(5)).Start().OpenPromotion();
        _game.Skip(TimeSpan.FromHours(16));
        _game.PressWhenReady("CLAIM");
        _game.Run(6);
        Assert.Equal((coins, null, null), (Earned, _game.PromotionPopUp(), _game.Promotion(name)));

        _game.Restart();
        _game.Run(2);
        Assert.Equal((coins, null), (Earned, _game.Promotion(name)));
    }

    [Fact]
    public void What_was_paid_after_the_end_is_reported_once_whatever_the_backend_pushes_later()
    {
        _game.WithPromotion("garden", TestPromotions.Progress(1000)).Start().Run(2);
        _game.Close();
        _game.Date = _game.Date.AddDays(1);
        _game.Start().PressWhenReady("CLAIM");
        _game.Run(4);
        _game.Backend.Edit("calendar", calendar =>
        {
            var next = calendar["promotions"]!["garden"]!.DeepClone();
            next["runs"]![0]!["day"] = 4;
            calendar["promotions"]!["next"] = next;
        });
        _game.RunUntil(() => _game.Promotion("next") != null);
        _game.SendReports();
        Assert.Equal(["0", "1", "2"], _game.Events("liveop_progress_bar_completed").Select(sent => $"{sent["index"]}"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_start_without_a_connection_after_the_end_pays_nothing_and_loses_nothing(bool isClockWrong)
    {
        _game.WithPromotion("workshop", TestPromotions.Progress(4)).Start().WinLevel();
        _game.GoHome();
        _game.Settle();
        var before = Earned;

        // The stored list knows only the mission that was complete before the win.
        _game.Close();
        if (isClockWrong)
            _game.Clock.UtcNow += TimeSpan.FromDays(2);
        else
            _game.Skip(TimeSpan.FromDays(2));
        _game.Network.IsConnected = false;
        _game.Start().Run(5);
        Assert.Equal((before, false), (Earned, _game.CanPress("CLAIM")));

        _game.RegainConnection();
        _game.Run(8);
        if (isClockWrong)
        {
            _game.OpenPromotion().TakeOffer("free1");
            _game.TakeOffer("free3");
        }
        else
        {
            _game.PressWhenReady("CLAIM");
            _game.Run(6);
        }

        Assert.Equal(before + 40 + 60, Earned);
    }

    [Fact]
    public void A_purchase_that_is_paid_after_the_end_is_given_and_then_the_pop_up_closes()
    {
        _game.WithPromotion("picnic", FillBasket).Start().OpenPromotion();
        _game.PressWhenReady("Offer basket");
        _game.Run(1);
        _game.Skip(TimeSpan.FromHours(16));
        Assert.Equal((null, false), (_game.Promotion("picnic"), PopUp.IsClosing));

        _game.PressWhenReady("PLATFORM_BUY");
        _game.PressWhenReady("CONTINUE");
        _game.Run(2);
        Assert.Equal((BasketCoins, null), (Earned, _game.PromotionPopUp()));
    }

    [Fact]
    public void A_lane_that_was_paid_for_when_the_game_died_pays_also_after_the_end()
    {
        _game.WithPromotion("workshop", TestPromotions.Progress(5)).Start().OpenPromotion();
        _game.Network.Delays = request => request.Address.AbsolutePath.EndsWith("verify-purchase");
        _game.Run(6);
        _game.Press("Offer golden");
        _game.PressWhenReady("PLATFORM_BUY");
        _game.Run(1);
        _game.Kill();
        _game.Skip(TimeSpan.FromHours(16));
        _game.Start().Run(3);
        Assert.False(_game.CanPress("CLAIM"));

        _game.Network.Delays = _ => false;
        _game.PressWhenReady("CONTINUE");
        _game.Run(0.6);
        _game.PressWhenReady("CLAIM");
        _game.Run(6);
        Assert.Equal((40 + 60 + 1500, null), (Earned, _game.Promotion("workshop")));
    }

    [Fact]
    public void A_lane_that_is_still_being_verified_when_its_next_run_has_begun_pays_for_its_own()
    {
        _game.WithPromotion("workshop", TestPromotions.Progress(5)).Start().OpenPromotion();
        _game.Internet.Answer("verify-purchase", "", 500);
        _game.Run(6);
        _game.Press("Offer golden");
        _game.PressWhenReady("PLATFORM_BUY");
        _game.Run(1);
        _game.Close();
        // Longer than the end waits for a receipt while the player is there.
        _game.Skip(TimeSpan.FromDays(52));
        _game.Start().PressWhenReady("WELCOME_BACK_CLAIM");
        var before = Earned;
        _game.OpenPromotion().Run(6);
        _game.Press("Offer golden");
        _game.Run(1);

        _game.Internet.Forget("verify-purchase");
        _game.Restart();
        _game.PressWhenReady("CONTINUE");
        _game.Run(0.6);
        _game.PressWhenReady("CLAIM");
        _game.Run(6);
        Assert.Equal(before + 40 + 60 + 1500, Earned);
    }

    [Fact]
    public void A_restart_during_the_payment_leaves_nobody_who_grants_the_next_purchase_too()
    {
        _game.WithPromotion("picnic", FillBasket).Start().OpenPromotion();
        _game.PressWhenReady("Offer basket");
        _game.RunUntil(() => _game.CanPress("PLATFORM_BUY"));
        var former = _game.Promotion("picnic");
        GameManager.RestartGame("test");
        _game.RunUntil(() => _game.IsRunning && _game.CanPress("Promotion icon") && _game.Promotion("picnic") != former);

        _game.OpenPromotion().TakeOffer("basket");
        Assert.Equal(BasketCoins, Earned);
    }

    [Fact]
    public void The_banner_sells_the_basket_until_none_is_left()
    {
        _game.Toggles["single_promotion_banners"] = true;
        _game.Defaults["banner_single_promotion_priority"] = "-1";
        _game.WithPromotion("picnic", data =>
        {
            FillBasket(data);
            data["offers"]![0]!["limit"]!["max"] = 1;
        }).Start().Run(1);
        LifeSystemData.LooseLife();
        _game.Screens.OpenScreen(NoLifesleftPopupScreen.Name);
        _game.Run(1.5);
        _game.TakeOffer("basket");

        Assert.Equal((BasketCoins, null, false), (Earned, _game.Promotion("picnic"), _game.IsVisible("Offer basket")));
    }

    [Fact]
    public void The_banner_of_an_offer_goes_with_its_time()
    {
        _game.Toggles["single_promotion_banners"] = true;
        _game.Defaults["banner_single_promotion_priority"] = "-1";
        _game.WithPromotion("picnic").Start().Run(1);
        var end = DateTimeOffset.FromUnixTimeMilliseconds(_game.Promotion("picnic")!.EndTime).UtcDateTime;
        _game.Skip(end - _game.Date - TimeSpan.FromMinutes(1));
        LifeSystemData.LooseLife();
        _game.Screens.OpenScreen(NoLifesleftPopupScreen.Name);
        _game.RunUntil(() => _game.CanPress("Offer basket"));
        _game.Skip(TimeSpan.FromMinutes(2));
        _game.RunUntil(() => !_game.IsVisible("Offer basket"));
        Assert.True(_game.Screens.IsScreenActive(NoLifesleftPopupScreen.Name));
    }

    [Fact]
    public void A_trigger_keeps_its_rhythm_and_its_cap()
    {
        _game.WithPromotion("toys", data => data["displayTriggers"] = JsonNode.Parse("""[{ "trigger": "OOVT", "firstRun": 2, "frequency": 3, "capping": 2 }]""")).Start().Run(2);
        List<int> shownAt = [];
        for (var firing = 1; firing <= 10; firing++)
        {
            SignalBus.Get<OutOfVanityTokensTriggerSignal>().Invoke();
            _game.Run(0.6);
            if (_game.PromotionPopUp() is not { } popUp)
                continue;
            shownAt.Add(firing);
            popUp.Close();
            _game.Run(0.4);
        }

        var id = $"{_game.Promotion("toys")!.Id}_OOVT";
        Assert.Equal([2, 5], shownAt);
        Assert.Equal((5, 2), (Preferences.Current.GetInt($"{id}_showAttempt"), Preferences.Current.GetInt($"{id}_shown")));
    }

    [Fact]
    public void An_offer_that_may_open_once_is_not_used_up_without_a_connection()
    {
        _game.WithPromotion("toys", data => data["displayTriggers"] = JsonNode.Parse("""[{ "trigger": "OOVT", "firstRun": 1, "frequency": 1, "capping": 1 }]""")).Start().Run(2);
        _game.LoseConnection();
        _game.RunUntil(() => _game.Get<IOfflineService>().IsOffline, limit: 60);
        SignalBus.Get<OutOfVanityTokensTriggerSignal>().Invoke();
        _game.Run(1);
        Assert.Null(_game.PromotionPopUp());

        _game.RegainConnection();
        _game.RunUntil(() => !_game.Get<IOfflineService>().IsOffline, limit: 60);
        _game.Run(2);
        SignalBus.Get<OutOfVanityTokensTriggerSignal>().Invoke();
        _game.RunUntil(() => _game.PromotionPopUp() != null);
    }

    [Fact]
    public void A_pop_up_that_is_closed_as_it_comes_in_holds_nothing_up()
    {
        _game.WithPromotion("toys").Start().PressWhenReady("Promotion icon");
        _game.RunUntil(() => _game.PromotionPopUp() != null);
        PopUp.Close();
        _game.Run(1);

        _game.OpenPromotion();
        _game.SendReports();
        Assert.Equal((2, 1), (_game.Events("promotion_impression").Count, _game.Events("promotion_popup_closed").Count));
    }

    [Theory]
    [InlineData("offers", """[{ "id": "no price" }]""")]
    [InlineData("offers", """[{ "limit": { "max": 1 }, "payment": {}, "gifts": [{ "isChest": false }] }]""")]
    [InlineData("offerTypeStrategy", "9")]
    [InlineData("theme", """{ "localPath": "../../secret" }""")]
    public void A_broken_promotion_is_logged_by_its_id_and_the_others_go_on(string member, string value)
    {
        _game.ExpectError("toys-20270309");
        _game.WithPromotion("toys", data => data[member] = JsonNode.Parse(value)).Start().Run(1);

        Assert.Equal(7, _game.Get<ILiveOpsService>().GetActiveEvents<PromotionLiveOp>().Count());
    }

    private static void FillBasket(JsonObject data) => data["offers"]![0]!["rewardsV2"]![0]!["amount"] = BasketCoins;
}
