/*
 * Measures the dig's board on a stage that Begin sets up: how long it takes to open, and how long
 * a frame takes while slabs break. Begin edits the calendar, starts the game, sets the stage and
 * restarts, then returns the delegate that draws a frame. Both benchmarks take the middle of
 * several times, so that one slow frame doesn't decide the result.
 */
using System.Diagnostics;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Benchmarks;

/// <summary>The largest board of "Garden Dig".</summary>
internal static class DigBenchmarks
{
    private const string Event = "garden-dig-1-20270208_1";
    private const string Icon = "Garden Dig icon";

    [Benchmark("From the tap on the dig's badge to the first frame of a 7x7 board", 50)]
    private static Func<double> Opening(TestGame game)
    {
        var frame = Begin(game);
        // Slab indices start at 0, so "Slab 6 6" is the last corner of the 7x7 board. Closing it
        // again comes after the time is taken, and the fifth of nine sorted times is the median.
        return () => Enumerable.Range(0, 9).Select(_ =>
        {
            var started = Stopwatch.GetTimestamp();
            game.Press(Icon);
            game.RunUntil(() => game.Find("Slab 6 6") != null);
            frame();
            var taken = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            game.Run(1);
            game.Press("Close");
            game.Run(1);
            return taken;
        }).Order().ElementAt(4);
    }

    [Benchmark("Frame of a 7x7 board while five slabs break", 1)]
    private static Func<double> Breaking(TestGame game)
    {
        var frame = Begin(game);
        game.Press(Icon);
        game.RunUntil(() => game.CanPress("Slab 0 0"));
        game.Run(1);
        var next = 0;
        return () =>
        {
            // The kite's corner stays, so the board is never finished.
            for (var slab = 0; slab < 5; slab++, next = (next + 1) % 42)
                game.Press($"Slab {next % 7} {next / 7}");
            return Enumerable.Range(0, 40).Select(_ =>
            {
                var started = Stopwatch.GetTimestamp();
                frame();
                return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            }).Order().ElementAt(20);
        };
    }

    private static Action Begin(TestGame game)
    {
        (game.Level, game.Date, game.HasMiniGames) = (34, new(2027, 2, 8, 12, 0, 0), true);
        game.Backend.Edit("calendar", calendar =>
        {
            var settings = calendar["events"]!["garden-dig-1"]!["data"]!["config"]!["generalSettings"]!;
            (settings["initialCurrency"], settings["miniGameFtue"]) = (1000, false);
        });
        game.SwitchTo("digger");
        game.Close();
        game.Start().RunUntil(() => game.CanPress(Icon));
        // The stage can be set only in a running game; the restart then lets the game begin with
        // it.
        game.Get<IMiniGamesBalanceData>().SetStageIndex(Event, 7);
        game.Restart();
        game.RunUntil(() => game.CanPress(Icon));
        game.Run(2);
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }
}
