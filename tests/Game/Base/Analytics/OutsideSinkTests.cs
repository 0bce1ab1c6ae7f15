using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests.Base.Analytics;

public sealed class OutsideSinkTests : IDisposable
{
    private static readonly string[] LastPriority = ["paying_user", "block_id", "is_in_leaderboard", "is_in_limitless_life", "win_streak", "last_qiro_block_id"];

    private readonly TestGame _game = new() { Level = 12 };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(18, 6)]
    [InlineData(20, 5)]
    [InlineData(27, 0)]
    public void Mobile_analytics_get_parameters_of_last_priority_only_while_there_is_room(int normal, int expected)
    {
        _game.Start();
        var keys = Enumerable.Range(0, normal).Select(n => $"key{n}").ToArray();
        var sent = new TestEvents(_game).CreateEvent("test", AnalyticsSdkIdFlags.Firebase).AddParam("user_id", "never sent");
        foreach (var key in keys.Concat(LastPriority))
            sent.AddParam(key, 1);
        sent.Send();

        Assert.Equal([.. keys, .. LastPriority[..expected]], _game.Get<StandInMobileAnalytics>().Reports.Last().Parameters.Keys);
    }

    [Fact]
    public void Each_service_gets_values_in_its_own_form_and_a_blacklisted_event_stays_away()
    {
        _game.Defaults["firebase_analytics_blacklist"] = "other,test_refused";
        _game.Start().RunUntil(() => _game.Get<StandInAdMediation>().IsInitialized);
        var events = new TestEvents(_game);

        events.CreateEvent("test", AnalyticsSdkIdFlags.Firebase | AnalyticsSdkIdFlags.AppsFlyer | AnalyticsSdkIdFlags.AppLovin)
            .AddParam("int", 1).AddParam("float", 0.5f).AddParam("bool", true).AddParam("null", null).Send();
        events.Send("test_refused", AnalyticsSdkIdFlags.Firebase);

        Assert.Equal([1L, 0.5, "True", ""], _game.Get<StandInMobileAnalytics>().Reports.Last().Parameters.Values);
        Assert.Equal(["1", "0.5", "True", null], _game.Get<StandInAttribution>().Reports.Last().Parameters.Values);
        Assert.Equal(["1", "0.5", "True", ""], _game.Get<StandInAdMediation>().Reports.Last().Parameters.Values);
    }

    [Fact]
    public void A_purchase_and_an_impression_bring_their_revenue()
    {
        _game.Toggles["appsflyer_simplified_purchase_event"] = true;
        _game.Start();

        new TestEvents(_game).SendPurchase("t1");
        GameAnalyticsService.Instance.SendAdImpression(0.5f, "USD");

        Assert.Equal(["af_purchase 1.5 EUR", "ad_impression 0.5 USD"], _game.Get<StandInAttribution>().Reports.TakeLast(2).Select(Describe));
        Assert.Equal(["(purchase) coins t1", "AdImpression 0.5 USD"], _game.Get<StandInSocialAnalytics>().Reports.TakeLast(2).Select(Describe));
        Assert.Equal([1.5, 0.5], _game.Get<StandInSocialAnalytics>().Reports.TakeLast(2).Select(report => report.Value));

        static string Describe(OutsideReport report) => $"{report.Name} {string.Join(' ', report.Parameters.Values)}";
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_purchase_that_is_held_back_is_reported_only_when_it_is_valid(bool isStrict)
    {
        _game.Toggles["delayAppsflyerPurchase"] = _game.Toggles["use_iap_verification"] = true;
        _game.Toggles["delayAppsflyerPurchaseStrict"] = isStrict;
        _game.Start();
        var (events, attribution, validated) = (new TestEvents(_game), _game.Get<StandInAttribution>(), SignalBus.Get<PurchaseValidationCompletedSignal>());

        validated.Invoke("valid before", true);
        validated.Invoke("invalid before", false);
        foreach (var id in new[] { "valid after", "invalid after", "unchecked", "valid before", "invalid before", "" })
            events.SendPurchase(id);
        validated.Invoke("valid after", true);
        validated.Invoke("invalid after", false);
        _game.Close();

        string[] expected = ["valid before", "", "valid after", .. isStrict ? Array.Empty<string>() : ["unchecked"]];
        Assert.Equal(expected, attribution.Reports.Where(report => report.Name == StandInService.Purchase).Select(report => report.Parameters["purchase_data"]));
    }
}
