using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.LiveOps;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving.Offers;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Lives;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Economy;

/// <summary>The store as a player uses it.</summary>
public sealed class StoreTests : IDisposable
{
    private readonly TestGame _game = new TestGame
    {
        Level = 8,
        Toggles = { ["pre_boosters_system"] = false },
    }.Start();

    public StoreTests() => PlayerData.Coin = 50;

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_plus_beside_the_coins_leads_to_more_of_them_and_they_fly_to_their_counter()
    {
        GoHome();
        _game.Press("Coins");
        _game.Run(1);
        Assert.Equal(DynamicStorePopUp.Name, Screens.Peek()!.GetName());

        Buy("qiro.coins1");
        Assert.Equal((1050, 50), (PlayerData.Coin, PlayerData.CoinExcludingQueue));
        _game.Press("CONTINUE");
        _game.Run(0.5);
        Assert.Equal(MenuManager.LobbyScreen, Screens.Peek()!.GetName());
        _game.Run(2.5);
        Assert.Equal((1050, "1,050"), (PlayerData.CoinExcludingQueue, _game.Text("Coins")));
    }

    [Fact]
    public void Who_changes_their_mind_has_bought_nothing()
    {
        GoHome();
        _game.Press("Coins");
        _game.Run(1);
        _game.Press("Buy qiro.coins1");
        _game.Run(0.5);
        _game.Press("PlatformPurchasePopUp/Panel/Close");
        _game.PressWhenReady("PurchaseFailedPopUp/OK");
        _game.Run(0.5);
        Assert.Equal((DynamicStorePopUp.Name, 50), (Screens.Peek()!.GetName(), PlayerData.Coin));
        _game.Press("Close");
        _game.Run(0.5);
        Assert.Equal(MenuManager.LobbyScreen, Screens.Peek()!.GetName());
    }

    [Fact]
    public void The_page_of_the_lobby_shows_everything_and_the_next_offer_after_the_first_was_bought()
    {
        GoHome();
        _game.Press("TAB_STORE");
        _game.Run(1);
        Assert.NotNull(_game.Find("qiro.coins6"));
        Assert.Null(_game.Find("More"));

        Buy("qiro.starterbundle");
        _game.Press("CONTINUE");
        _game.Run(3);
        Assert.True(UIContainer.Instance!.MenuManager.IsInMainScreen);
        Assert.Equal(2050, PlayerData.CoinExcludingQueue);
        _game.Press("TAB_STORE");
        _game.Run(1);
        Assert.Null(_game.Find("qiro.starterbundle"));
    }

    [Fact]
    public void Who_gives_a_level_up_is_offered_help_and_can_play_on_with_it()
    {
        GoHome();
        _game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        _game.Run(1);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        _game.Run(2.5);
        _game.Press("GIVE_UP");
        _game.Run(1);

        Buy("qiro.starterbundle");
        _game.Press("CONTINUE");
        _game.Run(0.5);
        Assert.False(_game.IsVisible("qiro.starterbundle"));
        _game.Press("PLAY_ON");
        Assert.Equal((1150, LevelState.InLevel), (PlayerData.Coin, _game.Get<GameStateManager>().LevelState));
    }

    [Fact]
    public void Features_can_slide_the_lobby_to_the_store()
    {
        GoHome();
        _game.Finish(Screens.ActivateMenuScreenSlowlyTask(StoreScreen.Name));
        Assert.Equal(StoreScreen.Name, UIContainer.Instance!.MenuManager.GetCurrentScreen()!.GetName());
        Assert.True(_game.IsVisible("qiro.bundle1"));
    }

    [Fact]
    public void In_a_sale_the_player_gets_what_the_shelf_says()
    {
        LifeSystemData.LooseLife(3);
        _game.Date = new(2026, 1, 10, 9, 0, 0);
        GoHome();
        _game.Press("Coins");
        _game.Run(1);
        Assert.Equal("1d 14h", _game.Text("TimeLeft"));
        var coins = _game.Text("qiro.bundle1/Window/Column/Numbers/Coins");

        Buy("qiro.bundle1");
        _game.Press("CONTINUE");
        _game.Run(3);
        Assert.Equal(($"{PlayerData.Coin - 50:N0}", 5), (coins, LifeSystemData.CurrentLifeCount));
        Assert.StartsWith("59", _game.Text("Lives/Label"));
        LifeSystemData.LooseLife();
        Assert.Equal(5, LifeSystemData.CurrentLifeCount);
    }

    [Fact]
    public void The_shelves_change_when_a_sale_ends_before_the_players_eyes()
    {
        _game.Date = new(2026, 1, 11, 23, 59, 57);
        GoHome();
        _game.Press("Coins");
        _game.Run(0.5);
        Assert.Equal("1,500", _game.Text("qiro.coins1/Window/Column/Numbers/Coins"));
        _game.Run(2);
        Assert.Equal("1,000", _game.Text("qiro.coins1/Window/Column/Numbers/Coins"));
        Buy("qiro.coins1");
        Assert.Equal(1050, PlayerData.Coin);
    }

    [Fact]
    public void Who_still_thinks_when_the_sale_ends_gets_what_the_card_said()
    {
        _game.Date = new(2026, 1, 11, 23, 59, 58);
        GoHome();
        _game.Press("Coins");
        _game.Run(0.5);
        _game.Press("Buy qiro.coins1");
        _game.Run(2);
        Assert.Equal("1,000", _game.Text("qiro.coins1/Window/Column/Numbers/Coins"));
        _game.Press("PLATFORM_BUY");
        _game.Run(0.5);
        Assert.Equal((1550, "1,500"), (PlayerData.Coin, _game.Text("PurchaseCompletedPopUp/Goods/Label")));
    }

    [Theory]
    [InlineData(1800, "30m")]
    [InlineData(5400, "1h 30m")]
    [InlineData(172800, "2d")]
    public void Endless_lives_are_thanked_for_with_their_whole_time(int seconds, string time)
    {
        _game.Screens.OpenScreen("PurchaseCompletedPopUp", new PurchaseCompletedScreenArguments { Goods = [new(seconds, 0, GiftType.LimitlessLife)] });
        _game.Run(0.5);
        Assert.Equal(time, _game.Text("PurchaseCompletedPopUp/Goods/Label"));
    }

    [Fact]
    public void Coins_that_arrive_late_are_those_of_the_first_tap_also_after_a_second_one()
    {
        _game.Date = new(2026, 1, 11, 23, 59, 55);
        PlayerData.IsInAppVerificationEnabled = true;
        var delayed = 0;
        using var listening = new Subscriptions().On(SignalBus.Get<WarningSignal>(), _ => delayed++);
        GoHome();
        _game.Press("Coins");
        _game.Run(0.5);
        _game.Press("Buy qiro.coins1");
        _game.Run(0.5);
        _game.Network.IsConnected = false;
        _game.Press("PLATFORM_BUY");
        _game.RunUntil(() => delayed == 1);
        _game.Network.IsConnected = true;
        _game.RunUntil(() => _game.Text("qiro.coins1/Window/Column/Numbers/Coins") == "1,000");
        _game.Press("Buy qiro.coins1");
        _game.RunUntil(() => delayed == 2);

        Assert.Equal(50, PlayerData.Coin);
        _game.RunUntil(() => PlayerData.Coin > 50, 60);
        Assert.Equal(1550, PlayerData.Coin);
    }

    [Fact]
    public void A_button_that_is_tapped_twice_sells_once()
    {
        GoHome();
        _game.Press("Coins");
        _game.Run(1);
        _game.Press("Buy qiro.coins1");
        _game.Get<InAppController>().BuyProduct(new("qiro.coins2"));
        _game.Run(0.5);
        _game.Press("PLATFORM_BUY");
        _game.Run(0.5);
        _game.Press("CONTINUE");
        _game.Run(3);
        Assert.Equal(1050, PlayerData.Coin);
        Assert.False(_game.IsVisible("PurchaseOverlay"));
    }

    [Fact]
    public void What_wants_the_players_attention_waits_until_the_store_has_closed()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        GoHome();
        _game.Press("Coins");
        var isShown = false;
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunCallbackGameAction(0, () => isShown = true));
        _game.Run(1);
        Assert.Equal((DynamicStorePopUp.Name, false), (Screens.Peek()!.GetName(), isShown));
        _game.Press("Close");
        _game.Run(0.5);
        Assert.True(isShown);
    }

    [Fact]
    public void Without_a_calendar_a_sale_comes_back_by_itself()
    {
        _game.Toggles["storeV2"] = false;
        _game.Backend.Restart();
        _game.Close();
        _game.Start();
        LiveOpsFeatureFlagConfigData.InitializeConfig(new());
        _game.Get<StoreSaleService>().Initialize();
        (StoreData.SaleDurationAsHours, StoreData.SaleStartsNDaysLater) = (24, 2);
        var (sales, noon) = (_game.Get<IStoreSaleService>(), new DateTime(2026, 1, 6, 12, 0, 0, DateTimeKind.Utc));
        var seen = new List<(int, bool, double?)>();
        foreach (var hour in (int[])[0, 23, 25, 26, 49, 97])
        {
            _game.Date = noon.AddHours(hour);
            seen.Add((hour, sales.TryStartSale(), (sales.GetActiveSaleEndTimeUtc() - _game.Date)?.TotalHours));
        }

        Assert.Equal([(0, false, null), (23, false, null), (25, true, 23), (26, false, 22), (49, false, null), (97, true, 24)], seen);
    }

    [Fact]
    public void An_offer_outside_of_the_store_knows_of_a_sale_before_the_store_was_opened()
    {
        _game.Skip(TimeSpan.FromDays(((int)DayOfWeek.Saturday - (int)_game.Date.DayOfWeek + 7) % 7));
        Assert.True(_game.Get<AreYouSureBannerService>().TryGetFailScreenBundleData(out var offer));
        Assert.True(offer.CurrentInAppBundle!.SaleParam.InSale);
        Assert.True(_game.Get<IStoreSaleService>().TryStartSale());
    }

    [Fact]
    public void A_wide_display_has_room_for_everything()
    {
        GoHome();
        _game.Press("Coins");
        _game.Run(1);
        Assert.Equal((true, null), (_game.IsVisible("More"), _game.Find("qiro.coins6")));
        Display.Resize(1600, 900);
        _game.Run(0.5);
        Assert.Equal((null, true), (_game.Find("More"), _game.IsVisible("qiro.coins6")));
        Display.Resize(1125, 2436);
    }

    [Fact]
    public void Who_buys_lives_for_want_of_coins_plays_on()
    {
        while (LifeSystemData.CanUseLives())
            LifeSystemData.LooseLife();
        GoHome();
        _game.Press("Play");
        _game.Run(1);
        Assert.Equal(NoLifesleftPopupScreen.Name, Screens.Peek()!.GetName());
        _game.Press("REFILL");
        _game.Run(1);
        Buy("qiro.starterbundle");
        _game.Press("CONTINUE");
        _game.PressWhenReady("PlayLevel");
        _game.Run(4);
        Assert.Equal(LevelState.InLevel, _game.Get<GameStateManager>().LevelState);
        Assert.Equal((2050, 2050), (PlayerData.Coin, PlayerData.CoinExcludingQueue));
    }

    [Fact]
    public void Who_buys_coins_in_a_level_sees_them_arrive_there_and_plays_on()
    {
        GoHome();
        _game.Press("Play");
        _game.PressWhenReady("PlayLevel");
        _game.Run(5);
        var levels = _game.Get<GameStateManager>();
        levels.LevelManager!.LevelFail(new(FailReason.STACKOVERSHOOT));
        _game.Run(2.5);
        _game.Press("PLAY_ON");
        _game.Run(1);
        Buy("qiro.coins1");
        _game.Press("CONTINUE");
        _game.Run(0.3);
        Assert.Equal(PlayOnScreenLifeSystem.Name, Screens.Peek()!.GetName());
        _game.Run(3);
        Assert.Equal((1050, "1,050"), (PlayerData.CoinExcludingQueue, _game.Text("PlayOnScreenLifeSystem/Coins")));
        _game.Press("PLAY_ON");
        Assert.Equal(LevelState.InLevel, levels.LevelState);
    }

    [Fact]
    public void Without_a_connection_there_is_a_store_but_nothing_to_buy()
    {
        _game.Toggles["online_mode"] = _game.Toggles["ws_connection_lost_on"] = true;
        _game.Backend.Restart();
        _game.Restart();
        _game.Close();
        _game.LoseConnection();
        _game.Start();
        _game.Run(1);
        _game.Press("Coins");
        _game.Run(1);
        Assert.True(_game.IsVisible("Notice"));
        _game.Press("Buy qiro.starterbundle");
        _game.Run(0.5);
        Assert.False(_game.CanPress("PLATFORM_BUY"));
        _game.RegainConnection();
        _game.RunUntil(() => !_game.IsVisible("Notice"), limit: 120);
    }

    private void GoHome()
    {
        _game.Get<EnvironmentManager>().ReturnToLobbyNow();
        _game.Run(1);
    }

    private void Buy(string product)
    {
        _game.Press($"Buy {product}");
        _game.Run(0.5);
        _game.Press("PLATFORM_BUY");
        _game.Run(1);
        Assert.Equal("PurchaseCompletedPopUp", Screens.Peek()!.GetName());
    }
}
