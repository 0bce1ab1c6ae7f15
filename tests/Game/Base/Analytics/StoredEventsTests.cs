using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Offline;
using Oravine.Game.Base.Analytics.Sinks;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Analytics;

public sealed class StoredEventsTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 12 };

    private IOfflineAnalyticsStorageService Store => _game.Get<IOfflineAnalyticsStorageService>();

    private TestEvents Events => new(_game);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void They_are_replayed_at_their_pace_with_their_own_time_and_a_new_one_is_not_lost()
    {
        StartOffline();
        var sink = Listen();
        var storedAt = _game.Clock.UtcNow.ToUnixTimeMilliseconds();
        Events.SendNumbered(0, 7);
        var others = Store.GetStoredEventCount() - 7;
        _game.Get<OfflineAnalyticsBatchSender>().BatchSize = 5 + others;
        Assert.Empty(sink.Numbers);

        GoOnline();
        _game.Run(1.9);
        Assert.Empty(sink.Numbers);
        _game.Run(1.1);
        Assert.Equal(5, sink.Numbers.Count());
        Events.SendNumbered(7, 1);
        _game.Run(1.2);
        Assert.Equal(7, sink.Numbers.Count());
        FinishReplay();

        Assert.Equal(Enumerable.Range(0, 8), sink.Numbers);
        Assert.Equal(Enumerable.Range(0, 8), Arrived());
        Assert.All(_game.Events("test")[..7], arrived => Assert.Equal(storedAt, (long)arrived["client_time"]!));
        Assert.Equal(0, (int)Assert.Single(_game.Events("offline_cache_cleared"))["cached_events_count"]!);
    }

    [Fact]
    public void They_arrive_once_although_the_game_is_closed_before_and_during_the_replay()
    {
        _game.Defaults["offline_analytics_bucket_size"] = "8";
        StartOffline();
        Events.SendNumbered(0, 20);

        _game.Restart();
        _game.Run(2.5);
        Assert.True(_game.Get<OfflineAnalyticsBatchSender>().IsSending);
        _game.Restart();
        FinishReplay();

        Assert.Equal(Enumerable.Range(0, 20), Arrived().Order());
        Assert.NotEmpty(_game.Events("offline_update"));
    }

    [Fact]
    public void What_was_replayed_before_a_kill_is_not_sent_again()
    {
        _game.Defaults["offline_storage_save_interval_seconds"] = "1";
        StartOffline();
        var sink = Listen();
        Events.SendNumbered(0, 20);
        GoOnline();
        _game.RunUntil(() => sink.Numbers.Count() > 10, limit: 60);
        _game.Run(1.5);
        Assert.True(_game.Get<OfflineAnalyticsBatchSender>().IsSending);

        _game.Kill();
        _game.Start();
        FinishReplay();
        Assert.Equal(Enumerable.Range(0, 20), Arrived().Order());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_happens_while_the_backend_is_away_arrives_once_when_it_is_back(bool closesMeanwhile)
    {
        _game.Toggles["ws_connection_lost_on"] = true;
        _game.Start();
        _game.EnterLevel();
        _game.Backend.Stop();
        _game.RunUntil(() => _game.Get<IOfflineService>().IsOffline, limit: 60);
        _game.WinLevel();
        var storedAt = _game.Clock.UtcNow.ToUnixTimeMilliseconds();
        Events.SendNumbered(0, 3);

        if (closesMeanwhile)
            _game.Close();
        _game.Backend.Start();
        if (closesMeanwhile)
            _game.Start();
        FinishReplay();

        Assert.Equal([0, 1, 2], Arrived());
        Assert.All(_game.Events("test"), arrived => Assert.Equal(storedAt, (long)arrived["client_time"]!));
        Assert.Distinct(_game.Events().Select(arrived => (string?)arrived["client_index"]));
    }

    [Fact]
    public void Going_offline_again_pauses_the_replay_where_it_is()
    {
        StartOffline();
        var sink = Listen();
        Events.SendNumbered(0, 12);
        GoOnline();
        _game.Run(2.5);

        _game.Get<OfflineService>().ForceEnterOfflineMode();
        var sent = sink.Numbers.Count();
        _game.Run(3);
        Assert.Equal(sent, sink.Numbers.Count());
        GoOnline();
        FinishReplay();

        Assert.Equal(Enumerable.Range(0, 12), Arrived());
    }

    [Fact]
    public void A_full_store_drops_its_oldest_bucket_says_so_and_still_counts_right()
    {
        _game.Defaults["offline_analytics_bucket_size"] = "4";
        _game.Defaults["offline_analytics_max_buckets"] = "3";
        _game.Defaults["offline_analytics_event_blacklist"] = "other, test_refused ,";
        StartOffline();
        _game.WaitForAds().Run(1);
        _game.Finish(Store.ClearStoredEventsAsync());
        Events.Send("test_refused");
        Events.SendNumbered(0, 10);
        _game.Settle();
        Assert.Equal((6, 2), (Store.GetStoredEventCount(), Store.GetActiveBucketsCount()));

        GoOnline();
        FinishReplay();

        Assert.Equal(Enumerable.Range(4, 6), Arrived());
        Assert.Equal(0, (int)_game.Events("offline_mode_analytics_optimized")[0]["pruned_bucket_index"]!);
        Assert.Equal((0, 1), (Store.GetStoredEventCount(), Store.GetActiveBucketsCount()));
    }

    [Fact]
    public void A_damaged_bucket_costs_only_its_own_events()
    {
        _game.Defaults["offline_analytics_bucket_size"] = "4";
        StartOffline();
        _game.Finish(Store.ClearStoredEventsAsync());
        Events.SendNumbered(0, 10);
        var bucket = Path.Combine(Folders.Current.Persistent, "OfflineData", "AnalyticsEvents_1.json");
        _game.Close();
        File.WriteAllText(bucket, "{\"Events\":[{");
        _game.ExpectError("offline data for 'AnalyticsEvents_1'");

        _game.Start();
        FinishReplay();

        Assert.Equal([0, 1, 2, 3, 8, 9], Arrived());
        Assert.False(Store.HasStoredEvents);
    }

    [Fact]
    public void A_purchase_and_a_value_come_back_as_what_they_were()
    {
        StartOffline();
        Events.SendPurchase("t1");
        GameAnalyticsService.Instance.SendAdImpression(0.5f, "USD");

        _game.Restart();
        FinishReplay();

        var social = _game.Get<StandInSocialAnalytics>().Reports;
        Assert.Contains(social, report => report is { Name: StandInService.Purchase, Value: 1.5, Currency: "EUR" });
        Assert.Contains(social, report => report is { Name: "AdImpression", Value: 0.5 });
        Assert.Contains(_game.Get<StandInAttribution>().Reports, report => report.Name == StandInService.Purchase);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Offline_play_is_reported_when_the_configuration_asks_for_it(bool isAsked)
    {
        _game.Toggles["enable_offline_mode_new_analytics"] = isAsked;
        StartOffline();
        SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.InsufficientCoins);
        GoOnline();
        FinishReplay();

        Assert.Equal(isAsked ? ["offline_mode_entered", "offline_mode_exited"] : [], _game.Events("offline_mode_e").Select(arrived => arrived.Name).Order());
        Assert.Equal(isAsked ? ["InsufficientCoins"] : [], _game.Events("offline_floating_message_impression").Select(arrived => (string?)arrived["source"]));
    }

    private void StartOffline()
    {
        _game.Start();

        // A living socket is what allows offline play.
        SignalBus.Get<WebSocketConnectedSignal>().Invoke();
        _game.Get<OfflineService>().ForceEnterOfflineMode();
    }

    private void GoOnline()
    {
        SignalBus.Get<WebSocketConnectedSignal>().Invoke();
        _game.Get<OfflineService>().OnLoginSuccess();
    }

    private void FinishReplay()
    {
        _game.RunUntil(() => !Store.HasStoredEvents && !_game.Get<OfflineAnalyticsBatchSender>().IsSending, limit: 60);
        _game.SendReports();
    }

    private IEnumerable<int> Arrived() => _game.Events("test").Select(arrived => (int)arrived["n"]!);

    private KeepingSink Listen()
    {
        var sink = new KeepingSink();
        _game.Services.Instance<IAnalyticsWrapper>(sink);
        AnalyticsWrapperSender.Instance.RefreshWrappers();
        return sink;
    }

    /// <summary>Keeps the events themselves, as a sink does that is not ready yet.</summary>
    private sealed class KeepingSink : IAnalyticsWrapper
    {
        private readonly List<IAnalyticsEvent> _events = [];

        public IEnumerable<int> Numbers => _events.Where(kept => kept.Name == "test").Select(kept => (int)kept.AsDictionary()["n"]!);

        public AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.VelmAnalytics;

        public void SendEvent(IAnalyticsEvent evt) => _events.Add(evt);
    }
}
