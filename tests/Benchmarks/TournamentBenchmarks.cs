/*
 * Times the tournaments' views: opening a table of 50, the ducklings' hops, resting badges, and
 * the arrival of a new table. Every benchmark starts with Prepare, which sets up the named
 * tournaments, waits until the game knows them all, and draws 600 frames to let things come to
 * rest. Table and Push repeat their measurement nine times and return the median, so that a single
 * slow run doesn't decide the result.
 */
using System.Diagnostics;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Tournaments.Views;

namespace Oravine.Benchmarks;

/// <summary>A table of fifty, the ducklings on their way, and the badges of three events at once.</summary>
internal static class TournamentBenchmarks
{
    [Benchmark("From the tap on a badge to a table of 50", 50)]
    private static Func<double> Table(TestGame game)
    {
        var frame = Prepare(game, "cup");
        game.ClosePopup("Tournament invitation");
        game.ReportWins(3);
        // Sorted, index 4 of nine values is the median.
        return () => Enumerable.Range(0, 9).Select(_ => Open()).Order().ElementAt(4);

        double Open()
        {
            // Two seconds pass before the clock starts, so that work left from closing the last
            // table isn't timed.
            game.Run(2);
            var badge = Stage.FindAll<TournamentIconView>().Single();
            var started = Stopwatch.GetTimestamp();
            badge.OnClickOnline();
            // Draws at least one frame, then goes on until an active table entry is on the stage.
            do
                frame();
            while (Stage.Find<LeaderboardEntryView>() is not { IsActive: true });
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            game.ClosePopup("Tournament table");
            return milliseconds;
        }
    }

    [Benchmark("A frame while the ducklings hop, over the lobby", 1)]
    private static Func<double> Replay(TestGame game)
    {
        var frame = Prepare(game, "ducklings");
        game.JoinFromBadge("ducklings");
        game.RunUntil(() => game.CanPress("Streak quest/Close"));
        game.Run(2);
        return () =>
        {
            game.ReportWins(5);
            var times = new List<double>();
            // Collects one time for each frame until the fifth step is shown, so the number of
            // frames isn't fixed.
            while (game.Text("Steps") != "5/7")
            {
                var started = Stopwatch.GetTimestamp();
                frame();
                times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            }

            // For an even count this is the upper of the two middle values: of 10 frames, the
            // sixth shortest.
            return times.Order().ElementAt(times.Count / 2);
        };
    }

    [Benchmark("Tick and badges of three resting tournaments", 4, NoGarbage = true)]
    private static Action Badges(TestGame game)
    {
        var frame = Prepare(game, "cup", "race", "ducklings");
        game.ClosePopup("Tournament invitation");
        game.Run(5);
        return frame;
    }

    [Benchmark("Longest frame while a table of 50 arrives", 8)]
    private static Func<double> Push(TestGame game)
    {
        // The returned frame isn't used here, because Arrive calls game.Step and reads its
        // LastFrame.
        Prepare(game, "cup");
        game.ClosePopup("Tournament invitation");
        game.ReportWins(3);
        return () => Enumerable.Range(0, 9).Select(_ => Arrive()).Order().ElementAt(4);

        double Arrive()
        {
            // The score is noted before the win is sent, as the loop below recognises the arrival
            // by its rise.
            var (score, longest) = (game.Standing("cup").Score, 0.0);
            game.Get<IWebsocketRequestService>().Request<object>(
                "client-actions", "clientAction", new { action = "winAttempt", payload = new { levelIndex = game.Level - 2, progression = "regular", attemptId = $"{Guid.NewGuid()}" } });
            // The counter stays at 0 until the score has risen and then runs to 60, so the frames
            // of waiting and those after the arrival are both covered.
            for (var after = 0; after < 60; after += game.Standing("cup").Score > score ? 1 : 0)
            {
                game.Step();
                longest = Math.Max(longest, game.LastFrame.TotalMilliseconds);
            }

            return longest;
        }
    }

    private static Action Prepare(TestGame game, params string[] names)
    {
        game.WithTournaments(DayOfWeek.Tuesday, names);
        if (names.Contains("ducklings"))
            game.Backend.Edit("calendar", calendar => calendar["events"]!["contest-ducklings"]!["runs"]![0]!["day"] = 2);
        game.SwitchTo("racer");
        // Contests are looked up by name, and the wait ends only when each of them is there.
        game.StartNamed().RunUntil(() => names.All(name => game.Contest(name) != null));
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        for (var count = 0; count < 600; count++)
        {
            // These frames don't reach the backend, and a longer silence would count as a lost connection.
            if (count % 60 == 0)
                game.Settle();
            frame();
        }

        return frame;
    }
}
