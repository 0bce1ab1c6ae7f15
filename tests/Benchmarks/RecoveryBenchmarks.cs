using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Benchmarks;

/// <summary>What it costs a running level that it can be restored.</summary>
internal static class RecoveryBenchmarks
{
    private const int Snapshots = 51;

    [Benchmark("A level's snapshot, on the main thread", 1)]
    private static Func<double> Snapshot(TestGame game)
    {
        // The first levels are not saved.
        game.WinLevel();
        game.GoHome();
        game.EnterLevel();
        var triggers = game.Get<ILevelRecoverySaveTriggers>();
        return () => Enumerable.Range(0, Snapshots).Select(_ => Save()).Order().ElementAt(Snapshots / 2);

        double Save()
        {
            var isSaved = false;
            using var listening = new Subscriptions().On(SignalBus.Get<LevelRecoverySnapShotSavedSignal>(), (_, _) => isSaved = true);
            var started = Stopwatch.GetTimestamp();
            triggers.SaveSnapshotImmediately();
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            game.RunUntil(() => isSaved);
            return milliseconds;
        }
    }
}
