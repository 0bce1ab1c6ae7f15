/*
 * Checks the win screen: how taps speed it up, how a rewarded video pays out and when a rating is
 * asked for. Open shows the screen with a reward of 20 coins and a full chest, whose gift may be
 * null. SlowAds stands in for the ad manager and lets a test decide when and how a video ends. The
 * host's clock is moved by hand between the presses.
 */
using Oravine.Engine.Hosting;
using Oravine.Engine.Injection;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Winning;
using Oravine.Game.Play.GameLoop;
using Xunit;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class WinScreenTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = QiroApplication.StartServices();

    public WinScreenTests() => _container.Spawn(UIContainer.Template);

    public void Dispose()
    {
        // Removes the ad manager that a test may have put into the static locator.
        ServiceLocator.Clear();
        _host.Finish(QiroApplication.Shutdown());
        _host.Dispose();
    }

    [Fact]
    public void A_tap_brings_in_what_is_still_to_come_but_not_the_last_one_meant_for_the_board()
    {
        Open(new(100, 0, GiftType.Coin));
        // A tap after 0.3 seconds is too early and must change nothing. The one at 0.7 seconds
        // brings in the rest, and the coins read 20 + 100.
        _host.Run(0.3);
        _host.Press("Hurry");
        Assert.False(_host.IsVisible("CONTINUE"));

        _host.Run(0.4);
        _host.Press("Hurry");
        _host.Run(0.1);
        Assert.True(_host.IsVisible("CONTINUE"));
        Assert.Equal("+120", _host.Text("Coins"));
    }

    [Fact]
    public void One_video_gives_one_reward_however_often_the_button_is_pressed()
    {
        var ads = new SlowAds();
        ServiceLocator.Add<IAdsManager>(ads);
        PlayerData.Progress = 5;
        TimedRewardedButtonsData.Config.impressionsPerDay = 1;
        Open(null);
        _host.Run(4);

        _host.Press("Claim");
        // While the video is pending the button cannot be pressed, and the host throws on such a
        // press.
        Assert.Throws<InvalidOperationException>(() => _host.Press("Claim"));
        // A video that was not completed pays nothing, but the button must come back for another
        // try.
        ads.Video.SetResult((false, null));
        _host.Run(0.1);
        Assert.Equal(0, PlayerData.Coin);

        // A completion source can be completed only once, so the second video needs a new one.
        ads.Video = new();
        _host.Press("Claim");
        ads.Video.SetResult((true, null));
        _host.Run(1);
        // The video adds 40. The label shows it together with the 20 of the level, while the
        // player's coins have grown by the 40 alone.
        Assert.Equal((40, "+60"), (PlayerData.Coin, _host.Text("Coins")));
        Assert.False(_host.IsVisible("Claim"));
        // The limit was set to one a day, and this claim has used it up.
        Assert.False(TimedRewardedButtonsData.ShouldShowRewardedButton());
    }

    [Theory]
    [InlineData(15, true)]
    [InlineData(16, false)]
    public void A_rating_is_asked_for_after_the_levels_that_are_named(int progress, bool isAsked)
    {
        PlayerData.Progress = progress;
        Open(null);
        _host.Run(4);
        Assert.Equal(isAsked, UIContainer.Instance!.IsScreenActive(RateUsPopUp.Name));
    }

    private static void Open(GiftData? gift) => UIContainer.Instance!.ScreenManager.OpenScreen(
        WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (5, 5), ChestGift = gift });

    private sealed class SlowAds : IAdsManager
    {
        public TaskCompletionSource<(bool IsSuccessful, AdError? Error)> Video { get; set; } = new();

        public bool IsRewardedAdLoaded => true;

        public bool IsInterstitialAdLoaded => false;

        public bool NoAdsPurchased => false;

        public bool HasRemovableAds => false;

        public void HideBanner() { }

        public void ShowBanner() { }

        /// <summary>
        /// Stays unfinished until the test sets the result of Video.
        /// </summary>
        public Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace) => Video.Task;

        public Task<(bool IsSuccessful, AdError? Error)> ShowInterstitialAd(string trigger) => Task.FromResult((false, (AdError?)null));
    }
}
