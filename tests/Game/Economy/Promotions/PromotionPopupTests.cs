/*
 * Runs promotions in a simulated game and checks when their pop-ups open, close and return, and
 * what an update of the live-ops data does to end times and lobby icons. A test sets up its
 * TestGame before starting it and then moves the clock on by hand, so the waits in seconds are
 * part of what is checked. Show prepares the chain of free gifts for the first two tests, and the
 * second of them gives it the pop-up that the template method near the end builds.
 */
using System.Text.Json.Nodes;
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Looks;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Economy.Promotions;

/// <summary>When the pop-up of a promotion opens, closes and comes back by itself.</summary>
public sealed class PromotionPopupTests : IDisposable
{
    private const string Reopening = "tests/reopening-promotion";

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_chain_stops_moving_when_its_end_is_in_sight_and_closes_a_second_after_the_last_claim()
    {
        Show(PromotionTemplates.Folder + "Chain", offers: 6);
        var popUp = _game.PromotionPopUp()!;
        // Each pair holds the gift taken and the gift that then stands in the first cell. The
        // chain moves up by one until gift4 leads; from there gift4 to gift6 stay in place, so
        // taking gift4 and gift5 no longer moves it.
        foreach (var (taken, first) in ((int, int)[])[(1, 2), (2, 3), (3, 4), (4, 4), (5, 4)])
        {
            _game.TakeOffer($"gift{taken}");
            Assert.Equal($"gift{first}", popUp.GetOfferViewAtCell(0)!.OfferId);
        }

        _game.Press("Offer gift6");
        // Closing has to begin between 1.2 and 2.0 seconds after the last press. Six gifts of ten
        // coins make the 60.
        _game.Run(1.2);
        Assert.False(popUp.IsClosing);
        _game.Run(0.8);
        Assert.Equal((true, 60), (popUp.IsClosing, PlayerData.Coin));
    }

    [Fact]
    public void A_pop_up_that_makes_way_for_its_rewards_comes_back_while_something_is_left()
    {
        Show(Reopening, offers: 2);
        _game.TakeOffer("gift1");
        // Nothing here reopens the pop-up, so a button for gift2 that can be pressed shows that it
        // came back by itself.
        _game.RunUntil(() => _game.CanPress("Offer gift2"));
        Assert.Equal(10, PlayerData.Coin);

        _game.TakeOffer("gift2");
        // Five seconds give a pop-up with nothing left to offer enough time to come back wrongly.
        _game.Run(5);
        Assert.Equal((20, null), (PlayerData.Coin, _game.PromotionPopUp()));
    }

    [Fact]
    public void The_grace_of_an_open_pop_up_does_not_grow_with_each_update()
    {
        _game.Defaults["promotion_grace_min"] = "10";
        var toys = _game.WithPromotion("toys").Start().Promotion("toys")!;
        var end = toys.EndTime;
        _game.OpenPromotion();

        // Two updates are needed to tell a fixed grace from a growing one: if each added its ten
        // minutes again, the end would move by more than the 600,000 milliseconds expected below.
        for (var update = 0; update < 2; update++)
            _game.Finish(_game.Get<ILiveOpsDataFetcherService>().UpdateLiveOpsAsync());

        Assert.Equal(end + 10 * TimeSpan.MillisecondsPerMinute, toys.EndTime);
    }

    [Fact]
    public void An_icon_that_an_update_moves_leaves_none_behind()
    {
        _game.WithPromotion("toys").Start().RunUntil(() => _game.IsVisible("LobbyRight/Promotion icon"));
        PromotionsResponse? listed = null;
        SignalBus.Get<LiveOpsDataFetchedSignal<PromotionsResponse>>().Subscribe((response, _) => listed = response);
        _game.Finish(_game.Get<ILiveOpsDataFetcherService>().UpdateLiveOpsAsync());
        // PopulateObject writes into the existing Data and keeps the fields that the JSON does not
        // name, so the pushed list differs from the fetched one in this badge's side alone.
        JsonConvert.PopulateObject("""{ "badgeSide": "Left" }""", listed!.Promotions!.Single(promotion => promotion.Id.StartsWith("toys")).Data);
        SignalBus.Get<PushedLiveOpsDataFetchedSignal<PromotionsResponse>>().Invoke(listed);
        _game.Run(3);

        Assert.Equal((true, false), (_game.IsVisible("LobbyLeft/Promotion icon"), _game.IsVisible("LobbyRight/Promotion icon")));
    }

    [Fact]
    public void Hosted_lanes_ask_to_open_until_their_complete_missions_were_seen()
    {
        var workshop = _game.WithPromotion("workshop", TestPromotions.Progress(3)).Start().Promotion("workshop")!;
        var hosted = new PromotionLiveOpConfig { SubType = workshop.SubType, BadgeLocations = [IconContainerType.MergeChain] };
        var opener = new MultiLaneAutoOpenController(workshop.Id, _game.Get<IPromotionLiveOpModelDataProvider>(), _game.Get<ILiveOpsService>());
        // MergeBingo is refused because the hosted config names MergeChain as its one place.
        Assert.Equal((true, false), (Asks(IconContainerType.MergeChain), Asks(IconContainerType.MergeBingo)));

        // Opening the pop-up counts as seeing the complete missions, so the same opener has no
        // reason left to ask.
        _game.OpenPromotion();
        Assert.False(Asks(IconContainerType.MergeChain));

        bool Asks(IconContainerType place) => opener.TryGetAutoOpenSequence(hosted, workshop.GetViewData(), place, out _);
    }

    [Fact]
    public void Lanes_with_complete_missions_open_by_themselves_on_the_expedition_s_map_and_only_once_for_each()
    {
        _game.WithExpedition().WithPromotion("workshop", TestPromotions.Progress(3)).EnterExpedition();
        // No icon is pressed before this wait, so the pop-up must have opened by itself.
        _game.RunUntil(() => _game.PromotionPopUp() != null);
        _game.Run(1.2);
        _game.Press("Close");
        _game.RunUntil(() => _game.PromotionPopUp() == null);

        _game.Run(1);
        _game.Press("Leave");
        _game.RunUntil(() => _game.CanPress("Expedition badge"));
        _game.Run(2);
        _game.ReenterExpedition();
        _game.Run(3);
        Assert.Null(_game.PromotionPopUp());
    }

    [Fact]
    public void A_purchase_that_was_never_paid_is_reported_at_the_next_start_and_forgotten_after_two_weeks()
    {
        _game.Toggles["clean_expired_promotion_purchases"] = true;
        _game.WithPromotion("picnic").Start().OpenPromotion();
        _game.PressWhenReady("Offer basket");
        // PLATFORM_BUY is left unpressed, so the purchase has begun but is unpaid when the game is
        // killed.
        _game.Run(1);

        _game.Kill();
        _game.Start().SendReports();
        Assert.Contains(_game.Metrics("client_promotion"), line => line.StartsWith("client_promotion|1|") && line.Contains("pending_purchases_found"));

        // Fifteen days lie just past the two weeks; the next start then has to leave an empty JSON
        // object in the preferences.
        _game.Skip(TimeSpan.FromDays(15));
        _game.Kill();
        _game.Start().Run(1);
        Assert.Equal("{}", Preferences.Current.GetText("PromotionPurchasesContext"));
    }

    [Theory]
    [InlineData("pond", """[{ "id": "a", "limit": { "max": 1 }, "payment": {}, "displayType": 7 }]""")]
    [InlineData("workshop", """[{ "id": "a", "limit": { "max": 1 }, "payment": {} }]""")]
    [InlineData("toys", """[{ "id": "a", "limit": { "max": 1 }, "payment": {} }]""")]
    public void Offers_that_do_not_fit_their_pop_up_are_logged_and_leave_the_lobby_free(string name, string offers)
    {
        _game.ExpectError($"{name}-2027");
        _game.WithPromotion(name, data => data["offers"] = JsonNode.Parse(offers)).Start().PressWhenReady("Promotion icon");
        _game.Run(2);

        // Besides the missing pop-up and the usable Play button, no action may be left running in
        // the sequencer, where it would hold up what the lobby queues next.
        Assert.Equal((null, true, null), (_game.PromotionPopUp(), _game.CanPress("Play"), _game.Get<IActionSequencerService>().RunningActionName));
    }

    [Template(Reopening)]
    private static SceneObject ReopeningPopUp()
    {
        // There is one cell however many offers come, so gift2 can take it once gift1 is gone.
        // ClosePopupAfterPurchase makes the pop-up leave after a claim, which the test of its
        // return relies on.
        var offer = OfferCards.Bundle();
        var cell = new Column(0, "Cell") { offer.Owner }.Add<OfferHolderView>();
        return PromotionTemplates.Frame(new() { OffersView = [offer], OffersHolders = [cell], ClosePopupAfterPurchase = true }, (Element)cell.Owner);
    }

    /// <summary>Opens a chain of free offers of ten coins each.</summary>
    private void Show(string template, int offers)
    {
        _game.WithPromotion("picnic", data =>
        {
            data["theme"] = new JsonObject { ["localPath"] = template };
            // Ids count from one and indexes from zero, so gift1 has index 0. A limit of one makes
            // a taken gift count as used up.
            data["offers"] = new JsonArray([.. Enumerable.Range(0, offers).Select(index => JsonNode.Parse($$"""
                {
                  "id": "gift{{index + 1}}", "index": {{index}}, "limit": { "max": 1 }, "payment": { "currency": 1 },
                  "rewardsV2": [{ "type": "basic", "subType": 4, "amount": 10 }]
                }
                """))]);
        }).Start().Run(2);
        SignalBus.Get<SettingBadgeButtonClickSignal>().Invoke(_game.Promotion("picnic")!.Id);
        _game.Run(1.5);
    }
}
