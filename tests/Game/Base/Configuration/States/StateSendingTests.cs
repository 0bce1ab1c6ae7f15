/*
 * Checks how changed state is gathered into pushes, what holds a push back, and how messages
 * coming from the backend are handled. Tests of the game's own loop start from Quiet, change a
 * static model, and look at the pushes or records that follow. Others build a replication strategy
 * or a response observable by hand and feed it the fakes at the end of the class, which record
 * what they receive. A strategy built this way needs Initialize and then the authentication
 * signal, because the game's own login has already passed.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Sending;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Tests.Base.Configuration.States;

public sealed class StateSendingTests
{
    private static int Version(string domain) => StatesVersionData.Instance.model.GetVersion(domain);

    [Fact]
    public void Many_saves_make_one_push_of_what_changed_and_leave_the_other_versions_alone()
    {
        using var game = Quiet(StateConst.Phase2OnMode);
        var (coins, level) = (Version("storeCoin"), Version("level"));
        var push = Assert.Single(game.PushesDuring(() =>
        {
            // Each assignment raises the domain's version, but one push carries only the last
            // state. From version 7, for example, the two saves lead to 9, and a single message
            // goes out with version 9 and 2 coins.
            PlayerData.Coin = 1;
            PlayerData.Coin = 2;
            game.Run(1);
        }));

        Assert.Equal(("storeCoin", coins + 2, 2), (push.Names(), (int)push["storeCoin"]!["version"]!, (int)push["storeCoin"]!["coins"]!));
        Assert.Equal(level, Version("level"));
    }

    [Fact]
    public void The_save_of_a_features_own_document_is_sent_too()
    {
        using var game = Quiet(StateConst.Phase2OnMode);
        game.Get<IMiniGamesBalanceData>().SetState("hunt", new() { Currency = 9 });
        game.Run(1);
        Assert.Equal(9, (int?)game.Stored("miniGame").SelectToken("events.hunt.currency"));
    }

    [Fact]
    public void An_installation_that_has_never_fetched_sends_nothing()
    {
        using var game = Quiet(StateConst.Phase2OnMode);
        // This flag is what permits sending: once it is cleared, even a real change of coins stays
        // on the device.
        PlayerData.Instance.model.Phase2Synced = false;
        PlayerData.Coin = 1;
        Assert.Empty(game.PushesDuring(() => game.Run(1)));
    }

    [Fact]
    public void An_idle_game_sends_and_saves_nothing()
    {
        using var game = Quiet(StateConst.Phase2SimulateMode);
        var saved = new List<Type>();
        using var subscriptions = new Subscriptions().On(SignalBus.Get<LegacyDataModelSavedSignal>(), saved.Add);
        Assert.Empty(game.PushesDuring(() => game.Run(5)));
        Assert.DoesNotContain(typeof(StatesVersionDataModel), saved);
    }

    [Fact]
    public void A_domain_that_cannot_be_made_does_not_hold_up_the_others()
    {
        using var game = Quiet(StateConst.Phase2OnMode);
        game.ExpectError("[StoreCoinState exception while serializing state");
        // The null makes the storeCoin state throw while it is being written; the level domain of
        // the same cycle must still arrive.
        PlayerData.Instance.model.teamHelpRewardIds = null!;
        PlayerData.Progress = 20;
        game.Run(1);
        Assert.Equal(20, (int)game.Stored("level")["level"]!);
    }

    [Fact]
    public void What_a_failed_cycle_took_goes_out_with_the_next()
    {
        // In OffMode the game sends no domains itself, so the strategy made below is the only
        // sender. The synced flag is set by hand because nothing is sent without it.
        using var game = Quiet(StateConst.OffMode);
        PlayerData.Instance.model.Phase2Synced = true;
        var repository = new FailingOnce();
        var strategy = game.Services.Create<StateIntervalReplicationStrategy>(StateConst.Phase2OnMode, repository);
        strategy.Initialize();
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();
        game.ExpectError("Exception while sending interval states.");

        PlayerData.Coin = 77;
        // The first send throws and leaves Sent null, so the ticking goes on until a second cycle
        // delivers. Coins are changed only once, so finding 77 there shows that the failed cycle's
        // domain was taken up again.
        game.RunUntil(() =>
        {
            strategy.Tick();
            return repository.Sent != null;
        });
        strategy.Deinitialize();
        Assert.Equal(77, (int?)repository.Sent!.States.SelectToken("storeCoin.coins"));
    }

    [Theory]
    [InlineData(StateConst.Phase1SimulateMode)]
    [InlineData(StateConst.Phase1OnMode)]
    public void A_queued_action_waits_until_the_state_has_really_gone_out(string mode)
    {
        using var game = Quiet(mode);
        var hasRun = false;
        game.Get<IStateReplicationLoop>().QueuePostStateReplication(() => hasRun = true);
        game.ExpectError("[StoreCoinState exception while serializing state");
        PlayerData.Instance.model.teamHelpRewardIds = null!;
        // Nothing could be written and so nothing was sent, which must keep the action queued.
        // Once the list is restored, the same request sends one push and the action runs.
        Assert.Empty(game.PushesDuring(Replicate));
        Assert.False(hasRun);

        PlayerData.Instance.model.teamHelpRewardIds = [];
        Assert.Single(game.PushesDuring(Replicate));
        Assert.True(hasRun);

        void Replicate()
        {
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
            game.Run(1);
        }
    }

    [Fact]
    public void A_cycle_without_changes_runs_the_queued_actions_and_one_that_fails_costs_only_itself()
    {
        using var game = Quiet(StateConst.Phase2OnMode);
        var (loop, ran) = (game.Get<IStateReplicationLoop>(), "");
        loop.QueuePostStateReplication(() => ran += "a");
        loop.QueuePostStateReplication(() => throw new InvalidOperationException());
        loop.QueuePostStateReplication(() => ran += "c");
        game.ExpectError("Failed to send queued state replication actions");

        // The wait ends as soon as the first action has run. The last one must not have run by
        // then, but it follows in a later cycle, so the throwing action between them neither
        // blocks the queue for good nor is lost silently.
        game.RunUntil(() => ran.Length > 0);
        Assert.Equal("a", ran);
        game.Run(1);
        Assert.Equal("ac", ran);
    }

    [Fact]
    public void The_next_session_reports_how_often_each_domain_was_sent()
    {
        using var game = Quiet(StateConst.OffMode);
        // Stands for the counts a former session left behind. They are reported once with mode and
        // domain, and the key is removed so that a further start does not repeat them.
        Preferences.Current.Set("state_replication_counter", """{"level":12,"userInfo":3}""");
        var metrics = new Metrics();
        var strategy = game.Services.Create<StateIntervalReplicationStrategy>(StateConst.Phase2OnMode, metrics);
        strategy.Initialize();
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();
        strategy.Deinitialize();

        Assert.Equal(["client_states_replicated_in_session 12 phase2On level", "client_states_replicated_in_session 3 phase2On userInfo"], metrics);
        Assert.False(Preferences.Current.Has("state_replication_counter"));
    }

    [Fact]
    public void Of_the_backends_own_states_only_newer_ones_are_applied_and_a_failed_one_is_tried_again()
    {
        var (logger, metrics) = (new RecordingLogger(), new Metrics());
        var service = new Points(logger, metrics);
        var observable = new StatesResponseObservable(logger, new(() => [service]), metrics);
        // Stamp 5 with value 1 is applied; the second 5 is not newer and 4 is older, so both are
        // dropped. Value -1 at stamp 6 throws, and the stamp is not remembered, which lets the
        // next 6 apply its 4. The unknown domain has no service and is passed over, and the array
        // sent afterwards must not throw either.
        foreach (var (stamp, value) in ((int, int)[])[(5, 1), (5, 2), (4, 3), (6, -1), (6, 4)])
            observable.NotifyResponse(Json.Tree($$$"""{"unknown":{},"points":{"timestamp":{{{stamp}}},"value":{{{value}}}}}"""));
        observable.NotifyResponse(new JArray());

        Assert.Equal([1, 4], service.Applied);
        Assert.Contains("client_deserialize_state_process 0 points failed", metrics);
    }

    [Fact]
    public void An_error_of_the_backend_resets_the_session()
    {
        using var game = Quiet(StateConst.Phase2SimulateMode);
        var reasons = new List<string>();
        using var subscriptions = new Subscriptions().On(SignalBus.Get<WebSocketResetSessionSignal>(), reasons.Add);
        game.AllowErrors("boom");
        game.Backend.Server.Office.Push(game.Backend.Server.Office.Players[0], "backend-errors", """{"message":"boom"}""");
        game.Settle();
        Assert.Equal(["backendError"], reasons);
    }

    /// <summary>
    /// The extra running time lets the pushes of the start go out first, so that a test counts only
    /// those it causes.
    /// </summary>
    private static TestGame Quiet(string mode)
    {
        var game = StateGame.In(mode);
        game.Run(2);
        return game;
    }

    private sealed class Metrics : List<string>, IMetricsReporter
    {
        public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) =>
            Add($"{metricName} {value} {string.Join(' ', dimensions.Select(dimension => dimension.Value))}");
    }

    private sealed class PointsState : ServerStateData
    {
        public int Value { get; set; }
    }

    private sealed class Points(ILogger logger, IMetricsReporter metrics) : ServerStateServiceBase<PointsState>(logger, metrics)
    {
        public List<int> Applied { get; } = [];

        public override string Domain => "points";

        /// <summary>
        /// A negative value fails before Add is reached, so a failed record leaves no trace in
        /// Applied.
        /// </summary>
        protected override void DeserializeState(PointsState record) => Applied.Add(record.Value >= 0 ? record.Value : throw new InvalidDataException());
    }

    private sealed class FailingOnce : IStatesRepository
    {
        private bool _hasFailed;

        public StatesPayload? Sent { get; private set; }

        /// <summary>
        /// The flag is set before the throw, or the second call would fail as well. The throw also
        /// skips the assignment, so Sent stays null until a payload has really been accepted.
        /// </summary>
        public void SendStates(StatesPayload payload)
        {
            var isFirst = !_hasFailed;
            _hasFailed = true;
            Sent = isFirst ? throw new IOException() : payload;
        }

        public Task<(bool, StatesPayload?)> RequestStates() => throw new NotSupportedException();

        public Task<(bool, StatesPayload?)> RequestStates(string[] states) => throw new NotSupportedException();

        public Task<(bool, StatesPayload?)> SendStatesAsync(StatesPayload payload) => throw new NotSupportedException();
    }
}
