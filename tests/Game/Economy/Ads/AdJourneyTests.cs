/*
 * Plays through adverts, purchases and levels in a whole game and compares what is reported with
 * what the player did. Level, date, toggles and backend configuration are set before Start; then
 * buttons are pressed and time is run. Reports to the backend are gathered until SendReports,
 * after which Told and Events can read them. Those to outside services are read directly from the
 * objects that receive them, such as Stats.
 */
using Oravine.Game.Base.Analytics.Conversion;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.BidFloor;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Tests.Economy.Ads;

/// <summary>What is reported of adverts and purchases as a player meets them.</summary>
public sealed class AdJourneyTests : IDisposable
{
    private readonly TestGame _game = new();

    /// <summary>
    /// Read afresh at each use, so a test that wants to compare before and after has to take a
    /// copy.
    /// </summary>
    private IEnumerable<OutsideReport> Stats => _game.Get<StandInMobileAnalytics>().Reports;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_third_level_from_the_third_on_ends_with_an_interstitial()
    {
        _game.Toggles["pre_boosters_system"] = false;
        _game.Backend.Configure("""
            { "interstitialAds": { "enabled": true, "configurationName": "a", "triggers": [{ "trigger": "interstitial_ads_level_attempt", "frequency": 3 }],
              "settings": { "cooldown_last_interstitial_ad_min": 0, "cooldown_last_rewarded_ad_min": 0, "interstitial_ads_unlock_level": 3 } } }
            """);
        _game.Start().Run(6);
        // Together with the two cooldowns of zero in the configuration this takes time out of the
        // decision, so that only the count of levels matters.
        GameSettingsData.InterstitialIntervalSeconds = 0;

        for (var level = 1; level <= 8; level++)
        {
            _game.WinLevel();
            // Some levels end with a reward to claim first, so the loop waits for whichever button
            // comes and claims before it continues.
            _game.RunUntil(() => _game.CanPress("CONTINUE") || _game.CanPress("CLAIM"));
            if (_game.CanPress("CLAIM"))
                _game.Press("CLAIM");
            _game.PressWhenReady("CONTINUE");
            // Long enough for an advert to play and close before the next level is won.
            _game.Run(7);
        }

        _game.SendReports();
        // Eight wins give four refusals for frequency and two adverts; the remaining two wins
        // leave neither report.
        Assert.Equal(["frequency not met 0", "frequency not met 0", "frequency not met 1", "frequency not met 1"], Told("interstitial_ad_not_shown", "reason interstitial_ads_counter"));
        Assert.Equal(Enumerable.Repeat("interstitial_ad interstitial_ads_level_attempt interstitial_floors 3 a", 2), Told("ad_impression", "type impression_source name min_level configuration_name"));
        Assert.Equal((2, 2, 1), (_game.Events("ad_display_request").Count, _game.Events("ad_closed").Count, _game.Events("interstitial_ads_activated").Count));
    }

    [Fact]
    public void The_caps_count_for_each_placement_and_for_all_until_the_next_reset()
    {
        (_game.Level, _game.Date) = (6, new(2026, 1, 6, 6, 0, 0));
        _game.Backend.Configure("""
            { "rewardedAdsV2": { "rewardedAdsDataSettings": { "globalCapLimitPerDay": 3, "adResetTimeUtc": 18000000 },
              "placementsConfigData": { "levelWon": { "capLimit": 2 }, "outOfLives": { "capLimit": 2, "rewardAmount": 2 }, "outOfSpace": null, "outOfTime": null } } }
            """);
        var service = _game.Start().Get<IRewardedAdsService>();
        for (var i = 0; i < 2; i++)
        {
            Assert.True(_game.Finish(service.ShowAd(RewardedAdsConsts.LevelWon, CancellationToken.None)).IsSuccessful);
            _game.Run(1);
        }

        // The placement has used its two, although the cap of three for all placements still has
        // room for one more.
        Assert.False(service.CanShow(RewardedAdsConsts.LevelWon));
        LoseAllLives();
        _game.PressWhenReady("Watch");
        _game.Run(7);
        // The third video gives the two lives that the configuration promises and closes the
        // popup.
        Assert.Equal((2, false), (LifeSystemData.CurrentLifeCount, _game.Screens.IsScreenActive(NoLifesleftPopupScreen.Name)));
        LoseAllLives();
        // This placement has shown only one of its two, so it is the cap for all of them that
        // hides the button.
        Assert.False(_game.IsVisible("Watch"));

        _game.SendReports();
        Assert.Equal("""3 {"levelWon":2,"outOfLives":1}""", Told("ad_closed", "global_ads_counter impressions_log")[^1]);
        // The reset time of 18000000 milliseconds is five in the morning. The day began at six, so
        // 22.5 hours lead to about half past four, just before the reset, and one hour more leads
        // past it.
        _game.Skip(TimeSpan.FromHours(22.5));
        Assert.False(service.CanShow(RewardedAdsConsts.LevelWon));
        _game.Skip(TimeSpan.FromHours(1));
        Assert.True(service.CanShow(RewardedAdsConsts.LevelWon));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_video_is_reported_step_by_step_with_one_impression(bool isEarly)
    {
        (_game.Level, _game.Toggles["ad_impression_early_fire"]) = (8, isEarly);
        _game.StartSteered(() => _game.AdSdk.Rewarded.Revenue = _ => 0.25).WaitForAds();
        LoseAllLives();
        // Sends whatever the start has gathered, so that the count taken next separates it from
        // the events of the video.
        _game.SendReports();
        var before = _game.Events().Count;

        _game.PressWhenReady("Watch");
        _game.Run(1);
        // The click comes one second in, while the video is still playing; the six seconds after
        // it let the video end and the next one load.
        _game.AdSdk.Rewarded.Click();
        _game.Run(6);
        _game.SendReports();

        // The toggle only moves the impression ahead of the start. The number of impressions stays
        // at one either way.
        var shown = isEarly ? "ad_impression ad_started rewarded_impression" : "ad_started rewarded_impression ad_impression";
        Assert.Equal(
            $"rewarded_ads_click rewarded_ad_watch_button_clicked ad_triggered ad_display_request {shown} ad_clicked ad_earned_reward ad_finished ad_closed ad_requested ad_loaded_completed",
            string.Join(' ', _game.Events().Skip(before).Select(reported => reported.Name).Where(name => name.StartsWith("ad_") || name.StartsWith("rewarded_"))));
        Assert.Equal(["rewarded_ad outOfLives 0.25 rewarded_floors 0"], Told("ad_impression", "type impression_source value name bid_floor_index"));
        Assert.Equal(["success own;own"], Told("ads_sdk_started", "type configuration_id"));
        Assert.Equal("rewarded 7 2", Told("ecpm_preload_calculator", "type level ad_number_life_time")[^1]);
        Assert.Equal(3, _game.Metrics("rewarded_ads").Count);
        Assert.Equal(0.25, Assert.Single(Stats, stat => stat.Name == "realtime_revenue").Parameters["value"]);
    }

    [Fact]
    public void A_purchase_is_told_with_its_revenue_in_dollars_and_the_first_one_as_such()
    {
        _game.Level = 8;
        _game.Start();
        var told = new List<OutsideReport>();
        for (var i = 0; i < 2; i++)
        {
            // A copy of what was told so far, so that Except leaves only the reports of this
            // purchase.
            var earlier = Stats.ToHashSet();
            _game.Get<IIapService>().BuyProduct(new("qiro.match.coins1"));
            _game.PressWhenReady("PLATFORM_BUY");
            _game.Run(2);
            // Clears what the purchase has left open, so that the next round starts without a
            // screen in the way.
            _game.Screens.CloseAllScreensNow();
            told.AddRange(Stats.Except(earlier));
        }

        string[] each = ["iap", "realtime_revenue", "realtime_revenue_gross"];
        // The first purchase adds two reports of its own among the usual three; the second gives
        // the three alone. Other reports are filtered out before the comparison, so only the order
        // of these is fixed.
        string[] wanted = ["fbase_ftd", each[0], "first_purchaser_7d", each[1], each[2], .. each];
        Assert.Equal(wanted, told.Select(stat => stat.Name).Where(wanted.Contains));
        var price = (double)told.First(stat => stat.Name == "iap").Parameters["price"]!;
        Assert.Equal(7.0, told.First(stat => stat.Name == "iap").Parameters["progress"]);
        Assert.Equal(price, told.First(stat => stat.Name == "realtime_revenue_gross").Parameters["value"]);
        // The plain revenue is 70 percent of the price and the gross revenue is the full price.
        // The lifetime value below adds up the gross price of both purchases.
        Assert.Equal(price * 0.7, told.First(stat => stat.Name == "realtime_revenue").Parameters["value"]);
        Assert.Equal(2 * price, _game.Get<BidFloorDataModel>().Data.LtvGross, 0.001);
        Assert.NotEqual(default, InterstitialAdsState.Instance.LastPurchaseTime);

        _game.WinLevel();
        // The totals are read after a restart, so they must have been stored. One level won counts
        // as two level events, of which one is successful.
        _game.Restart();
        var totals = _game.Get<ConversionService>().GetConversionParameters();
        Assert.Equal((2, 1, "usd", (float)(2 * price)), (totals.SumLevelEvents, totals.SuccessfulLevelEvents, totals.IapCurrency, totals.SumIapRevenue));
    }

    [Fact]
    public void The_backend_has_the_fronts_events_of_a_new_player_who_watches_and_buys()
    {
        _game.StartSteered(() => _game.AdSdk.Rewarded.Revenue = _ => 0.25).WaitForAds();
        _game.WinLevel();
        Assert.True(_game.Finish(_game.Get<IAdsManager>().ShowRewardedVideo("any")).IsSuccessful);
        _game.Run(1);
        _game.Get<IIapService>().BuyProduct(new("qiro.match.coins1"));
        _game.PressWhenReady("PLATFORM_BUY");
        _game.Run(2);
        _game.SendReports();

        var user = _game.Get<IUserInfo>().UserId;
        Assert.Equal([$"{(int)LevelStatus.Start}", $"{(int)LevelStatus.Success}"], Told("front_level_event", "status").Take(2));
        Assert.Equal([$"own 0.25 {user}"], Told("front_rewarded_impression", "network revenue user_id"));
        Assert.Equal([$"qiro.match.coins1 True {user}"], Told("front_iap", "product PayingUser user_id"));
        // Only the purchase makes the player a first-time buyer, while the video and the purchase
        // both bring revenue.
        Assert.Equal((1, 2), (_game.Events("front_fbase_ftd").Count, _game.Events("front_realtime_revenue_gross").Count));
        Assert.Single(_game.Events("ad_impression"));
    }

    [Theory]
    [InlineData("eur", true, 5.4)]
    [InlineData("shells", true, null)]
    [InlineData("eur", false, null)]
    public void The_backend_converts_the_currencies_that_it_knows(string currency, bool isOn, double? dollars)
    {
        (_game.Level, _game.Toggles["disable_convert_currency"]) = (8, !isOn);
        // Starts as null, so the cases without dollars pass whether the callback is never called
        // or is called with null.
        double? answer = null;

        _game.Start().Get<IConversionService>().ConvertCurrency(currency, 4.99, converted => answer = converted);
        _game.Run(1);

        Assert.Equal(dollars, answer);
    }

    [Fact]
    public void A_milestone_is_told_for_the_day_marks_that_have_not_passed()
    {
        _game.Level = 10;
        // After 25 hours the player is into the second day, and the mark for day one still counts
        // as open along with those for three and seven.
        _game.Start().Skip(TimeSpan.FromHours(25));

        _game.WinLevel();

        Assert.Equal(
            ["level_10", "level_10_d1", "level_10_d3", "level_10_d7"],
            _game.Get<StandInSocialAnalytics>().Reports.Select(report => report.Name).Where(name => name.StartsWith("level_10")));
    }

    [Fact]
    public void A_push_token_is_kept_and_passed_on()
    {
        _game.Level = 8;
        _game.Start().WaitForAds();

        _game.Get<StandInMobileAnalytics>().ReceivePushToken("abc");

        Assert.Equal("abc", _game.Get<StandInAttribution>().UninstallToken);
        Assert.NotEmpty(_game.Get<VLMAnalytics>().GetFirebaseInstanceId());
        _game.Restart();
        // Read after a restart, so the token has to come from storage and not from the service
        // that received it.
        Assert.Equal("abc", _game.Get<VLMAnalytics>().GetFCMToken());
    }

    /// <summary>
    /// Gives one line for each event of exactly this name, with the values of the keys joined by
    /// blanks in the order asked for: "type level" may give "rewarded 7".
    /// </summary>
    private List<string> Told(string name, string keys) =>
        [.. _game.Events(name).Where(reported => reported.Name == name).Select(reported => string.Join(' ', keys.Split(' ').Select(key => reported[key])))];

    private void LoseAllLives()
    {
        while (LifeSystemData.CurrentLifeCount > 0)
            LifeSystemData.LooseLife();
        // The lives are taken directly from the data, so the popup is asked for by its own
        // command, and the second after it lets the popup appear.
        new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: false, "level_start").Execute();
        _game.Run(1);
    }
}
