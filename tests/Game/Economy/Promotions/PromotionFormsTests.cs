using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Looks;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Tests.Economy.Promotions;

/// <summary>The forms of promotion that the shipped calendar does not use, and purchases that go wrong.</summary>
public sealed class PromotionFormsTests : IDisposable
{
    private const string Coins = """{ "type": "basic", "subType": 4, "amount": """;

    private readonly TestGame _game = new();

    private PromotionViewData Toys => _game.Promotion("toys")!.GetViewData();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_purchase_brings_its_own_rewards_and_the_last_set_repeats()
    {
        StartBasket($$""" "limit": { "max": 3 }, "payment": { "currency": 1 }, "rewardsV2PerLimitBuy": [[{{Coins}} 1 }], [{{Coins}} 10 }]] """);
        int[] purses = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            _game.TakeOffer("basket");
            return PlayerData.Coin;
        })];

        Assert.Equal([1, 11, 21], purses);
    }

    [Theory]
    [InlineData(""" "gifts": [{ "giftItems": [{ "amount": 70, "giftType": 4 }, { "amount": 5, "giftType": 4 }], "isChest": false, "chestType": "" }] """)]
    [InlineData(""" "gifts": [{ "giftItems": [{ "amount": 70, "giftType": 4 }], "isChest": true, "chestType": "red" }] """)]
    [InlineData($$""" "rewardsV2": [{{Coins}} 70 }] """)]
    [InlineData($$""" "rewardsV2PerLimitBuy": [[{{Coins}} 70 }], [{{Coins}} 5 }]] """)]
    public void What_was_paid_before_a_kill_is_given_once_even_without_the_promotions_record(string rewards)
    {
        var store = new UndeliveringStore();
        _game.Bind = bind => bind.Instance<IPlatformStore>(store.Delivers ? new StandInPlatformStore() : store);
        StartBasket($$""" "sku": "qiro.match.picnic", "limit": { "max": 2 }, "payment": { "type": 1 }, {{rewards}} """);
        _game.PressWhenReady("Offer basket");
        _game.PressWhenReady("PLATFORM_BUY");
        PromotionsLiveOpData.Instance.model.PromotionsData.Clear();
        PromotionsLiveOpData.SaveData();
        _game.Run(1);
        Assert.Equal(0, PlayerData.Coin);

        store.Delivers = true;
        for (var start = 0; start < 2; start++)
        {
            _game.Kill();
            _game.Start().Run(1);
            Assert.Equal((70, "{}"), (PlayerData.Coin, Preferences.Current.GetText("PromotionPurchasesContext")));
        }

        Assert.Equal(1, _game.Promotion("picnic")!.GetViewData().OffersData[0].PurchasesLeft);
    }

    [Fact]
    public void A_payment_of_an_unknown_kind_fails_and_the_pop_up_can_be_closed()
    {
        _game.AllowErrors("supported");
        StartBasket(""" "limit": { "max": 1 }, "payment": { "type": 7 } """);
        _game.TakeOffer("basket");
        _game.PromotionPopUp()!.Close();
        _game.Run(0.5);

        Assert.Null(_game.PromotionPopUp());
    }

    [Fact]
    public void A_purchase_without_a_connection_fails_and_locks_nothing()
    {
        _game.WithPromotion("picnic").Start().OpenPromotion();
        _game.LoseConnection();
        _game.RunUntil(() => _game.Get<IOfflineService>().IsOffline, limit: 60);
        _game.PressWhenReady("Offer basket");
        _game.Run(2);

        Assert.Equal((0, false), (PlayerData.Coin, _game.PromotionPopUp()!.IsOfferPurchaseInProgress));
    }

    [Fact]
    public void Milestones_that_claim_themselves_pay_without_a_tap()
    {
        _game.WithPromotion("orchard", data => data["eventProgressBar"]!["autoClaim"] = true).Start().OpenPromotion().TakeOffer("step1");
        _game.TakeOffer("step2");
        _game.Run(3);

        Assert.Equal((25 + 30, false), (PlayerData.Coin, _game.CanPress("Claim milestone")));
    }

    [Fact]
    public void A_pop_up_that_makes_way_for_the_rewards_comes_back_after_them()
    {
        Templates.Register("Tests/ReopeningPromotion", () =>
        {
            var offer = OfferCards.Booster(Text.Of("OK"));
            var cell = new Column(0, "Cell") { offer.Owner }.Add<OfferHolderView>();
            var view = new PromotionPopupView { OffersView = [offer], OffersHolders = [cell], ClosePopupAfterPurchase = true };
            return PromotionTemplates.Frame(view, (Element)cell.Owner);
        });
        _game.WithPromotion("orchard", data =>
        {
            data["theme"] = new JsonObject { ["localPath"] = "Tests/ReopeningPromotion" };
            data["eventProgressBar"] = null;
        }).Start().Run(1);
        SignalBus.Get<SettingBadgeButtonClickSignal>().Invoke(_game.Promotion("orchard")!.Id);

        _game.RunUntil(() => _game.PromotionPopUp() != null);
        var first = _game.PromotionPopUp();
        _game.Run(1.2);
        _game.TakeOffer("step1");
        _game.RunUntil(() => _game.CanPress("Offer step2"));

        Assert.NotSame(first, _game.PromotionPopUp());
        Assert.Equal(25, PlayerData.Coin);
    }

    [Fact]
    public void Who_owns_no_ads_is_not_offered_them()
    {
        _game.WithPromotion("toys", data => data["subType"] = "no_interstitial_ads").Start().Run(1);
        Assert.False(_game.Promotion("toys")!.AllOffersConsumed);

        _game.Get<InAppManager>().SetNoAdsDynamicCurrency();
        SignalBus.Get<RestoredInAppPurchaseSignal>().Invoke("qiro.noads");
        Assert.Null(_game.Promotion("toys"));
    }

    [Fact]
    public void The_expeditions_achievements_reach_the_mediator_and_last_while_they_are_its_current_ones()
    {
        _game.WithPromotion("pond", data =>
        {
            data["subType"] = "ach_expedition";
            data["offers"]![0]!["mission"]!["additionalParams"] = new JsonObject { ["obstacleType"] = "Rock" };
        }).Start().Run(1);
        var (mediator, id) = (_game.Get<IExpeditionMediatorController>(), _game.Promotion("pond")!.Id);
        mediator.SetCurrentAchMissionId(id);
        _game.WinLevel();
        _game.Settle();
        Assert.Equal(new("pond1", 0, 3, "Rock") { Progress = 1 }, Assert.Single(mediator.ChapterAchData(id)!.MissionProgress).Value);

        mediator.SetCurrentAchMissionId("another");
        _game.Finish(_game.Get<ILiveOpsDataFetcherService>().UpdateLiveOpsAsync());
        Assert.Null(_game.Promotion("pond"));
    }

    [Theory]
    [InlineData("StageCompletion", 5, "isBlockedByAllPrevious")]
    [InlineData("BlockLinear", 4, "isBlockLinear")]
    public void A_completed_stage_unlocks_the_next_tab(string unlock, int offer, string rule)
    {
        _game.WithPromotion("garden", data =>
        {
            TestPromotions.Progress(99)(data);
            data["config"]!["unlockTabsType"] = unlock;
            data["offers"]![offer]![rule] = true;
        }).Start().OpenPromotion();
        for (var mission = 1; mission <= 4; mission++)
            _game.TakeOffer($"day1-{mission}");
        _game.Run(1);
        _game.SendReports();

        Assert.Equal(["stage_completed 1", "stage_unlocked 2"], _game.Events("stage_").Take(2).Select(sent => $"{sent.Name} {sent["stage"]}"));
        Assert.False(_game.IsVisible("Offer day1-1"));
    }

    [Fact]
    public void A_short_tab_begins_at_the_top_after_a_long_one_was_scrolled()
    {
        _game.WithPromotion("garden", data =>
        {
            for (var mission = 7; mission <= 9; mission++)
                data["offers"]![mission]!["mission"]!["tabIndex"] = 1;
        }).Start().OpenPromotion();

        // The days that are open by now unlock one after the other.
        _game.Run(3);
        _game.Press("Offer day1");
        _game.Run(1);
        var list = ((DynamicPromotionPopupView)_game.PromotionPopUp()!).ScrollRect!;
        _game.Drag("Offer list", new(0, 500));
        Assert.InRange(list.Scrolled!.Offset.Y, 200, 700);

        _game.Press("Offer day2");
        _game.Run(1);
        Assert.Equal((0, true), (list.Scrolled.Offset.Y, _game.IsVisible("Offer day2-1")));
    }

    [Fact]
    public void Groups_show_the_newest_first_and_a_rejected_one_is_not_counted()
    {
        _game.Bind = bind => bind.Instance<IPromotionGroupsValidator>(new OnlyGroup("new"));
        _game.WithPromotion("pond", data =>
        {
            TestPromotions.Progress(4)(data);
            data["offers"]![1]!["isBlockLinear"] = false;
            data["theme"] = JsonNode.Parse("""{ "localPath": "Promotions/Groups" }""");
            data["offersGroups"] = JsonNode.Parse("""[{ "id": "old", "type": "removedGroup", "offersIndex": [0, 3, 4] }, { "id": "new", "offersIndex": [1, 2, 5] }]""");
        }).Start().Run(2);
        var pond = _game.Promotion("pond")!.GetViewData();
        SignalBus.Get<SettingBadgeButtonClickSignal>().Invoke(pond.Id);
        _game.Run(1.5);

        Assert.Equal(["pond2", "pond3", "pond6", "pond1", "pond4", "pond5"], _game.PromotionPopUp()!.GetAllBelow<PromotionOfferView>().Select(view => view.OfferId));
        Assert.Equal(["pond4", "pond5"], pond.OffersData.Where(offer => offer.GroupViewData!.IsDisabled).Select(offer => offer.OfferId));
        Assert.Equal(2, pond.BadgeCounter.Value);
    }

    [Fact]
    public void Counters_move_from_ids_to_indexes_and_an_id_that_is_its_index_stays()
    {
        _game.Toggles["promotions_use_offer_index_as_identifier"] = true;
        var store = _game.Start().Get<IPromotionLiveOpModelDataProvider>();
        Preferences.Current.Set("older", """{ "OfferPurchaseCounter": { "a": 2, "0": 4 } }""");
        Preferences.Current.Set("other", """{ "coin": 5 }""");
        store.Load("older", ttl: 9);
        store.Load("other", ttl: 9);

        Assert.Equal((2, 4, 4), (store.GetPurchaseCounter("older", "a", 3), store.GetPurchaseCounter("older", "0", 0), store.GetPurchaseCounter("older", "0", 0)));
        Assert.Equal(new Dictionary<string, int> { ["0"] = 4, ["3"] = 2 }, PromotionsLiveOpData.Instance.model.PromotionsData["older"].OfferPurchaseCounter);
        Assert.Equal((false, true), (Preferences.Current.Has("older"), Preferences.Current.Has("other")));
    }

    [Fact]
    public void What_was_taken_stays_taken_on_a_device_that_has_lost_its_record()
    {
        _game.WithPromotion("orchard").Start().OpenPromotion().TakeOffer("step1");
        var (state, models) = (_game.Services.ResolveAll<IStateService>().OfType<PromotionsLiveOpState>().Single(), new StateDataModelProvider([]));
        var sent = state.SerializeAsJson(models)!;
        Assert.Equal(1, (int?)sent["promotions"]![_game.Promotion("orchard")!.Id]!["offersPurchaseCounter"]!["step1"]);

        PromotionsLiveOpData.Instance.model.PromotionsData.Clear();
        state.Deserialize(sent, models);

        Assert.True(_game.Promotion("orchard")!.GetViewData().OffersData[0].IsConsumed);
    }

    [Fact]
    public void An_older_definition_is_ignored_and_a_pushed_show_opens_the_pop_up()
    {
        _game.WithPromotion("toys").Start().Run(2);
        var id = Toys.Id;
        SignalBus.Get<PushedLiveOpsDataFetchedSignal<PromotionsResponse>>().Invoke(new([new(id, "offer", new() { Name = "older" }, EventTimeStamp: 0)]));
        SignalBus.Get<PushedLiveOpShowDataFetchedSignal>().Invoke(id, new("popup", SequenceKind.Lobby, null));
        _game.Run(1);

        Assert.Equal(("toys", "backend_push", true), (Toys.PromotionName, Toys.ImpressionSource, _game.IsVisible("Offer toy1")));
    }

    [Theory]
    [InlineData(12, 3, TabTitleType.Hour, "36")]
    [InlineData(6.5f, 2, TabTitleType.Hour, "13")]
    [InlineData(36, 2, TabTitleType.Day, "4")]
    [InlineData(60, 1, TabTitleType.Day, "2")]
    public void Tabs_that_time_unlocks_are_titled_in_hours_or_whole_days(float hours, int tab, TabTitleType unit, string number)
    {
        var tabs = new PromotionTabsManagement(_game.Start().Get<ILogger>());
        tabs.UpdateData(new() { Config = new(0, hours, UnlockTabsType.TimeInterval, false, false, false, false, 0) });

        var title = tabs.CreateTabMissionViewData(Json.Read<MissionData>($$"""{ "tabIndex": {{tab}} }""")!);

        Assert.Equal((unit, number), (title.TabTitleType, title.TabNumber));
    }

    private void StartBasket(string members) =>
        _game.WithPromotion("picnic", data => data["offers"] = JsonNode.Parse($$"""[{ "id": "basket", {{members}} }]""")).Start().OpenPromotion();

    private sealed class OnlyGroup(string id) : IPromotionGroupsValidator
    {
        public string ValidatorEventType => "achievements";

        public bool IsValid(OffersGroup group) => group.ID == id;
    }

    /// <summary>The real store, whose word of a payment never reaches the game.</summary>
    private sealed class UndeliveringStore : IPlatformStore, IPlatformStoreListener
    {
        private readonly StandInPlatformStore _store = new();
        private IPlatformStoreListener _game = null!;

        public bool Delivers { get; set; }

        public void Initialize(IReadOnlyCollection<InAppModel> products, IPlatformStoreListener listener)
        {
            _game = listener;
            _store.Initialize(products, this);
        }

        public void InitiatePurchase(PlatformProduct product, int? promisedCoins) => _store.InitiatePurchase(product, promisedCoins);

        public void ConfirmPendingPurchase(string transactionId) => _store.ConfirmPendingPurchase(transactionId);

        public void OnInitialized(IReadOnlyList<PlatformProduct> products) => _game.OnInitialized(products);

        public void OnInitializeFailed(string error) => _game.OnInitializeFailed(error);

        public void OnPurchaseFailed(string productId, PurchaseFailReason reason) => _game.OnPurchaseFailed(productId, reason);

        public void ProcessPurchase(PlatformPurchase purchase)
        {
        }
    }
}
