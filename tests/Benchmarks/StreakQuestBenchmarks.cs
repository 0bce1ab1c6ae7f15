/*
 * Prepare switches the quest on in the backend's configuration, waits for its bar and draws the
 * lobby until it is at rest. Map then taps the bar and times the way to the drawn map, while Bar
 * hands out the frame action as it is.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using Oravine.Game.Events.StreakQuest;

namespace Oravine.Benchmarks;

/// <summary>The streak quest's map with its twenty steps, and its bar in the resting lobby.</summary>
internal static class StreakQuestBenchmarks
{
    [Benchmark("From the tap on the quest's bar to the map's first frame", 50)]
    private static Func<double> Map(TestGame game)
    {
        var frame = Prepare(game);
        // Index 4 of nine sorted times is the median, so one slow opening doesn't decide the
        // result.
        return () => Enumerable.Range(0, 9).Select(_ => Open()).Order().ElementAt(4);

        double Open()
        {
            game.Run(1);
            var started = Stopwatch.GetTimestamp();
            game.Press("Quest bar");
            // The view may need several frames to appear. All of them count, and so does the one
            // after the loop, which draws the view that was found.
            while (Stage.Find<StreakQuestPopupView>() == null)
                frame();
            frame();
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            // Closed off the clock, with a second to go away, so that the next tap finds the bar
            // free again.
            game.PressWhenReady("Close");
            game.Run(1);
            return milliseconds;
        }
    }

    [Benchmark("A frame of the resting lobby with the quest's bar", 4, NoGarbage = true)]
    private static Action Bar(TestGame game) => Prepare(game);

    private static Action Prepare(TestGame game)
    {
        // What a step lacks is filled in.
        game.Backend.Edit("sticky-config", config => config["improvedGae"] = new JsonArray(new JsonObject
        {
            ["goldenTileQuest"] = new JsonObject
            {
                ["streakQuest"] = new JsonObject { ["enabled"] = true },
                ["goldenTileQuestSteps"] = new JsonArray([.. Enumerable.Range(0, 20).Select(_ => new JsonObject())]),
            },
        }));
        // Level and player are set after the edit, so the player enters a game in which the quest
        // is already configured.
        game.Level = 32;
        game.SwitchTo("quester");
        game.RunUntil(() => game.CanPress("Quest bar"));
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        // 300 frames in which Settle is called five times, at the counts 0, 60, 120, 180 and 240.
        for (var count = 0; count < 300; count++)
        {
            // These frames don't reach the backend, and a longer silence would count as a lost connection.
            if (count % 60 == 0)
                game.Settle();
            frame();
        }

        return frame;
    }
}
