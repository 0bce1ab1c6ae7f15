using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Network.StandIn;

namespace Oravine.Game.Tests.Economy.Ads;

public sealed class AdUnitSelectionTests : IDisposable
{
    private const string DefaultId = "00000000000000a2";

    private readonly TestGame _game = new() { Level = 11 };
    private readonly Subscriptions _subscriptions = new();
    private readonly List<AdRequestedSignalPayload> _requests = [];

    private VLMAds Ads => _game.Get<VLMAds>();

    private StandInFullScreenAds Sdk => _game.AdSdk.Rewarded;

    public void Dispose()
    {
        _subscriptions.Clear();
        _game.Dispose();
    }

    [Fact]
    public void The_ladder_goes_down_until_a_floor_fills()
    {
        Start(() => Sdk.Fills = (_, floor) => floor <= 1);
        _game.WaitForAds().SendReports();

        Assert.Equal([3f, 2f, 1f], _requests.Select(request => request.Enrichment!["bid_floor"]));
        var loaded = Assert.Single(_game.Events("ad_loaded_completed"), reported => (string?)reported["type"] == "rewarded");
        Assert.Equal((2, "[1.5,1.0,0.5]", 2.0), ((int)loaded["bid_floor_index"]!, (string?)loaded["bid_floor_multipliers"], (double)loaded["bid_prediction"]!));
        Assert.Equal(2, _game.Events("ad_loaded_failed").Count);
    }

    [Fact]
    public void The_prediction_is_asked_for_with_what_the_player_has_watched_and_follows_what_it_earned()
    {
        Start(() => Sdk.Revenue = _ => 0.008);
        for (var i = 0; i < 2; i++)
            Watch(() => Ads.ShowRewardedVideo("any"));
        _game.Run(31);
        Watch(() => Ads.ShowInterstitialWithResult("any"));
        _game.Restart();
        _game.WaitForAds();

        var asked = Json.Tree(_game.Network.Sent.Last(frame => frame.Contains("\"ecpm\"") && frame.Contains("rewarded")));
        var data = (JObject)asked.SelectToken("$..ad_number_life_time")!.Parent!.Parent!;
        Assert.Equal("4 3 1 1", string.Join(' ', new[] { "ad_number_life_time", "ad_number_life_time_ad_type", "session_ad_number", "wifi" }.Select(key => data[key])));
        Assert.Equal(8f, Ads.RewardedAd!.GetEnrichmentParams()["bid_prediction"]);
    }

    [Theory]
    [InlineData("switched off")]
    [InlineData("silent backend")]
    [InlineData("no floor fills")]
    [InlineData("every floor takes too long")]
    public void The_default_unit_is_the_last_resort(string how)
    {
        _game.Toggles["multiple_ad_units_enabled"] = how != "switched off";
        _game.Network.Loses = frame => how == "silent backend" && frame.Contains("ecpm-prediction");
        Start(() =>
        {
            Sdk.Fills = (id, _) => id == DefaultId || how != "no floor fills";
            Sdk.LoadSeconds = id => id != DefaultId && how == "every floor takes too long" ? 6 : 0;
        });
        _game.Run(20);
        _game.SendReports();

        Assert.Equal((DefaultId, true), (Ads.RewardedAd!.AdUnit, Ads.IsRewardedAdLoaded()));
        Assert.Equal(how == "silent backend", _game.Events("ecpm_preload_calculator_failed").Count > 0);
    }

    [Fact]
    public void The_waterfall_tries_the_units_by_priority_and_stops_at_the_first_that_fills()
    {
        _game.Toggles["ml_multiple_ad_unit_logic"] = false;
        _game.Backend.Configure("""
            { "rewardedAdUnits": { "data": [
              { "value": "c", "timeOut": 5, "priority": 3 }, { "value": "a", "timeOut": 5, "priority": 1 }, { "value": "b", "timeOut": 5, "priority": 2 } ] } }
            """);
        var tried = "";
        Start(() => Sdk.Fills = (id, _) => (tried += id) != "a");
        _game.WaitForAds();

        Assert.Equal(("ab", "b"), (tried, Ads.RewardedAd!.AdUnit));
    }

    [Theory]
    [InlineData(0.02, 1, -2)]
    [InlineData(0.01, 1, 0)]
    [InlineData(0.02, 9, 0)]
    public void A_default_unit_beside_the_ladder_stays_only_if_it_earns_more_and_comes_in_time(double revenue, double seconds, int index)
    {
        _game.Toggles["parallel_default_ad_load_enabled"] = true;
        Start(() => (Sdk.Revenue, Sdk.LoadSeconds) = (id => id == DefaultId ? revenue : 0.01, id => id == DefaultId ? seconds : 0));
        _game.Run(14);

        Assert.Equal(index, Ads.RewardedAd!.GetEnrichmentParams()["bid_floor_index"]);
        Assert.True(Ads.IsRewardedAdLoaded());
    }

    [Fact]
    public void A_floor_that_fills_while_the_default_unit_is_watched_does_not_cost_the_reward()
    {
        _game.Toggles["parallel_default_ad_load_enabled"] = true;
        _game.Defaults["parallel_default_grace_timeout_seconds"] = "1";
        Start(() => Sdk.LoadSeconds = id => id == DefaultId ? 0 : 2);
        _game.WaitForAds();
        Assert.Equal(DefaultId, Ads.RewardedAd!.AdUnit);

        Watch(() => Ads.ShowRewardedVideo("any"));

        Assert.Equal("app_loaded", _requests[^1].Source);
        _game.WaitForAds();
    }

    [Theory]
    [InlineData("expiry", "ad_expired")]
    [InlineData("long absence", "manual_expired_reload")]
    [InlineData("short absence", null)]
    [InlineData("level", null)]
    public void A_ready_advert_is_replaced_only_when_it_has_grown_old(string what, string? source)
    {
        _game.Defaults["ads_reload_background_timeout_hours"] = "1";
        Start(() => { });
        _game.WaitForAds();
        _requests.Clear();

        if (what == "expiry")
            Sdk.Expire();
        else if (what == "level")
            _game.WinLevel();
        else
            StayAway(TimeSpan.FromMinutes(what == "long absence" ? 61 : 59));
        _game.Run(5);

        Assert.Equal(source, _requests.SingleOrDefault()?.Source);
        Assert.True(Ads.IsRewardedAdLoaded());
    }

    [Fact]
    public void A_mediation_that_answers_late_is_still_taken_into_use()
    {
        var start = new TaskCompletionSource();
        Start(() => _game.Get<StandInAdMediation>().OnStart = () => start.Task);
        CoreLogger.LogType |= ELogType.Warning;
        _game.Run(7);
        Assert.Contains(_game.Logged, line => line.Text.Contains("MaxSdk initialization timed out after 2500ms"));
        Assert.Equal((false, null), _game.Finish(Ads.ShowRewardedVideo("any")));

        start.SetResult();
        _game.WaitForAds();
    }

    private void Start(Action steer)
    {
        _game.StartSteered(() =>
        {
            steer();
            _subscriptions.On(SignalBus.Get<AdRequestedSignal>(), request => _requests.AddRange(request.Type == "rewarded" ? [request] : []));
        });
    }

    private void StayAway(TimeSpan time)
    {
        _game.Minimise();
        _game.Skip(time);
        _game.Restore();
    }

    private void Watch(Func<Task<(bool IsSuccessful, AdError? Error)>> show)
    {
        _game.WaitForAds();
        Assert.True(_game.Finish(show()).IsSuccessful);
        _game.Run(1);
    }
}
