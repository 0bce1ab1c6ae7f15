/*
 * Measures how long the game takes to open from its icon, and what a frame costs while acorns
 * fall. Begin prepares the player and the calendar, starts the game afresh and waits until the
 * icon can be pressed. Each delegate repeats its measurement nine times and returns the middle
 * one, so a single slow run doesn't decide the result.
 */
using System.Diagnostics;

namespace Oravine.Benchmarks;

/// <summary>The scripted game "Acorn Drop".</summary>
internal static class ScriptedGameBenchmarks
{
    private const string Icon = "Acorn Drop icon";
    private const int Acorns = 20;

    [Benchmark("From the tap on a scripted game's icon to its first frame", 50)]
    private static Func<double> Opening(TestGame game)
    {
        var frame = Begin(game);
        return () => Enumerable.Range(0, 9).Select(_ =>
        {
            var started = Stopwatch.GetTimestamp();
            game.Press(Icon);
            // The frames that pass until the board exists belong to the time, as does the one
            // drawn after it. The waits and the closing further down don't.
            game.RunUntil(() => game.Find("Board") != null);
            frame();
            var taken = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            game.Run(1);
            game.Press("Close");
            game.Run(1);
            return taken;
        }).Order().ElementAt(4);
    }

    [Benchmark("Frame of a scripted game with 20 falling acorns", 1)]
    private static Func<double> Falling(TestGame game)
    {
        var frame = Begin(game);
        game.Press(Icon);
        game.RunUntil(() => game.CanPress("Board"));
        game.Run(1);
        return () => Enumerable.Range(0, 9).Select(_ =>
        {
            // One sample is twenty new acorns and 50 timed frames, of which the one at index 25 of
            // the sorted times is kept. The middle of nine such samples is the result.
            for (var dropped = 0; dropped < Acorns; dropped++)
                game.Press("Board");
            var taken = Enumerable.Range(0, 50).Select(_ =>
            {
                var started = Stopwatch.GetTimestamp();
                frame();
                return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            }).Order().ElementAt(25);
            // Eight seconds for these acorns to fall, so that the next sample doesn't start with
            // more than its twenty.
            game.Run(8);
            return taken;
        }).Order().ElementAt(4);
    }

    private static Action Begin(TestGame game)
    {
        (game.Level, game.Date, game.HasMiniGames) = (34, new(2027, 2, 1, 12, 0, 0), true);
        game.Backend.Edit("calendar", calendar =>
        {
            // One call of Falling presses the board 9 * 20 = 180 times. The large currency and the
            // distant goal leave room for that, so the presses keep their effect and the stage
            // goes on.
            var settings = calendar["events"]!["acorn-drop"]!["data"]!["config"]!["generalSettings"]!;
            (settings["initialCurrency"], settings["miniGameFtue"]) = (1000, false);
            settings["stages"]![0]!["goal"] = 100000;
        });
        game.SwitchTo("squirrel");
        // Closing and starting come after the edit of the calendar, so the game comes up with the
        // changed settings.
        game.Close();
        game.Start().RunUntil(() => game.CanPress(Icon));
        game.Run(2);
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }
}
