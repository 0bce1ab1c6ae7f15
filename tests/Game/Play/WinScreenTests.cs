using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Tests.Play;

public sealed class WinScreenTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2, Toggles = { ["rewarded_ads_V2"] = false } }.Start();

    public WinScreenTests() => _game.Screens.CloseAllScreensNow();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_tap_brings_in_what_is_still_to_come_but_not_the_last_one_meant_for_the_board()
    {
        Open(null);
        _game.Run(0.3);
        _game.Press("Hurry");
        Assert.False(_game.IsVisible("CONTINUE"));

        _game.Run(0.4);
        _game.Press("Hurry");
        _game.Run(0.1);
        Assert.True(_game.IsVisible("CONTINUE"));
        Assert.Equal("+20", _game.Text("Coins"));
    }

    [Fact]
    public void Full_chests_open_one_after_the_other_before_the_way_on_shows()
    {
        Screens.OpenScreen(WinScreen.Name, new WinScreenArguments(new CoinReward(20, 2), WinScreenAction.GoToNextLevel)
        {
            CupReward = new(3, 2), ChestProgress = (5, 5), ChestGift = new(100, 0, GiftType.Coin),
            LevelChestProgress = (3, 3), LevelChestGifts = [new(2, 0, GiftType.Booster), new(1, 1, GiftType.Booster)],
        });
        foreach (var amount in (string[])["+2", "100"])
        {
            _game.Run(6);
            Assert.True(Screens.IsScreenActive(ChestClaimScreen.Name));
            Assert.False(_game.IsVisible("CONTINUE"));
            Assert.Equal(amount, _game.Text("Amount"));
            _game.Press("CLAIM");
        }

        _game.Run(1);
        Assert.True(_game.IsVisible("CONTINUE"));
        Assert.Equal(("+140", "+6"), (_game.Text("WinScreen/Coins"), _game.Text("Cups")));
    }

    [Fact]
    public void What_events_bring_for_a_level_is_the_players_before_it_is_shown()
    {
        var events = new Events();
        _game.Services.Instance<ILevelChestService>(events);
        _game.Services.Instance<IQiroPassCups>(events);
        var won = Settle();
        Assert.Equal(((2, 3), 0, 4), (won.LevelChestProgress, won.LevelChestGifts.Count, won.CupReward.Total));

        events.Progress = (3, 3);
        var coins = PlayerData.Coin;
        won = Settle();
        Assert.Equal((1, 1, coins + won.CoinReward.Total + 50), (events.ClaimedChests, won.LevelChestGifts.Count, PlayerData.Coin));

        events.Progress = (0, 0);
        Assert.Empty(Settle().LevelChestGifts);
        Assert.Equal(1, events.ClaimedChests);
    }

    [Fact]
    public void Who_is_led_away_from_a_chest_is_not_called_back()
    {
        Open(new(100, 0, GiftType.Coin));
        _game.Run(4);
        Assert.True(Screens.IsScreenActive(ChestClaimScreen.Name));
        Screens.CloseAllScreensNow();
        _game.Run(4);
        Assert.Equal(0, Screens.GetOpenedScreenAmount());
    }

    [Fact]
    public void One_video_gives_one_reward_however_often_the_button_is_pressed()
    {
        var ads = new SlowAds();
        ServiceLocator.Add<IAdsManager>(ads);
        PlayerData.Progress = 5;
        TimedRewardedButtonsData.Config.impressionsPerDay = 1;
        Open(null);
        _game.Run(4);

        _game.Press("Claim");
        Assert.Throws<InvalidOperationException>(() => _game.Press("Claim"));
        ads.Video.SetResult((false, null));
        _game.Run(0.1);
        Assert.Equal(0, PlayerData.Coin);

        ads.Video = new();
        _game.Press("Claim");
        ads.Video.SetResult((true, null));
        _game.Run(1);
        Assert.Equal((40, "+60"), (PlayerData.Coin, _game.Text("Coins")));
        Assert.False(_game.IsVisible("Claim"));
        Assert.False(TimedRewardedButtonsData.ShouldShowRewardedButton());
    }

    [Theory]
    [InlineData(15, true)]
    [InlineData(16, false)]
    public void A_rating_is_asked_for_after_the_levels_that_are_named(int progress, bool isAsked)
    {
        PlayerData.Progress = progress;
        Open(null);
        _game.Run(4);
        Assert.Equal(isAsked, UIContainer.Instance!.IsScreenActive(RateUsPopUp.Name));
    }

    private WinScreenArguments Settle()
    {
        var rewards = _game.Services.Create<LevelWinRewards>();
        var won = rewards.PreLevelWin(new(GameState.NORMALSEQUENCE));
        _game.Services.Create<DefaultOnLevelWinComponent>().IncreaseProgress();
        rewards.OnLevelWin(won);
        return won;
    }

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    private static void Open(GiftData? gift) => Screens.OpenScreen(
        WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (5, 5), ChestGift = gift });

    private sealed class Events : ILevelChestService, IQiroPassCups
    {
        public (int Count, int Period) Progress { get; set; } = (2, 3);

        public int ClaimedChests { get; private set; }

        public (int Count, int Period) GetCurrentProgressRatio() => Progress;

        public IReadOnlyList<GiftData> GetGiftData() => [new(50, 0, GiftType.Coin)];

        public void ClaimedLevelChest() => ClaimedChests++;

        public QiroPassCupReward ClaimForLevel(int multiplier) => new(4, multiplier);
    }

    private sealed class SlowAds : IAdsManager
    {
        public TaskCompletionSource<(bool IsSuccessful, AdError? Error)> Video { get; set; } = new();

        public bool IsRewardedAdLoaded => true;

        public bool IsInterstitialAdLoaded => false;

        public bool NoAdsPurchased => false;

        public bool HasRemovableAds => false;

        public void HideBanner() { }

        public void ShowBanner() { }

        public Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace) => Video.Task;

        public Task<(bool IsSuccessful, AdError? Error)> ShowInterstitialAd(string trigger) => Task.FromResult((false, (AdError?)null));
    }
}
