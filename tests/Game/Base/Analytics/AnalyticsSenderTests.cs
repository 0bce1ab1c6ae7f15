/*
 * Follows analytics events from their making, through the common sender, to the sinks and the
 * backend's store. A test sets toggles and defaults on an unstarted TestGame, calls Start and
 * sends events through a service. It then lets running work finish with Settle, or pushes out
 * waiting batches with SendReports, before it reads what arrived.
 */
using Oravine.Backend.Reports;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Sinks;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Tests.Base.Analytics;

public sealed class AnalyticsSenderTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 12 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_event_arrives_once_with_the_common_parameters_first_and_without_nulls()
    {
        _game.Start();
        var service = new AnalyticsServiceBase(_game.Get<IAnalyticsWrapperSender>(), new BrokenDecorator());
        _game.ExpectError("Failed to decorate event, event: test");
        var sent = service.CreateEvent("test")
            .AddParam("day", DayOfWeek.Monday).AddParam("common", 2).AddParam("nothing", null).AddParam("inner", new Params().AddParam("a", 1))
            .AddParam("client_time", 5).AddParam("client_index", "mine");
        sent.Send();
        sent.Send();
        _game.SendReports();

        var arrived = Assert.Single(_game.Events("test"));
        // The decorator put common in first with 1; the caller's 2 replaces the value but keeps
        // the place. The enum arrives as its name and the null as an empty string. The caller's
        // client_time of 5 stands, while its client_index gives way to a generated one, checked
        // below.
        Assert.StartsWith("""{"common":2,"day":"Monday","nothing":"","inner":{"a":1},"client_time":5,"client_index":""", Json.Write(arrived.Parameters));
        Assert.Matches(@"^\d{15}_\d{8}$", (string?)arrived["client_index"]);
        Assert.Equal("OV", arrived["app_name"]);
        Assert.NotEmpty((string)arrived["profile"]!);
    }

    [Fact]
    public void A_sink_that_fails_costs_the_next_one_nothing()
    {
        _game.Start();
        _game.Services.Instance<IAnalyticsWrapper>(new Sink(_ => throw new InvalidOperationException("Broken sink")));
        var names = new List<string>();
        _game.Services.Instance<IAnalyticsWrapper>(new Sink(evt => names.Add(evt.Name)));
        // The sender takes up newly registered sinks on a refresh, so this has to come before the
        // events.
        AnalyticsWrapperSender.Instance.RefreshWrappers();
        _game.ExpectError("Broken sink");

        new TestEvents(_game).Send("test_all", AnalyticsSdkIdFlags.All);
        new TestEvents(_game).Send("test_default");

        // Default flags do not reach a sink marked EngineVendorAnalytics, and All does not reach
        // the ad mediation.
        Assert.Equal(["test_all"], names);
        Assert.DoesNotContain(_game.Get<StandInAdMediation>().Reports, report => report.Name == "test_all");
    }

    /// <summary>
    /// With Level at 12 a maximum of 11 still lets the event go at once and 10 does not: the limit
    /// is inclusive and is met by one less than Level.
    /// </summary>
    [Theory]
    [InlineData(true, 11, true)]
    [InlineData(true, 10, false)]
    [InlineData(false, 11, false)]
    public void A_new_players_events_go_at_once(bool isOn, int maxLevel, bool isExpected)
    {
        _game.Toggles["ftue_send_analytics_as_immediate"] = isOn;
        _game.Defaults["ftue_send_analytics_as_immediate_max_level"] = $"{maxLevel}";
        _game.Start();

        // The start may have asked for a batch that is still to go.
        new TestEvents(_game).Send("earlier");
        _game.Settle();
        // No SendReports follows, so the event can be in the store only if it was flushed on its
        // own.
        new TestEvents(_game).Send("test");
        _game.Settle();

        Assert.Equal(isExpected, _game.Events("test").Count == 1);
    }

    [Fact]
    public void The_socket_carries_the_whitelisted_events_but_never_its_own_log()
    {
        _game.Toggles["enable_web_socket"] = true;
        _game.Defaults["websocket_analytics_whitelist"] = "test_a, test_b,websocket_verbose_log";
        _game.Start();

        foreach (var name in new[] { "test_a", "test_b", "test_c", "websocket_verbose_log" })
            new TestEvents(_game).CreateEvent(name).AddParam("nothing", null).Send();
        _game.Settle();

        // A single report, for test_a: test_b stands after a blank in the list and is not matched,
        // and test_c is not listed.
        var payload = Json.Tree(Assert.Single(_game.Backend.Server.Office.Reports(ReportKind.SocketAnalytics)));
        Assert.Equal("clientAnalyticsEvent", payload["type"]);
        Assert.Equal("test_a", payload["data"]!["event"]);
        Assert.Equal(_game.Get<IUserInfo>().UserId, (string?)payload["data"]!["user_id"]);
        Assert.Equal("", payload["data"]!["msg"]!["nothing"]);
    }

    [Fact]
    public void Around_a_soft_restart_each_event_and_metric_is_sent_once()
    {
        _game.Start();
        var events = new TestEvents(_game);
        // When the restart begins, one event is on its way and one is still queued, the two states
        // in which it could be lost or doubled.
        events.CreateEvent("test_on_its_way").Send(flushImmediately: true);
        events.Send("test_waiting");

        _game.Finish(new RestartGameCommand("test").Restart());
        new TestEvents(_game).Send("test_later");
        _game.SendReports();
        // A second round would show an event that stayed queued after it had been sent.
        _game.SendReports();

        Assert.Equal(["test_later", "test_on_its_way", "test_waiting"], _game.Events("test").Select(arrived => arrived.Name).Order());
        Assert.EndsWith("type<>test<>", Assert.Single(_game.Metrics("soft_reload")));
    }

    /// <summary>
    /// Adds a parameter before it throws, which shows that a failed decorator leaves its earlier
    /// parameters in the event.
    /// </summary>
    private sealed class BrokenDecorator : IAnalyticsEventDecorator
    {
        public void DecorateEvent(IAnalyticsEvent analyticsEvent)
        {
            analyticsEvent.AddParam("common", 1);
            throw new InvalidOperationException();
        }
    }

    private sealed class Sink(Action<IAnalyticsEvent> send) : IAnalyticsWrapper
    {
        public AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.EngineVendorAnalytics;

        public void SendEvent(IAnalyticsEvent evt) => send(evt);
    }
}
