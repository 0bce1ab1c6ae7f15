using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Older;
using Oravine.Game.Economy.Store.PiggyBank;
using Oravine.Game.Economy.Store.RefillBundle;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Lives;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Economy;

/// <summary>Which offers a player gets, in each of the three stores and beside them.</summary>
public sealed class StoreOfferTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 30, Prepare = () => PlayerData.Coin = 50 };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("", 0, "A")]
    [InlineData("A", 0, "B")]
    [InlineData("A", 80, "B")]
    [InlineData("A B", 71, "C")]
    [InlineData("A B", 72, "B")]
    [InlineData("A B C", 0, "C")]
    [InlineData("gone", 0, "B")]
    public void The_funnel_moves_on_with_each_purchase_and_back_after_a_pause(string bought, int hoursSince, string offer)
    {
        var then = new DateTime(2026, 3, 1);
        var history = bought.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(id => BuyHistoryItem.Of(id, new() { isSpecialOffer = true }, then));

        Assert.Equal(offer, _game.Start().Get<INewStoreService>().CalculateDynamicFunnelId(
            [.. history], then.AddHours(hoursSince), [.. "ABC".Select(id => new FunnelOffersModel { PackId = $"{id}" })], 72, 1));
    }

    [Fact]
    public void A_pack_that_the_backend_adds_is_sold_and_a_malformed_one_is_left_out()
    {
        _game.Backend.Configure("""
            {
              "storeV2_display": {
                "funnelOffers": [],
                "packs": [
                  { "packId": "pie", "sku": "qiro.match.pie", "giftItems": [{ "amount": 2, "type": 3, "giftType": 0 }, { "amount": 750, "type": 0, "giftType": 4 }] },
                  { "packId": "air", "sku": "qiro.match.air", "giftItems": [] }
                ],
                "storeDisplay": [{ "offerType": "Bundle", "packId": "air" }, { "offerType": "Bundle", "packId": "pie" }]
              },
              "hardCurrencyProducts": { "realCurrencyProducts": { "pie": { "sku": "qiro.match.pie", "price": 3.49 } } }
            }
            """);
        _game.ExpectError("The pack 'air' is left out");
        _game.ExpectError("Unable to find packId");
        _game.Date = new(2026, 1, 10, 9, 0, 0);
        OpenStore();

        Assert.Equal((null, "$3.49", "1,150"), (_game.Find("air"), _game.Text("Buy pie"), _game.Text("pie/Numbers/Coins")));
        Buy("Buy pie");
        Assert.Equal(1200, PlayerData.Coin);

        _game.SendReports();
        var bought = Assert.Single(_game.Events("in_app_purchase_client"));
        Assert.Equal(("V2", "StoreBadgeClicked", "purchase"), ((string?)bought["store_version"], (string?)bought["impression_source"], (string?)bought["request_type"]));
        foreach (var name in (string[])["store_impression", "grr_triggered", "promotion_activation", "click_store_purchase_button"])
            Assert.Single(_game.Events(name));
    }

    [Theory]
    [InlineData(true, NewStorePopUp.Name)]
    [InlineData(false, StorePopUp.Name)]
    public void Without_the_dynamic_store_the_newer_one_sells_and_else_the_older(bool isNewStoreEnable, string store)
    {
        UseClassicStore(isNewStoreEnable);
        OpenStore();
        Assert.Equal(store, _game.TopScreen);

        Buy("Buy qiro.starterbundle");
        _game.Run(3);
        Assert.Equal((2050, 2050, MenuManager.LobbyScreen), (PlayerData.Coin, PlayerData.CoinExcludingQueue, _game.TopScreen));
        _game.Press("Coins");
        _game.Run(1);
        Assert.False(_game.IsVisible("qiro.starterbundle"));
    }

    [Fact]
    public void A_visit_to_the_newer_store_in_a_sale_is_reported_step_by_step()
    {
        _game.Date = new(2026, 1, 10, 9, 0, 0);
        UseClassicStore(isNewStoreEnable: true);
        OpenStore();
        _game.Drag("NewStorePopUp/Shelves", new(0, 900));
        _game.Run(2);
        _game.PressWhenReady("More");
        Buy("Buy qiro.coins1");
        _game.SendReports();

        Assert.Equal(["Preview", "Full"], _game.Events("store_impression").Select(report => (string?)report["store_screen"]));
        Assert.Equal(500, (int)Assert.Single(_game.Events("sale_purchased"))["extra_coins"]!);
        Assert.All(
            ["openmarket", "click_store_more_button", "purchased_from_newstore", "in_app_purchase_client", "in_app_purchase_closed", "close_newstore"],
            name => Assert.Single(_game.Events(name)));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void After_a_want_of_coins_only_a_dynamic_pack_keeps_the_promotions_quiet(bool isDynamic, int wants)
    {
        _game.Toggles["storeV2"] = isDynamic;
        _game.Start().Run(3);
        var heard = 0;
        var subscriptions = new Subscriptions().On<OutOfCoinsSignal>(() => heard++);
        new OutOfCoinsStoreCommand(OpenStoreReason.Claw).Execute();
        Buy("Buy qiro.starterbundle");
        _game.Run(1);
        subscriptions.Clear();

        Assert.Equal(wants, heard);
    }

    [Fact]
    public void The_newer_stores_page_moves_on_to_the_next_offer_where_the_player_stays_on_it()
    {
        _game.Toggles["store_rewards_revamp"] = false;
        UseClassicStore(isNewStoreEnable: true);
        _game.PressWhenReady("TAB_STORE");
        _game.Run(1);
        Buy("Buy qiro.starterbundle");
        _game.Run(1);

        Assert.Equal((false, true), (_game.IsVisible("qiro.starterbundle"), _game.IsVisible("qiro.bundle4")));
    }

    [Fact]
    public void A_store_that_is_closed_during_its_entrance_leaves_the_input_free()
    {
        _game.Start().PressWhenReady("Coins");
        _game.RunUntil(() => _game.TopScreen == DynamicStorePopUp.Name);
        Assert.False(_game.CanPress("Buy qiro.starterbundle"));
        new CloseStoreCommand(CloseStoreReason.Purchase).Execute();

        _game.PressWhenReady("Coins");
        _game.PressWhenReady("Buy qiro.starterbundle");
    }

    [Fact]
    public void The_older_store_gives_coins_for_three_videos()
    {
        UseClassicStore(isNewStoreEnable: false);
        OpenStore();
        Assert.Equal("0/3", _game.Text("Watch qiro.coins1"));
        for (var video = 0; video < 3; video++)
            InAppWithRewardedData.IncreaseInAppModelWatchCount("qiro.coins1");

        _game.Press("Watch qiro.coins1");
        _game.Run(1);
        Assert.Equal((1050, 0), (PlayerData.Coin, InAppWithRewardedData.GetInAppModelWatchCountWithId("qiro.coins1")));
    }

    [Fact]
    public void Who_leaves_the_older_store_without_ever_buying_gets_one_more_offer_four_times_a_day()
    {
        UseClassicStore(isNewStoreEnable: false);
        var offers = 0;
        for (var visit = 0; visit < 5; visit++)
        {
            _game.PressWhenReady("Coins");
            _game.Run(1);
            _game.Press("StorePopUp/Close");
            _game.Run(1);
            offers += _game.TopScreen == StoreReturnPopUp.Name ? 1 : 0;
            _game.Screens.CloseScreen(StoreReturnPopUp.Name);
        }

        Assert.Equal(4, offers);
    }

    [Fact]
    public void The_older_store_steps_down_after_days_without_a_purchase()
    {
        var now = new DateTime(2026, 3, 9);
        var catalogue = Enumerable.Range(0, 4).SelectMany(i => (InAppModel[])
        [
            new() { id = $"S{i}", order = i, isSpecialOffer = true }, new() { id = $"B{i}", order = i }, new() { id = $"C{i}", order = i, inAppType = InAppType.CoinPack },
        ]).ToDictionary(product => product.id!);

        Assert.Equal(("S2 B2 C3 C2", "S2 B1 B2 B3 C1 C2 C3"), After(days: 5));
        Assert.Equal(("S3 B3 C3", "S3 B3 B2 B1 C3 C2 C1"), After(days: 1));

        (string, string) After(int days)
        {
            var (preview, all) = StoreOrderGenerator.GetCurrentInAppModels(catalogue, [BuyHistoryItem.Of("S2", catalogue["S2"], now.AddDays(-days))], true, now);
            return (string.Join(' ', preview.Select(product => product.id)), string.Join(' ', all.Select(product => product.id)));
        }
    }

    [Fact]
    public void The_piggy_bank_fills_offers_itself_once_and_pays_what_it_holds()
    {
        _game.Start();
        var (gain, firstMark) = (PiggyBankData.Config.eachLevelGainedCoin, PiggyBankData.Config.piggyBankProgressPoints[1].coinAmount);
        PiggyBankData.Coins = firstMark - 1;
        _game.PressWhenReady("Piggy bank");
        _game.PressWhenReady("Buy piggy bank");
        _game.Run(1);
        Assert.Equal(PiggyBankPopUp.Name, _game.TopScreen);
        _game.Press("PiggyBankPopUp/Close");

        // Every tenth win shows its coins falling in, before its own screen.
        _game.EnterLevel();
        _game.RunUntil(() => !UIContainer.Instance!.Curtain.BlocksInput);
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        _game.WaitForScreen(PiggyBankScreen.Name);
        Assert.Equal($"+{gain}", _game.Text("Added"));
        _game.WaitForWinScreen();
        _game.GoHome();
        _game.WaitForScreen(PiggyBankPopUp.Name);
        var (saved, before) = (firstMark - 1 + gain, PlayerData.Coin);
        Assert.Equal(($"{saved:N0}", false), (_game.Text("Saved"), PiggyBankData.ShouldShowPopUpAtLobby(0)));

        Buy("Buy piggy bank");
        _game.Run(2);
        Assert.Equal((before + saved, 0, "0", MenuManager.LobbyScreen), (PlayerData.Coin, PiggyBankData.Coins, _game.Text("Piggy bank"), _game.TopScreen));
    }

    [Fact]
    public void The_piggy_bank_is_for_sale_from_its_last_mark_but_one_and_holds_no_more_than_the_last()
    {
        _game.Start();
        PiggyBankData.Config.piggyBankProgressPoints = [.. Enumerable.Range(1, 3).Select(mark => new PiggyBankProgressPoint { order = mark, coinAmount = mark * 1000 })];
        var stages = Enumerable.Range(0, 5).Select(_ =>
        {
            PiggyBankData.AddToCoin(700);
            return (PiggyBankData.Coins, PiggyBankData.IsPurchasable(), PiggyBankData.IsPiggyBankFull());
        });
        Assert.Equal([(700, false, false), (1400, false, false), (2100, true, false), (2800, true, false), (3000, true, true)], stages.ToList());

        _game.PressWhenReady("Piggy bank");
        Buy("Buy piggy bank");
        Assert.Equal((3050, 0), (PlayerData.Coin, PiggyBankData.Coins));
    }

    [Fact]
    public void Who_buys_the_refill_bundle_in_order_to_play_goes_on_only_after_the_thanks()
    {
        _game.Start();
        LifeSystemData.LooseLife(5);
        var hasGoneOn = false;
        new ShowNoLivesLeftPopupCommand(isOutOfLives: true, () => hasGoneOn = true, allowBulkUse: false, "play").Execute();
        _game.PressWhenReady("Buy bundle");
        _game.PressWhenReady("PLATFORM_BUY");
        _game.Run(3);
        Assert.Equal((5, false), (LifeSystemData.CurrentLifeCount, hasGoneOn));

        _game.Press("PurchaseCompletedPopUp/CONTINUE");
        _game.RunUntil(() => hasGoneOn);
    }

    [Fact]
    public void The_refill_bundle_has_its_time_and_brings_lives_and_extra_places()
    {
        _game.Start();
        var (bundles, noon) = (_game.Get<IRefillBundlePackService>(), _game.Get<ITimeProvider>().LosAngeles.AddDays(-1));
        Assert.False(bundles.CanBeShown(noon, 25));
        Assert.True(bundles.CanBeShown(noon, 26));
        bundles.ShowRefillBundlePack(noon);
        Assert.Equal([true, false, true], ((int[])[15, 16, 60]).Select(minutes => bundles.CanBeShown(noon.AddMinutes(minutes), 26)));

        var places = _game.Get<IBoosterInventoryService>().GetBoosterHandler(BoosterType.AddSlot);
        var before = places.BoosterViewData.Amount.Value;
        LifeSystemData.LooseLife(5);
        _game.PressWhenReady("Lives");
        Buy("Buy bundle");
        Assert.Equal((5, 50 + RefillBundlePackConfigData.Instance.model.InAppModel.coin, before + 2), (LifeSystemData.CurrentLifeCount, PlayerData.Coin, places.BoosterViewData.Amount.Value));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Coming_short_twice_opens_one_store_and_leaves_nothing_waiting(bool isLayering)
    {
        _game.Toggles["action_sequencer_layering"] = isLayering;
        _game.Start().Run(3);
        new OutOfCoinsStoreCommand(OpenStoreReason.Claw).Execute();
        new OutOfCoinsStoreCommand(OpenStoreReason.Merger).Execute();
        _game.WaitForScreen(DynamicStorePopUp.Name);
        _game.PressWhenReady("DynamicStorePopUp/Close");
        _game.Run(1);

        Assert.Equal(MenuManager.LobbyScreen, _game.TopScreen);
        Assert.False(_game.Get<IActionSequencerService>().HasActionsInActiveSequence());
        Assert.True(_game.CanPress("Coins"));
    }

    [Fact]
    public void A_promotion_that_sells_first_keeps_the_store_closed()
    {
        _game.Start().Run(3);
        new OpenStoreCommand(OpenStoreReason.CoinVisualizer).Execute();
        SignalBus.Get<PromotionConsumedSignal>().Invoke(new("offer"));
        _game.Run(1);

        Assert.Equal(MenuManager.LobbyScreen, _game.TopScreen);
    }

    private void UseClassicStore(bool isNewStoreEnable)
    {
        _game.Toggles["storeV2"] = false;
        _game.Start();
        NewStoreConfigData.Instance.model.isNewStoreEnable = isNewStoreEnable;
    }

    private void OpenStore()
    {
        if (!_game.IsRunning)
            _game.Start();
        _game.PressWhenReady("Coins");
        _game.Run(1);
    }

    private void Buy(string button)
    {
        _game.PressWhenReady(button);
        _game.PressWhenReady("PLATFORM_BUY");
        _game.PressWhenReady("PurchaseCompletedPopUp/CONTINUE");
    }
}
