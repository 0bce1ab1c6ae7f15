/*
 * AfterWin adds up two costs: raising the saved signals of a won level, and the cycle that the
 * strategy computes afterwards. It first notes which models a real win saves and then raises the
 * same signals again for each measurement, so no further level has to be played. Idle only ticks
 * such a strategy. CycleTime catches the duration that the strategy reports, and RacingFrames
 * supplies its frame numbers.
 */
using System.Diagnostics;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Sending;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Benchmarks;

/// <summary>What the replication of the player's state costs the main thread.</summary>
internal static class StateBenchmarks
{
    private const int Wins = 51;

    [Benchmark("Replication after a won level, on the main thread", 2)]
    private static Func<double> AfterWin(TestGame game)
    {
        var saved = SignalBus.Get<LegacyDataModelSavedSignal>();
        var savedByWin = new List<Type>();
        using (new Subscriptions().On(saved, savedByWin.Add))
            game.WinLevel();
        // Repeated types stay in the list: a model that the win saved three times is raised three
        // times in each measurement.
        savedByWin.RemoveAll(model => model == typeof(StatesVersionDataModel));

        var cycle = new CycleTime();
        var strategy = StartOwnStrategy(game, cycle);
        return () => Enumerable.Range(0, Wins).Select(_ => Replicate()).Order().ElementAt(Wins / 2);

        double Replicate()
        {
            // The two raised values give each cycle a change to find. The last reported time is
            // cleared with them, or the wait below would end at once with the previous cycle's
            // result.
            var player = PlayerData.Instance.model;
            (player.Progress, player.coin, cycle.Milliseconds) = (player.Progress + 1, player.coin + 1, null);
            var started = Stopwatch.GetTimestamp();
            savedByWin.ForEach(saved.Invoke);
            var marking = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            strategy.Tick();
            // The cycle's duration comes from the reported metric and not from the stopwatch, so
            // whatever else the game does while waiting isn't counted.
            game.RunUntil(() => cycle.Milliseconds != null);
            return marking + cycle.Milliseconds!.Value;
        }
    }

    [Benchmark("Cycle of the replication while nothing changes", 0.01, NoGarbage = true)]
    private static Action Idle(TestGame game) => StartOwnStrategy(game, new CycleTime()).Tick;

    // It takes the place of the game's, and every tick of it is due.
    private static StateIntervalReplicationStrategy StartOwnStrategy(TestGame game, CycleTime cycle)
    {
        // The game's replicator is shut down before the new strategy starts listening; otherwise
        // both would react to the same signals.
        game.Finish(((IService)game.Get<IStateReplicator>()).DeinitializeAsync());
        var strategy = game.Services.Create<StateIntervalReplicationStrategy>(StateConst.Phase2SimulateMode, cycle, new RacingFrames());
        strategy.Initialize();
        // Raised only after Initialize, because a signal reaches just those who have subscribed by
        // then.
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();
        // The strategy was created outside the game's own services, so the shutdown token is what
        // ends it together with the game.
        game.Get<IGameShutdownCancellationTokenProvider>().Token.Register(strategy.Deinitialize);
        return strategy;
    }

    private sealed class RacingFrames : IApplicationMetrics
    {
        /// <summary>
        /// Each read moves on by ten: 10, 20, 30. Reading the number is thus enough to make frames
        /// pass, and two reads never agree.
        /// </summary>
        public int Frame => field += 10;
    }

    private sealed class CycleTime : IMetricsReporter
    {
        public float? Milliseconds { get; set; }

        public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions)
        {
            // Other metrics are ignored. The name has to match what the strategy sends, or
            // AfterWin would wait for a time that doesn't come.
            if (metricName == "client_state_replication_computation_time_ms")
                Milliseconds = value;
        }
    }
}
