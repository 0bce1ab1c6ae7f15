/*
 * Measures saving a running level, looking at its board for a recording, and getting back into it
 * by replaying a journal of taps. The first two need a started game that has already won a level,
 * while Return builds its own LevelRun and journal. Snapshot and Return hold their own stopwatch,
 * so what they prepare or wait for around it isn't counted.
 */
using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Benchmarks;

/// <summary>What it costs a running level that it can be restored.</summary>
internal static class RecoveryBenchmarks
{
    /// <summary>
    /// An odd number, so the sorted times have a true middle: index 51 / 2 = 25 has 25 times on
    /// either side.
    /// </summary>
    private const int Snapshots = 51;
    private const int TicksBetweenTaps = 2 * BoardClock.TicksPerSecond;
    private const int TapsBeforeNight = 35;
    private const int TapsAfterNight = 40;
    private const int TicksOfNight = 8 * 60 * 60 * BoardClock.TicksPerSecond;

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
            // The clock stops as soon as the trigger returns, so only the caller's share of the
            // save is measured. The signal then tells that the snapshot is saved, and waiting for
            // it keeps one save from running into the next.
            var isSaved = false;
            using var listening = new Subscriptions().On(SignalBus.Get<LevelRecoverySnapShotSavedSignal>(), (_, _) => isSaved = true);
            var started = Stopwatch.GetTimestamp();
            triggers.SaveSnapshotImmediately();
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            game.RunUntil(() => isSaved);
            return milliseconds;
        }
    }

    [Benchmark("Recording a 40 x 40 board, once a second", 0.1)]
    private static Action Recording(TestGame game)
    {
        game.WinLevel();
        game.GoHome();
        game.EnterLevel();
        PlayBenchmarks.Start(game);
        return game.Get<BoardDoor>().Look;
    }

    // The first time in its process, as after a start of the program. The window was left open for a night, too.
    [Benchmark("Return to a 40 x 40 board after 150 s of play", 333, Alone = true)]
    private static Func<double> Return() => () =>
    {
        var run = new LevelRun(new SilentLogger());
        var board = PuzzleBenchmarks.RingBoard().ToObject<VedevIvuveLevelLayout>()!;
        // This start only supplies the ids of the waiting shooters. They must come out the same in
        // the timed start below, or the journal's taps would name other shooters.
        run.Start(board);
        // The first row of all columns comes first, then the second, and so on. The sort is
        // stable, so within a row the columns keep their order.
        var shooters = run.State.MachineQueue.SelectMany(column => column.Select((id, row) => (id, row))).OrderBy(place => place.row).Select(place => place.id);
        // The taps are two seconds apart, and from tap 35 on the eight hours of the night are
        // added. Tap 34 thus falls at 68 s and tap 35 at 70 + 28,800 = 28,870 s.
        var journal = new BoardJournal
        {
            Entries = [.. shooters.Take(TapsBeforeNight + TapsAfterNight).Select((id, tap) =>
                new BoardEntry(tap * TicksBetweenTaps + (tap < TapsBeforeNight ? 0 : TicksOfNight), BoardInput.Tap, id))],
        };

        var started = Stopwatch.GetTimestamp();
        run.Start(board, journal);
        var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        // A replay whose taps had no effect would seem very fast, so the time only counts if more
        // than 1,000 of the 1,600 cells were shot.
        return run.State.CellsDestroyed.Value > 1000 ? milliseconds : throw new InvalidOperationException($"Only {run.State.CellsDestroyed.Value} cells were shot");
    };
}
