using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Tests.Play;

public sealed class WinScreenTests : IDisposable
{
    private readonly TestLevelChests _chests = new();
    private readonly TestGame _game;

    public WinScreenTests()
    {
        _game = new TestGame { Level = 2, Toggles = { ["rewarded_ads_V2"] = false }, Bind = services => services.Instance<ILevelChestService>(_chests) }.Start();
        _game.Screens.CloseAllScreensNow();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Full_chests_open_one_after_the_other_before_the_way_on_shows()
    {
        (_chests.Progress, _chests.Gifts) = ((3, 3), [new(2, 0, GiftType.Booster), new(1, 1, GiftType.Booster)]);
        Screens.OpenScreen(WinScreen.Name, new WinScreenArguments(new CoinReward(20, 2), WinScreenAction.GoToNextLevel)
        {
            CupReward = new(3, 2), ChestProgress = (5, 5), ChestGifts = [new(100, 0, GiftType.Coin)],
        });
        foreach (var amount in (string[])["2", "100"])
        {
            _game.Run(6);
            Assert.True(Screens.IsScreenActive(ChestClaimScreen.Name));
            Assert.False(_game.IsVisible("CONTINUE"));
            Assert.Equal(amount, _game.Text("Amount"));
            _game.PressWhenReady("CLAIM");
        }

        _game.Run(1);
        Assert.True(_game.IsVisible("CONTINUE"));
        Assert.Equal(("+40", "6", 1), (_game.Text("WinScreen/Coins"), _game.Text("Cups"), _chests.ClaimedChests));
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
        PlayerData.Progress = 5;
        TimedRewardedButtonsData.Config.impressionsPerDay = 1;
        Open(null);
        _game.Find("Claim")!.Get<WinScreenClaimButtonWithRewarded>()!.Inject(ads, _game.Get<IInternetConnection>(), _game.Get<LobbyRewardClaimAnimationService>());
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

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    private static void Open(GiftData? gift) => Screens.OpenScreen(
        WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (5, 5), ChestGifts = gift == null ? [] : [gift] });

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
