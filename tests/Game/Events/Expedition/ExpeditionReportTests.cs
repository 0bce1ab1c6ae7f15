using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData.Currencies.Refill;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>What the expedition tells analytics.</summary>
public sealed class ExpeditionReportTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly TestExpedition _expedition;

    public ExpeditionReportTests()
    {
        _expedition = new TestExpedition(_game);
        _expedition.World.Answers["get_ExpeditionCurrencyName"] = _ => TestChapters.Coin;
        _expedition.World.Answers["get_DefaultExpeditionProperties"] = _ => new Dictionary<string, object?> { ["event_id"] = "e1", ["amount"] = 0 };
        _expedition.Start();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Signals_become_events_while_the_event_runs()
    {
        _game.ExpectError("liveop_progress_bar event does not contain sub_type in ExtraPayload");
        Recorder sent = new();
        var reports = new ExpeditionAnalyticsService(
            sent, _game.Get<IAnalyticsEventDecorator>(), _game.Get<IExpeditionAnalyticsDataProvider>(), _game.Get<ILogger>());
        reports.InitializeAsync();
        reports.InitializeAsync();

        SignalBus.Get<ExpeditionStageCompletedSignal>().Invoke();
        SignalBus.Get<ExpeditionHudOpenedSignal>().Invoke("");
        SignalBus.Get<CurrencyRefilledSignal>().Invoke("lives", 3);
        SignalBus.Get<CurrencyRefilledSignal>().Invoke(TestChapters.Coin, 4);
        SignalBus.Get<TeleportSignal>().Invoke("c1_s1_r1_i1_d1");
        foreach (var extra in (Dictionary<string, object?>[])[[], new() { ["sub_type"] = "garden" }, new() { ["sub_type"] = "ach_expedition", ["event_id"] = "a1" }])
            SignalBus.Get<MilestoneProgressBarProgressAnalyticSignal>().Invoke(new(new(1, 5, null), extra, null));
        reports.DeinitializeAsync();
        SignalBus.Get<ExpeditionStageCompletedSignal>().Invoke();

        Assert.Equal(["expedition_stage_completed e1 0", "liveop_progress_bar_completed e1 0", "refill e1 4", "teleport e1 0", "liveop_progress_bar a1 0"], sent.Events);
    }

    [Fact]
    public void Pinches_that_follow_each_other_are_one_and_each_push_past_the_limit_counts_once()
    {
        var camera = new PushedCamera();
        var zooms = _game.Get<IZoomAnalyticsTracker>();
        Pinch(0.2f, 0.5f, 0.3f);
        _game.Run(0.5);
        Pinch(0.1f);
        _game.Run(1.5);
        Assert.Equal((1, 1), Sent());

        Pinch(0.4f);
        _game.Run(1.5);
        Assert.Equal((2, 2), Sent());

        void Pinch(params float[] escapes)
        {
            zooms.TrackZoomStarted(camera);
            foreach (var escape in escapes)
            {
                camera.CameraSizeEscapeNormalized = escape;
                zooms.TrackZoomUpdated(camera);
            }

            zooms.TrackZoomEnded(camera);
            camera.CameraSizeEscapeNormalized = 0;
        }

        (int, int) Sent() => (_expedition.World.Calls.Count(call => call == "TrackNavigationZoom"), _expedition.World.Calls.Count(call => call == "TrackNavigationZoomLimit"));
    }

    [Theory]
    [InlineData(1, 0, "right")]
    [InlineData(0, -1, "down")]
    [InlineData(-0.1f, 1, "left-up")]
    [InlineData(0, 0, "steady")]
    public void A_direction_has_a_name(float x, float y, string name) =>
        Assert.Equal(name, NavigationAnalyticsDataHelpers.GetDirectionDescription(new(x, y)));

    private sealed class PushedCamera : IOrthographicCameraController
    {
        public Rect CameraRect => new(0, 0, 10, 20);

        public Vector2 SoftBoundsEscape => default;

        public float SoftBoundsEscapeNormalizeed => 0;

        public float CameraSizeEscape => 0;

        public float CameraSizeEscapeNormalized { get; set; }
    }

    private sealed class Recorder : IAnalyticsWrapperSender
    {
        public List<string> Events { get; } = [];

        public void SendEvent(IAnalyticsEvent analyticsEvent) =>
            Events.Add($"{analyticsEvent.Name} {analyticsEvent.AsDictionary()["event_id"]} {analyticsEvent.AsDictionary()["amount"]}");
    }
}
