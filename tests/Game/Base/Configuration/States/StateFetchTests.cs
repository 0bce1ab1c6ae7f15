/*
 * Checks when a game fetches the player's state, which store it follows, and what the game and the
 * backend hold afterwards. A typical test starts a game in one migration mode through
 * StateGame.In, edits the backend's records, and compares the success flag and message of Pull
 * with an expected pair. Local progress is one below the level given, so the default level 12
 * means progress 11. PlayerData and StatesVersionData are static, so tests touch them only after
 * their game has started.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Fetching;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Configuration.States;

public sealed class StateFetchTests
{
    private const string CloudSave = """{"progress":30,"data":{"Data.DataBaseNS.PlayerModel":"{\"Progress\":30}"}}""";

    /// <summary>
    /// The player stands at 10. A store that is ahead is fetched even without a force flag, as 11
    /// against 0 shows for either side. Otherwise only the flag of the store with the higher
    /// progress counts, and a tie goes to the states: at 10 and 10 the old store's flag is ignored
    /// and the states' flag fetches, while at 10 and 9 it is the other way round.
    /// </summary>
    [Theory]
    [InlineData(10, false, 10, false, false)]
    [InlineData(10, true, 10, false, false)]
    [InlineData(10, true, 9, false, true)]
    [InlineData(10, false, 9, true, false)]
    [InlineData(10, false, 10, true, true)]
    [InlineData(11, false, 0, false, true)]
    [InlineData(0, false, 11, false, true)]
    public void A_player_at_10_fetches_what_is_ahead_or_forced_by_the_store_in_charge(int old, bool forceOld, int states, bool forceStates, bool expected) =>
        Assert.Equal(expected, StateFetchUtility.ShouldSyncProgressBackendState(
            new() { Progress = old, ForceFetch = forceOld, NewSystemProgress = states, NewSystemForceFetch = forceStates }, 10));

    [Fact]
    public void A_device_that_is_ahead_pushes_just_the_domain_whose_version_differs()
    {
        using var game = StateGame.In(StateConst.Phase2SimulateMode, level: 10);
        game.Run(1);
        // Unless bidFloor is levelled first, its version could differ too and the push would hold
        // more than the level domain.
        game.AgreeOnVersion("bidFloor");
        game.ChangeStored("level", """{"version":3,"level":5}""");
        // Local version 5 against the stored 3 is the mismatch to be found; the push has to carry
        // this 5 unchanged, with the local level 9.
        StatesVersionData.SetVersion("level", 5, save: true);
        var events = new SentEvents();
        var analytics = new StateReplicationAnalyticsService(events, new EmptyAnalyticsDecorator(), game.Get<IMetricsReporter>());
        ((IService)analytics).InitializeAsync();

        var push = Assert.Single(game.PushesDuring(() => Assert.True(game.Pull(new() { Progress = 5, NewSystemProgress = 5 }).IsSuccess)));
        ((IService)analytics).DeinitializeAsync();
        Assert.Equal(("level", 5, 9, 9), (push.Names(), (int)push["level"]!["version"]!, (int)push["level"]!["level"]!, PlayerData.Progress));
        Assert.Equal(["state_replication_fetch_mismatch", "state_replication_fetch_success"], events.Select(sent => sent.Name));
        Assert.Equal(("level", "local was higher"), (events[0].AsDictionary()["type"], events[0].AsDictionary()["content"]));
    }

    [Fact]
    public void Models_are_compared_when_the_versions_agree_and_moments_days_apart_differ()
    {
        using var game = StateGame.In(StateConst.Phase2SimulateMode);
        game.Run(1);
        game.AgreeOnVersion("bidFloor");
        var stored = (long)game.Stored("level").SelectToken("rewardMultiplier.endDateTime")!;
        // 86,400,000 milliseconds is one day. The merge leaves the record's version alone, so only
        // a comparison of the models can find the difference.
        game.ChangeStored("level", $$$"""{"rewardMultiplier":{"endDateTime":{{{stored + 86_400_000}}}}}""");
        var differing = new List<string>();
        using var subscriptions = new Subscriptions().On(SignalBus.Get<ReplicatedNamespaceDataMismatchSignal>(), found => differing.Add(found.DataModelName));

        Assert.True(game.Pull(new() { NewSystemProgress = 11 }).IsSuccess);
        Assert.Contains("RewardMultiplierDataModel", differing);
        Assert.DoesNotContain("SalesAllData", differing);
        // The value was read before the change, so equality here means that the fetch has put the
        // device's moment back into the backend's record.
        Assert.Equal(stored, (long)game.Stored("level").SelectToken("rewardMultiplier.endDateTime")!);
    }

    [Fact]
    public void An_unanswered_fetch_is_tried_three_times_and_a_broken_record_changes_nothing()
    {
        using var game = StateGame.In(StateConst.Phase2OnMode);
        game.Run(1);
        game.ChangeStored("storeCoin", """{"version":500,"coins":1}""");
        // Store replaces the whole record, unlike ChangeStored, so this one lacks the other
        // members of a level and cannot be read. The storeCoin record stays readable, which would
        // expose a fetch that applies good domains before it meets the broken one.
        game.Store("level", """{"version":500,"level":40}""");
        var (before, asked) = (Json.Write(PlayerData.Instance.model), 0);
        // The && stops at the first false, so asked grows just for getStates messages, and each of
        // those is both counted and lost.
        game.Network.Loses = message => message.Contains("getStates") && ++asked > 0;
        Assert.Equal((false, "state request failed"), game.Pull(new() { NewSystemProgress = 40 }));
        Assert.True(asked >= 3);

        game.Network.Loses = _ => false;
        game.ExpectError("UserLevelState exception while deserializing");
        Assert.False(game.Pull(new() { NewSystemProgress = 40 }).IsSuccess);
        Assert.Equal(before, Json.Write(PlayerData.Instance.model));
    }

    /// <summary>
    /// With progress 0 the states are in charge and the strategy asks for them. Progress 5 puts the
    /// old store ahead of the states' 0, so the strategy tries to send the local data to them
    /// instead, and the same refusal surfaces with another message.
    /// </summary>
    [Theory]
    [InlineData("getStates", 0, "states returned error status")]
    [InlineData("putStates", 5, "Legacy state sync failed, failed to send the data to the BE")]
    public void A_refused_domain_fails_the_fetch_and_is_named(string action, int cloudProgress, string message)
    {
        using var game = StateGame.In(StateConst.Phase2OnMode);
        var repository = new StatesRepository(new Refusing(), game.Services.ResolveAll<IStateService>(), game.Get<ILogger>());
        var strategy = game.Services.Create<Phase2OnFetchStrategy>(repository);

        game.ExpectError($"refused {action} of domain storeCoin: 500");
        game.AllowErrors("refused putStates of domain sales");
        game.AllowErrors("refused getStates");
        Assert.Equal((false, message), game.Finish(strategy.Fetch(new() { Progress = cloudProgress }, PlayerData.Progress)));
    }

    [Theory]
    [InlineData(StateConst.OffMode, "", null)]
    [InlineData(StateConst.Phase1SimulateMode, "", 30)]
    [InlineData(StateConst.Phase1OnMode, "", null)]
    [InlineData(StateConst.Phase2OnMode, "Synced legacy states successfully", 30)]
    public void A_cloud_save_that_is_ahead_is_brought_in_every_mode(string mode, string message, int? pushedLevel)
    {
        using var game = StateGame.In(mode);
        game.Internet.Answer("/state/progress", CloudSave);
        Assert.Equal((true, message), game.Pull(new() { Progress = 30 }));
        Assert.Equal((30, pushedLevel), (PlayerData.Progress, (int?)game.Stored("level")["level"]));
    }

    [Fact]
    public void Phase_one_pushes_what_the_backend_lacks_and_fetches_named_domains_alone()
    {
        using var game = StateGame.In(StateConst.Phase1OnMode);
        // The text is Pull's initial value: a login that neither forces nor is ahead succeeds
        // without raising the finished signal.
        Assert.Equal((true, "no signal"), game.Pull(new()));
        var forced = new LoginProgressInfo { NewSystemForceFetchPerNs = new() { ["storeCoin"] = false } };
        Assert.Equal((false, "force fetch state request failed. there's failed states 1"), game.Pull(forced));
        Assert.Equal((true, ""), game.Pull(new() { NewSystemForceFetch = true }));

        game.ChangeStored("storeCoin", """{"coins":77}""");
        game.ChangeStored("level", """{"level":3}""");
        Assert.Equal((true, "force fetch successful"), game.Pull(forced));
        // Only storeCoin was named, so its 77 arrives while progress stays at 11 although the
        // stored level says 3. The key alone selects a domain, since its value was false.
        Assert.Equal((77, 11), (PlayerData.Coin, PlayerData.Progress));
    }

    [Fact]
    public void Offline_a_fetch_that_succeeded_before_is_enough()
    {
        using var game = StateGame.In(StateConst.Phase2OnMode);
        game.GoOffline();
        Assert.Equal((true, "Loaded from cache"), game.Pull(new()));
        // The success above rests on what an earlier fetch left in this bucket; without it the
        // same offline pull fails.
        game.Finish(game.Get<IOfflineStorageService>().DeleteBucketAsync(OfflineStorageType.ReplicatedStateData));
        Assert.Equal((false, "No cached data"), game.Pull(new()));
    }

    [Theory]
    [InlineData(StateConst.Phase1OnMode, 20, true)]
    [InlineData(StateConst.Phase1OnMode, 5, false)]
    [InlineData(StateConst.Phase2OnMode, 20, false)]
    public void A_linked_account_that_is_ahead_restarts_the_game_before_phase_two(string mode, int accountProgress, bool expected)
    {
        using var game = StateGame.In(mode);
        game.Get<IStateReplicator>().HandleSocialLogin(new() { NewSystemProgress = accountProgress }, 11, out var restartRequired);
        Assert.Equal(expected, restartRequired);
    }

    private sealed class SentEvents : List<IAnalyticsEvent>, IAnalyticsWrapperSender
    {
        public void SendEvent(IAnalyticsEvent analyticsEvent) => Add(analyticsEvent);
    }

    private sealed class Refusing : IWebsocketRequestService
    {
        /// <summary>
        /// The request as such succeeds and the refusals stand only in the body, so a caller has to
        /// read the failed list to notice them.
        /// </summary>
        private const string Reply = """{"states":{},"failed":[{"domain":"sales","error":{"status":404}},{"domain":"storeCoin","error":{"status":500}}]}""";

        public Task<WebsocketRequestResult<T>> Request<T>(
            string topic, string action, object? payload, float timeout, int retryCount, IReadOnlyDictionary<string, string?>? extraData) =>
            Task.FromResult(new WebsocketRequestResult<T>(true, Json.Read<T>(Reply), null, null));

        public void Send(string topic, string action, object? payload) => throw new NotSupportedException();

        public void SendWithExtraData(string topic, string action, object? payload, IReadOnlyDictionary<string, string?>? extraData) =>
            throw new NotSupportedException();
    }
}
