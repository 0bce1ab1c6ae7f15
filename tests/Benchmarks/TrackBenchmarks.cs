/*
 * Times the pages of the two tracks: how long each takes to open from its badge, and the longest
 * frame while five missions are walked. Prepare picks the track by the day of the week, wins seven
 * levels and opens and closes the page once, so that the measured part starts with these wins
 * behind it. Open then takes the median of nine openings.
 */
using System.Diagnostics;
using Oravine.Game.Events.Progress.Track;
using Oravine.Game.Events.Progress.Views;

namespace Oravine.Benchmarks;

/// <summary>The pages of both tracks, in the middle of their way.</summary>
internal static class TrackBenchmarks
{
    [Benchmark("From the tap on a badge to Berry Trail", 50)]
    private static Func<double> Trail(TestGame game) => Open(game, DayOfWeek.Monday, "Trail");

    [Benchmark("From the tap on a badge to Balloon Ride", 50)]
    private static Func<double> Ride(TestGame game) => Open(game, DayOfWeek.Thursday, "Ride");

    [Benchmark("Longest frame while five missions are walked", 12)]
    private static Func<double> Walk(TestGame game)
    {
        var frame = Prepare(game, DayOfWeek.Monday, "Trail");
        return () =>
        {
            game.ReportWins(5);
            game.PressTrackBadge();
            game.RunUntil(() => game.CanPress("Trail/Close"));
            // The page's first half second is left out, so that the longest frame belongs to the
            // walk and not to the opening.
            game.Run(0.5);
            var longest = 0.0;
            for (var count = 0; count < 300; count++)
            {
                var started = Stopwatch.GetTimestamp();
                frame();
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            }

            // The page has to be closed again, since the next round presses the badge anew.
            game.CloseTrack("Trail");
            return longest;
        };
    }

    private static Func<double> Open(TestGame game, DayOfWeek day, string page)
    {
        var frame = Prepare(game, day, page);
        return () => Enumerable.Range(0, 9).Select(_ => Measure()).Order().ElementAt(4);

        double Measure()
        {
            game.Run(2);
            // Single throws unless exactly one badge is on the stage, so a second running track
            // would stop the benchmark.
            var badge = Stage.FindAll<GenericProgressIconView>().Single();
            var started = Stopwatch.GetTimestamp();
            badge.OnClick();
            // The page counts as open once its first scroll item is found.
            do
                frame();
            while (Stage.Find<GenericProgressScrollItem>() == null);
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            game.CloseTrack(page);
            return milliseconds;
        }
    }

    private static Action Prepare(TestGame game, DayOfWeek day, string page)
    {
        game.WithTracks(day);
        game.SwitchTo("walker");
        game.CloseTrack(page);
        game.ReportWins(7);
        game.PressTrackBadge();
        game.CloseTrack(page);
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }
}
