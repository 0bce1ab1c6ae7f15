using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Economy.Ads;

public sealed class InterstitialAdsTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 21, Toggles = { ["pre_boosters_system"] = false } }.Start();
    private readonly List<InterstitialAdsError> _refusals = [];

    public InterstitialAdsTests() => SignalBus.Get<InterstitialAdsErrorSignal>().Subscribe(_refusals.Add);

    private IInterstitialAdsService Service => _game.Get<IInterstitialAdsService>();

    public void Dispose()
    {
        SignalBus.Get<InterstitialAdsErrorSignal>().Unsubscribe(_refusals.Add);
        _game.Dispose();
    }

    [Fact]
    public void Every_third_attempt_brings_one_and_then_the_count_begins_anew()
    {
        Configure(frequency: 3);
        _game.Run(31);
        var shown = Enumerable.Range(1, 7).Where(_ => Show(InterstitialAdTrigger.LevelFail) == InterstitialAdsError.NoError).ToList();
        Assert.Equal([3, 6], shown);
        Assert.Equal(2, PlayerData.InterstitialImpressionCount);
    }

    [Theory]
    [InlineData("never configured", InterstitialAdsError.FeatureDisabled)]
    [InlineData("beginner", InterstitialAdsError.BelowUnlockLevel)]
    [InlineData("paid for none", InterstitialAdsError.NoAdsPack)]
    [InlineData("just bought something", InterstitialAdsError.CooldownLastPurchase)]
    [InlineData("just watched one", InterstitialAdsError.CooldownLastRewarded)]
    [InlineData("just saw one", InterstitialAdsError.CooldownLastInterstitial)]
    [InlineData("nothing of that", InterstitialAdsError.NoError)]
    public void Players_are_left_alone_who(string player, InterstitialAdsError expected)
    {
        _game.Run(31);
        if (player != "never configured")
            Configure(frequency: 0);
        if (player == "beginner")
            PlayerData.Progress = 19;
        if (player == "paid for none")
            _game.Get<InAppManager>().SetNoAdsDynamicCurrency();
        if (player == "just bought something")
            SignalBus.Get<InterstitialAdsInAppPurchaseSuccess>().Invoke("qiro.coins1");
        if (player == "just watched one")
            Assert.True(_game.Finish(_game.Get<IAdsManager>().ShowRewardedVideo("any")).IsSuccessful);
        if (player == "just saw one")
            Assert.Equal(InterstitialAdsError.NoError, Show(InterstitialAdTrigger.LevelWin));
        Assert.Equal(expected, Show(InterstitialAdTrigger.LevelWin));
    }

    [Theory]
    [InlineData("no fill", InterstitialAdsError.CantFindAd)]
    [InlineData("failed display", InterstitialAdsError.AdShowFailed)]
    public void One_that_fails_frees_the_input_and_the_next_one_comes(string how, InterstitialAdsError expected)
    {
        Configure(frequency: 0);
        var (sdk, ads) = (_game.AdSdk.Interstitial, _game.Get<VLMAds>());
        sdk.Fills = (_, _) => how != "no fill";
        sdk.DisplayError = new(-4205, "The advert is broken");
        _game.AllowErrors("Interstitial ad was not displayed");
        // The start may have loaded one already.
        ads.ReloadAds("start", forceReload: true, failedOnly: false);
        _game.Run(31);

        Assert.Equal(expected, Show(InterstitialAdTrigger.LevelWin));
        Assert.False(UIContainer.Instance!.Curtain.BlocksInput);

        (sdk.Fills, sdk.DisplayError) = ((_, _) => true, null);
        ads.ReloadAds("level_win", forceReload: false, failedOnly: true);
        Assert.Equal(InterstitialAdsError.NoError, Show(InterstitialAdTrigger.LevelWin));
    }

    [Fact]
    public void None_is_announced_that_would_follow_another_too_soon()
    {
        _game.Run(31);
        Assert.True(_game.Finish(_game.Get<IAdsManager>().ShowInterstitialAd("any")).IsSuccessful);
        Service.InitializeConfig(new() { Enabled = true, Triggers = [new("interstitial_ads_level_win", 0)], Settings = new() { TransitionScreenEnabled = true } });
        var asked = _game.Clock.Time;
        Assert.Equal(InterstitialAdsError.AdShowFailed, _game.Finish(Service.Show(InterstitialAdTrigger.LevelWin, CancellationToken.None)).Error);
        Assert.InRange(_game.Clock.Time - asked, 0, 0.1);
    }

    [Fact]
    public void One_comes_between_a_won_level_and_the_next()
    {
        Configure(frequency: 0);
        BackToLobbyData.Config.returnToLobbyPeriod = 10;
        _game.Run(31);
        _game.WinLevel();
        _game.PressWhenReady("CONTINUE");
        _game.RunUntil(() => _game.IsVisible("Advert"));
        Assert.Equal(1, PlayerData.LevelStartCount);

        _game.RunUntil(() => PlayerData.LevelStartCount == 2);
        Assert.False(_game.IsVisible("Advert"));
        Assert.Empty(_refusals);
    }

    [Theory]
    [InlineData(2, 10, 4, new[] { 2, 4 })]
    [InlineData(1, 21, 4, new int[0])]
    [InlineData(1, 10, 2, new int[0])]
    [InlineData(0, 10, 4, new int[0])]
    public void Buttons_that_leave_a_level_bring_one_now_and_then(int interval, int firstLevel, int levelsThisSession, int[] shown)
    {
        UserAdsInfoConfigData.Instance.model.silver.shouldShowInter = true;
        (GameSettingsData.InterLevelInterval, GameSettingsData.FirstInterLevel) = (interval, firstLevel);
        PlayerData.ProgressAtSessionStart = PlayerData.Progress - levelsThisSession;
        var ads = _game.Get<AdsManager>();
        Assert.Equal(shown, Enumerable.Range(1, 4).Where(_ => ads.ShowInter(ignoreConditions: false)));

        PlayerData.NoAdsPurchased = true;
        Assert.DoesNotContain(true, Enumerable.Range(1, 4).Select(_ => ads.ShowInter(ignoreConditions: true)));
    }

    private void Configure(int frequency) => Service.InitializeConfig(new()
    {
        Enabled = true,
        Triggers = [new("interstitial_ads_level_attempt", frequency)],
        Settings = new()
        {
            InterstitialAdsUnlockLevel = 20, CooldownLastPurchaseMin = 10, CooldownLastRewardedAdMin = 5, CooldownLastInterstitialAdMin = frequency == 0 ? 5 : 0,
            TransitionScreenEnabled = true, Timeout = 3,
        },
    });

    private InterstitialAdsError Show(InterstitialAdTrigger trigger)
    {
        var error = _game.Finish(Service.Show(trigger, CancellationToken.None)).Error;
        _game.Run(31);
        return error;
    }
}
