/*
 * Checks when an interstitial ad may be shown, and which InterstitialAdsError explains a refusal.
 * It starts the services on a headless host without the full game, loads the data models and
 * spawns the UI container by hand. Configure sets the rules, Show asks for one ad and then lets
 * time pass, and the clock moves only as the host runs. Most tests go through
 * IInterstitialAdsService; the last asks AdsManager directly, whose ShowInter keeps its own
 * conditions.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Tests.Economy;

public sealed class InterstitialAdsTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = QiroApplication.StartServices();
    private readonly List<InterstitialAdsError> _refusals = [];

    public InterstitialAdsTests()
    {
        // The models are loaded before a test touches player or store data, so that values set
        // afterwards are not replaced by loaded ones.
        foreach (var model in _container.ResolveAll<IDataModel>())
            _host.Finish(model.Load());
        _container.Spawn(UIContainer.Template);
        SignalBus.Get<InterstitialAdsErrorSignal>().Subscribe(_refusals.Add);
        // Exactly the unlock level that Configure sets, so one level less is already too low.
        PlayerData.Progress = 20;
    }

    private IInterstitialAdsService Service => _container.Resolve<IInterstitialAdsService>();

    public void Dispose()
    {
        // The signal is reached statically and could outlive this test, so the handler is taken
        // off before the services go.
        SignalBus.Get<InterstitialAdsErrorSignal>().Unsubscribe(_refusals.Add);
        ServiceLocator.Clear();
        _host.Finish(QiroApplication.Shutdown());
        _host.Dispose();
    }

    [Fact]
    public void Every_third_attempt_brings_one_and_then_the_count_begins_anew()
    {
        Configure(frequency: 3);
        _host.Run(31);
        // Refused attempts count too: of seven, the third and sixth succeed and the seventh starts
        // a new count.
        var shown = Enumerable.Range(1, 7).Where(_ => Show(InterstitialAdTrigger.LevelFail) == InterstitialAdsError.NoError).ToList();
        Assert.Equal([3, 6], shown);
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
        _host.Run(31);
        if (player != "never configured")
            Configure(frequency: 0);
        // One below the unlock level of 20.
        if (player == "beginner")
            PlayerData.Progress = 19;
        if (player == "paid for none")
            StoreData.AddInAppToBuyHistory("qiro.noads");
        if (player == "just bought something")
            StoreData.AddInAppToBuyHistory("qiro.coins1");
        if (player == "just watched one")
            Assert.True(_host.Finish(_container.Resolve<IAdsManager>().ShowRewardedVideo("any")).IsSuccessful);
        // Show runs on for 31 seconds, far less than the cooldown of 5 minutes that applies with a
        // frequency of 0.
        if (player == "just saw one")
            Assert.Equal(InterstitialAdsError.NoError, Show(InterstitialAdTrigger.LevelWin));
        Assert.Equal(expected, Show(InterstitialAdTrigger.LevelWin));
    }

    [Fact]
    public void None_is_announced_that_would_follow_another_too_soon()
    {
        _host.Run(31);
        // Shown through the ads manager and not the service, so the service has to learn of it
        // from there.
        Assert.True(_host.Finish(_container.Resolve<IAdsManager>().ShowInterstitialAd("any")).IsSuccessful);
        Service.InitializeConfig(new() { Enabled = true, Triggers = [new("interstitial_ads_level_win", 0)], Settings = new() { TransitionScreenEnabled = true } });
        var asked = _host.Clock.Time;
        Assert.Equal(InterstitialAdsError.AdShowFailed, _host.Finish(Service.Show(InterstitialAdTrigger.LevelWin, CancellationToken.None)).Error);
        // The refusal comes within a tenth of a second although the transition screen is enabled:
        // no player sees an ad announced that then fails to appear.
        Assert.InRange(_host.Clock.Time - asked, 0, 0.1);
    }

    [Fact]
    public void One_comes_between_a_won_level_and_the_next()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        _container.Resolve<IActionSequencerService>().ChangeSequenceKind(SequenceKind.Level);
        Configure(frequency: 0);
        _host.Run(31);
        UIContainer.Instance!.ScreenManager.OpenScreen(
            WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (1, 5) });
        _host.Run(4);
        _host.Press("CONTINUE");
        _host.RunUntil(() => _host.IsVisible("Advert"));
        // The next level must wait for the ad: the count is still 0 while the advert is visible
        // and becomes 1 only when it has gone.
        Assert.Equal(0, PlayerData.LevelStartCount);

        _host.RunUntil(() => PlayerData.LevelStartCount == 1);
        Assert.False(_host.IsVisible("Advert"));
        Assert.Empty(_refusals);
    }

    /// <summary>
    /// Progress is 20. An interval of 2 lets the second and fourth call through; a first level of
    /// 21, only two levels in this session, or an interval of 0 each stop all four.
    /// </summary>
    [Theory]
    [InlineData(2, 10, 4, new[] { 2, 4 })]
    [InlineData(1, 21, 4, new int[0])]
    [InlineData(1, 10, 2, new int[0])]
    [InlineData(0, 10, 4, new int[0])]
    public void Buttons_that_leave_a_level_bring_one_now_and_then(int interval, int firstLevel, int levelsThisSession, int[] shown)
    {
        UserAdsInfoConfigData.Active.shouldShowInter = true;
        (GameSettingsData.InterLevelInterval, GameSettingsData.FirstInterLevel) = (interval, firstLevel);
        // The levels of this session are the distance between progress and its value at the start
        // of the session, so 4 gives a start of 16.
        PlayerData.ProgressAtSessionStart = PlayerData.Progress - levelsThisSession;
        var ads = _container.Resolve<AdsManager>();
        Assert.Equal(shown, Enumerable.Range(1, 4).Where(_ => ads.ShowInter(ignoreConditions: false)));

        PlayerData.NoAdsPurchased = true;
        // The purchase outweighs ignoreConditions: not even a forced call shows an ad.
        Assert.DoesNotContain(true, Enumerable.Range(1, 4).Select(_ => ads.ShowInter(ignoreConditions: true)));
    }

    /// <summary>
    /// A frequency of 0 puts no count in the way and turns on the interstitial cooldown. With any
    /// other frequency that cooldown is 0, because it would otherwise refuse the attempts being
    /// counted.
    /// </summary>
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

    /// <summary>
    /// The 31 seconds afterwards keep a following call from failing merely because it comes right
    /// after an ad.
    /// </summary>
    private InterstitialAdsError Show(InterstitialAdTrigger trigger)
    {
        var error = _host.Finish(Service.Show(trigger, CancellationToken.None)).Error;
        _host.Run(31);
        return error;
    }
}
