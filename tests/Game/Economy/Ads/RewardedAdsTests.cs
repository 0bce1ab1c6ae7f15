using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Play.Lives;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Tests.Economy.Ads;

/// <summary>The offers as players meet them, with the configuration that the game's own backend begins with.</summary>
public sealed class RewardedAdsTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 11 }.Start().WaitForAds();
    private readonly GameConfig _config;

    public RewardedAdsTests()
    {
        _config = _game.Get<ConfigurationResolver>().AdminConfiguration!;
        _game.Screens.CloseAllScreensNow();
        PlayerData.Coin = 100;
    }

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    private IRewardedAdsService Service => _game.Get<IRewardedAdsService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_won_level_pays_more_for_an_advert_so_often_a_day()
    {
        for (var watched = 1; watched <= 5; watched++)
        {
            OpenWinScreen();
            Assert.Equal("20 → 60", _game.Text("Watch"));
            Watch();
            Assert.Equal((100 + watched * 40, "+60"), (PlayerData.Coin, _game.Text("Coins")));
            Assert.False(_game.IsVisible("Watch"));
            Screens.CloseAllScreens();
            _game.Run(0.5);
        }

        OpenWinScreen();
        Assert.False(_game.IsVisible("Watch"));

        _game.Step(TimeSpan.FromDays(1).TotalSeconds);
        Assert.True(Service.CanShow(RewardedAdsConsts.LevelWon));
    }

    [Fact]
    public void An_advert_that_ends_after_midnight_counts_for_the_new_day_alone()
    {
        Play();
        var now = Stage.Clock.UtcNow;
        _game.Step((now.Date.AddDays(1) - now).TotalSeconds - 2);
        Assert.Equal(1, Service.GetAnalyticsPayload().GlobalAdsCounter);
        Play();
        Assert.Equal(1, Service.GetAnalyticsPayload().GlobalAdsCounter);

        _game.Get<IRewardedAdsData>().LastAdViewTime += (long)TimeSpan.FromDays(900).TotalMilliseconds;
        Assert.True(Service.CanShow(RewardedAdsConsts.LevelWon));
        Assert.Equal(0, Service.GetAnalyticsPayload().GlobalAdsCounter);

        void Play() => Assert.True(_game.Finish(Service.ShowAd(RewardedAdsConsts.LevelWon, CancellationToken.None)).IsSuccessful);
    }

    [Fact]
    public void Who_has_no_life_earns_one_and_goes_on_with_what_waited_for_it()
    {
        while (LifeSystemData.CurrentLifeCount > 0)
            LifeSystemData.LooseLife();
        var hasGoneOn = false;
        new ShowNoLivesLeftPopupCommand(true, () => hasGoneOn = true, allowBulkUse: false, "level_start").Execute();
        _game.Run(1);
        Watch();
        _game.Run(1);
        Assert.Equal((1, true), (LifeSystemData.CurrentLifeCount, hasGoneOn));
        Assert.False(Screens.IsScreenActive(NoLifesleftPopupScreen.Name));
    }

    [Fact]
    public void A_lost_attempt_goes_on_for_an_advert_once_and_coins_buy_it_no_dearer_after_that()
    {
        var levels = _game.Get<GameStateManager>();
        _game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        _game.Run(1);
        Lose();
        var price = _game.Text("PLAY_ON");
        Watch();
        _game.Run(1);
        Assert.Equal(LevelState.InLevel, levels.LevelState);
        Assert.False(Screens.IsScreenActive(PlayOnScreenLifeSystem.Name));

        Lose();
        Assert.False(_game.IsVisible("Watch"));
        Assert.Equal(price, _game.Text("PLAY_ON"));

        _game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.DAILYQUEST));
        _game.Run(1);
        Lose();
        Assert.True(_game.IsVisible("Watch"));

        void Lose()
        {
            LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
            _game.Run(2);
        }
    }

    [Fact]
    public void Who_ran_out_of_time_earns_the_seconds_that_the_button_names()
    {
        var seconds = new List<int>();
        SignalBus.Get<TimeBaseLevelOutOfTimeReviveSignal>().Subscribe(seconds.Add);
        _game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        LevelManager.Instance!.LevelFail(new(FailReason.TIMESISUP));
        _game.Run(2);
        Assert.Equal("+30s", _game.Text("Watch"));
        Watch();
        SignalBus.Get<TimeBaseLevelOutOfTimeReviveSignal>().Unsubscribe(seconds.Add);
        Assert.Equal([30], seconds);
    }

    [Fact]
    public void Where_videos_take_the_place_of_coins_the_first_way_back_of_an_attempt_is_for_one()
    {
        RewardedBoostersConfigData.Instance.model.playOn = RewardedBoosterState.Mix;
        var levels = _game.Get<GameStateManager>();
        _game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        levels.LevelManager!.LevelFail(new(FailReason.STACKOVERSHOOT));
        _game.Run(2);
        _game.Press("PLAY_ON");
        _game.Run(6);
        Assert.Equal((LevelState.InLevel, 100), (levels.LevelState, PlayerData.Coin));

        levels.LevelManager!.LevelFail(new(FailReason.STACKOVERSHOOT));
        _game.Run(2);
        _game.Press("PLAY_ON");
        _game.Run(6);
        Assert.Equal(LevelState.LevelFailed, levels.LevelState);
    }

    [Fact]
    public void While_none_is_ready_the_player_can_leave_and_learns_when_none_comes()
    {
        FindNone();
        using var cancellation = new CancellationTokenSource();
        var left = Service.ShowAd(RewardedAdsConsts.LevelWon, cancellation.Token);
        var waiting = Service.ShowAd(RewardedAdsConsts.LevelWon, CancellationToken.None);
        _game.Run(1);
        cancellation.Cancel();
        _game.Run(0.1);
        Assert.True(left.IsCanceled);

        Assert.Equal((false, RewardedAdsError.CantFindAd), _game.Finish(waiting));
        Assert.Equal(0, Service.GetAnalyticsPayload().GlobalAdsCounter);
    }

    [Fact]
    public void Who_refills_lives_instead_waits_for_no_advert_any_more()
    {
        FindNone();
        while (LifeSystemData.CurrentLifeCount > 0)
            LifeSystemData.LooseLife();
        Screens.OpenScreen(NoLifesleftPopupScreen.Name);
        _game.Run(1.5);
        _game.Press("Watch");
        _game.Run(1);

        _game.Press("REFILL");
        _game.Run(1);
        _game.AdSdk.Rewarded.Fills = (_, _) => true;
        _game.Get<VLMAds>().RequestAdByType(AdUnitType.Rewarded, "test");
        _game.Run(3);
        Assert.False(_game.IsVisible("Advert"));
    }

    [Theory]
    [InlineData("no fill", true)]
    [InlineData("failed display", true)]
    [InlineData("unknown failure", false)]
    public void An_advert_that_fails_pays_nothing_and_the_next_offer_works(string how, bool isExplained)
    {
        var sdk = _game.AdSdk.Rewarded;
        if (how == "no fill")
            FindNone();
        sdk.DisplayError = new(how == "unknown failure" ? -1 : -1000, "The advert is broken");
        var explanations = 0;
        using var listener = new Subscriptions().On<RewardedAdsErrorTooltipShownSignal>(() => explanations++);
        OpenWinScreen();

        Watch();
        Assert.Equal((100, isExplained ? 1 : 0), (PlayerData.Coin, explanations));

        (sdk.Fills, sdk.DisplayError) = ((_, _) => true, null);
        _game.Minimise();
        _game.Restore();
        _game.Run(5);
        Watch();
        Assert.Equal(140, PlayerData.Coin);
    }

    [Fact]
    public void Who_closes_one_early_can_watch_the_next_after_a_moment()
    {
        OpenWinScreen();
        _game.Press("Watch");
        _game.Run(1);
        _game.Press("Advert/Panel/Close");
        _game.Run(0.5);
        Assert.Equal(100, PlayerData.Coin);

        _game.Press("Watch");
        _game.Run(5);
        Assert.Equal(100, PlayerData.Coin);
        _game.Press("Watch");
        _game.Run(12);
        Assert.Equal(140, PlayerData.Coin);
    }

    [Fact]
    public void A_forced_reload_during_the_advert_waits_for_its_end()
    {
        OpenWinScreen();
        _game.Press("Watch");
        _game.Run(1);

        _game.Get<VLMAds>().ReloadAds("manual_expired_reload", forceReload: true, failedOnly: false);
        _game.Run(7);

        Assert.Equal(140, PlayerData.Coin);
        Assert.True(_game.CanPress("CONTINUE"));
        Assert.True(_game.Get<IAdsManager>().IsRewardedAdLoaded);
    }

    [Theory]
    [InlineData("levelWon", 10, 20, 11, true)]
    [InlineData("levelWon", 10, 20, 21, true)]
    [InlineData("levelWon", 10, 20, 10, false)]
    [InlineData("outOfSpace", 10, 20, 10, true)]
    [InlineData("outOfSpace", 10, 20, 21, false)]
    [InlineData("outOfSpace", 10, 0, 5000, true)]
    [InlineData("outOfLives", 0, 0, 10, false)]
    [InlineData("bombExploded", 0, 0, 10, false)]
    public void Each_placement_has_its_levels_and_conditions(string placement, int minLevel, int maxLevel, int progress, bool isOffered)
    {
        Service.InitializeConfig(new()
        {
            RewardedAdsDataSettings = new() { GlobalCapLimitPerDay = 1 },
            PlacementsConfigData = new Dictionary<string, JObject>
            {
                [placement] = JObject.FromObject(new { minLevel, maxLevel, capLimit = 1, areYouSureUsage = "allareyousurepopup" }),
            },
        });
        PlayerData.Progress = progress;
        Assert.Equal(isOffered, Service.CanShow(placement));
    }

    private void Apply() => _game.Services.Create<UpdateAdminOnlyRuntimeDataCommand>().Execute(_config);

    private void FindNone()
    {
        _game.AdSdk.Rewarded.Fills = (_, _) => false;
        _game.Get<VLMAds>().RequestAdByType(AdUnitType.Rewarded, "test");
    }

    private void OpenWinScreen()
    {
        Screens.OpenScreen(WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (1, 5) });
        _game.Run(4);
    }

    private void Watch()
    {
        _game.Press("Watch");
        _game.Run(7);
    }
}
