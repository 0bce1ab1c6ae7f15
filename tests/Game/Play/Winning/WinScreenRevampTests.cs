using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.ContentChest;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;
using Oravine.Game.Play.Winning.Revamp;

namespace Oravine.Game.Tests.Play.Winning;

public sealed class WinScreenRevampTests : IDisposable
{
    private readonly TestLevelChests _chests = new();
    private readonly TestGame _game = new() { Level = 7 };

    public WinScreenRevampTests() => _game.Bind = services => services.Instance<ILevelChestService>(_chests);

    private LevelState LevelState => _game.Get<GameStateManager>().LevelState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_coins_count_up_step_by_step_and_the_opening_is_reported_once()
    {
        Show(new(new(40), WinScreenAction.GoToNextLevel) { RemainingTilesGold = new(5), InLevelCoins = 10 });
        var counter = _game.WinPopUp!.GetBelow<WinScreenRevampCurrencyController>()!;
        var rests = new List<int>();
        _game.RunUntil(() =>
        {
            if (_game.IsVisible("Counters") && _game.Text("Counters") == $"+{counter.TotalCoinAmount}")
                rests.Add(counter.TotalCoinAmount);
            return _game.WinPopUp.IsWaitingForPlayer;
        });

        Assert.Equal([40, 45, 55], rests.Distinct());
        _game.SendReports();
        Assert.Single(_game.Events("level_completed_popup_impression"));
    }

    [Fact]
    public void Counts_that_overlap_add_up()
    {
        Show(new(new(40), WinScreenAction.GoToNextLevel));
        WaitForButtons();
        var counter = _game.WinPopUp!.GetBelow<WinScreenRevampCurrencyController>()!;

        counter.AddCoinsAsync(100).Forget();
        _game.Run(0.1);
        counter.AddCoinsAsync(7).Forget();
        _game.Run(1);

        Assert.Equal((true, "+147"), (_game.IsVisible("Counters/Coins"), _game.Text("Counters/Coins")));
    }

    [Theory]
    [InlineData(2, 2, "+40", "+6")]
    [InlineData(1, 2, "+20", "+6")]
    [InlineData(1, 1, "+20", "+3")]
    public void The_multiplier_doubles_what_it_has_doubled_for_the_player(int coinMultiplier, int multiplier, string coins, string tiles)
    {
        Show(new(new(20, coinMultiplier), WinScreenAction.GoToNextLevel) { Multiplier = multiplier, CollectedGoldenTileCount = 3 });
        WaitForButtons();
        Assert.Equal((coins, tiles), (_game.Text("Counters/Coins"), _game.Text("Golden tiles")));
    }

    [Theory]
    [InlineData(9, "TapToContinue", true)]
    [InlineData(12, "TapToContinue", false)]
    [InlineData(6, "CONTINUE", true)]
    [InlineData(7, "home", false)]
    [InlineData(12, "CONTINUE", false)]
    public void Each_way_out_is_taken_once_however_often_it_is_pressed(int level, string button, bool leadsOn)
    {
        (_game.Level, _game.Toggles["rewarded_ads_V2"]) = (level, false);
        _game.Start().WinLevel();
        _game.RunUntil(() => _game.CanPress(button));
        var starts = PlayerData.LevelStartCount;

        for (var i = 0; i < 5 && _game.CanPress(button); i++)
            _game.Press(button);
        _game.Run(3);

        Assert.Null(_game.WinPopUp);
        Assert.Equal((level, leadsOn, starts + (leadsOn ? 1 : 0)), (PlayerData.Progress, _game.IsInLevel, PlayerData.LevelStartCount));
        Assert.Equal(leadsOn, LevelState == LevelState.InLevel);
    }

    [Theory]
    [InlineData(4, true, true)]
    [InlineData(13, false, true)]
    [InlineData(14, false, false)]
    public void Going_on_stops_before_the_level_only_for_a_new_helper_or_the_first_streak(int level, bool hasNews, bool stops)
    {
        (_game.Level, _game.HasUnlocks) = (level, true);
        _game.Start().WinLevel();
        if (hasNews)
            _game.PressWhenReady("Great");
        _game.PressWhenReady("CONTINUE");
        _game.Run(2);
        Assert.Equal((stops, !stops), (_game.Screens.IsScreenActive(PreBoosterPopUp.Name), LevelState == LevelState.InLevel));
    }

    [Fact]
    public void A_video_adds_its_coins_once()
    {
        _game.Level = 22;
        _game.Start().WinLevel();
        var coins = PlayerData.Coin;
        WaitForButtons();
        var offered = int.Parse(_game.Text("Watch").Split('→')[1]) - 20;

        _game.PressWhenReady("Watch");
        _game.RunUntil(() => _game.IsVisible("Advert"));
        _game.RunUntil(() => !_game.IsVisible("Advert"));
        _game.Run(2);

        Assert.Equal((coins + offered, $"+{20 + offered}", false), (PlayerData.Coin, _game.Text("Counters/Coins"), _game.IsVisible("Watch")));
    }

    [Fact]
    public void Who_still_taps_where_the_holder_was_sees_the_offer_first()
    {
        _game.Level = 22;
        _game.Start().WinLevel();
        var (holder, seconds) = (Display.Size * new Vector2(0.5f, 0.39f), 0.0);
        while (_game.WinPopUp is { IsOnItsWayOut: false })
        {
            _game.PressAt(holder);
            _game.Run(0.25);
            seconds += _game.IsVisible("Watch") ? 0.25 : 0;
        }

        Assert.InRange(seconds, 1.8, 3);
    }

    [Fact]
    public void A_full_level_chest_is_granted_before_the_screen_and_its_coins_are_counted_after_its_pop_up()
    {
        _chests.Progress = (3, 3);
        _game.Start();
        var coins = PlayerData.Coin;
        _game.WinLevel();
        Assert.Equal((coins + 20 + 75, 1), (PlayerData.Coin, _chests.ClaimedChests));

        _game.PressWhenReady("CLAIM");
        WaitForButtons();
        Assert.Equal((coins + 95, "+95"), (PlayerData.Coin, _game.Text("Counters/Coins")));
    }

    [Theory]
    [InlineData(3, 10, true)]
    [InlineData(0, 0, false)]
    public void A_level_chest_that_is_not_full_gives_nothing_and_one_without_levels_is_not_seen(int count, int period, bool isSeen)
    {
        _chests.Progress = (count, period);
        _game.Start();
        var coins = PlayerData.Coin;
        _game.WinLevel();
        WaitForButtons();
        Assert.Equal((coins + 20, isSeen), (PlayerData.Coin, _game.IsVisible("Level chest")));
    }

    [Fact]
    public void The_chest_of_every_fifth_win_is_paid_once_and_opened_on_the_screen()
    {
        _game.Start();
        var coins = PlayerData.Coin;
        for (var i = 0; i < 4; i++)
            ContentChestData.IncreaseOneLevelCount();
        _game.WinLevel();
        var paid = PlayerData.Coin - coins;
        Assert.True(paid > 20, "The chest has paid nothing");

        _game.PressWhenReady("CLAIM");
        WaitForButtons();
        _game.Run(1);
        Assert.Equal($"+{paid}", _game.Text("Counters/Coins"));
        _game.GoHome();
        Assert.Equal(coins + paid, PlayerData.Coin);
    }

    [Fact]
    public void A_chest_opens_before_the_screen_also_after_very_many_pop_ups()
    {
        _game.Start();
        var places = _game.Get<IPopupSortingOrderAllocator>();
        places.OnPopupOpened();
        for (var i = 0; i < 200; i++)
            places.GetSortingOrder();
        for (var i = 0; i < 4; i++)
            ContentChestData.IncreaseOneLevelCount();
        _game.WinLevel();
        _game.PressWhenReady("CLAIM");
        WaitForButtons();
    }

    [Fact]
    public void The_rating_is_asked_for_before_the_screen_and_can_be_put_away()
    {
        _game.Level = 15;
        _game.Start().WinLevel();
        _game.WaitForScreen(RateUsPopUp.Name);
        Assert.False(_game.CanPress("CONTINUE"));
        _game.PressWhenReady("Close");
        _game.PressWhenReady("CONTINUE");
        _game.RunUntil(() => _game.WinPopUp == null);
    }

    [Fact]
    public void Neither_missing_praise_nor_a_missing_list_of_unlocks_holds_up_a_win()
    {
        _game.Backend.Configure("""{ "levelCompleteFeatureUnlock": null }""");
        _game.ExpectError("FeatureUnlockConfigData is null");
        _game.Level = 6;
        _game.Start();
        GameSettingsData.CongratsMessages = [];

        _game.WinLevel();
        _game.PressWhenReady("CONTINUE");

        _game.RunUntil(() => LevelState == LevelState.InLevel);
    }

    [Fact]
    public void A_screen_that_cannot_be_shown_leads_home()
    {
        _game.Start().EnterLevel();
        _game.ExpectError("Popups/Missing");
        _game.AllowErrors("Asset");
        _game.Get<IWinScreenRevampService>().Show(new(new(20), WinScreenAction.GoToNextLevel), new ResourceAsset("Popups/Missing"));
        _game.RunUntil(() => !_game.IsInLevel);
    }

    private void Show(WinScreenArguments win)
    {
        _game.Start().EnterLevel();
        _game.Screens.CloseAllScreensNow();
        _game.Get<IWinScreenRevampService>().Show(win);
        _game.RunUntil(() => _game.WinPopUp != null);
    }

    private void WaitForButtons()
    {
        _game.RunUntil(() => _game.WinPopUp!.IsWaitingForPlayer);
        _game.Run(0.5);
    }
}
