/*
 * Times two openings on the teams' page, a team's member list and the list of teams. Start brings
 * the player to the page, inside a team or without one, and Opening returns a delegate that goes
 * back, then times the tap and one frame.
 */
using System.Diagnostics;

namespace Oravine.Benchmarks;

/// <summary>The lists of the teams' page.</summary>
internal static class TeamPageBenchmarks
{
    [Benchmark("From the tap on a team's info to its 45 members", 100)]
    private static Func<double> Members(TestGame game) => Opening(Start(game, "Pollen Post"), back: "Back", there: "Team info");

    [Benchmark("From the tap on the teams' tab to 40 teams", 100)]
    private static Func<double> List(TestGame game) => Opening(Start(game, team: null), back: "TAB_HOME", there: "TAB_TEAM");

    private static TestGame Start(TestGame game, string? team)
    {
        game.Level = 30;
        game.SwitchTo("seeker");
        // A null team leaves the player without one, so the page has no team info to press.
        if (team != null)
            game.JoinTeam(team);
        game.OpenTeams();
        game.Settle();
        if (team != null)
            game.PressWhenReady("Team info");
        return game;
    }

    private static Func<double> Opening(TestGame game, string back, string there)
    {
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        return () =>
        {
            // Going back comes first, so every round starts from the same place.
            game.PressWhenReady(back);
            game.Run(1);
            var started = Stopwatch.GetTimestamp();
            game.Press(there);
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        };
    }
}
