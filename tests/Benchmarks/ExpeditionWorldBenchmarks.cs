/*
 * Measures the expedition's map with a chapter made from the look file of its theme: entering it,
 * finding a way, walking, resting, and the memory after many visits. Prepare puts that chapter
 * into the backend as "c1" before the game enters it, and returns the delegate that draws a frame.
 * The benchmarks therefore begin inside the expedition, and those that enter it again must call
 * Leave first.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Walking;
using Oravine.Harness.Expedition;

namespace Oravine.Benchmarks;

/// <summary>The largest chapter of the expedition, with an item on every place.</summary>
internal static class ExpeditionWorldBenchmarks
{
    private const string Theme = "chapter-workshop";

    // Across the whole chapter, to a place behind the fog.
    private static readonly Vector3 FarCorner = new(40, 50, 0);

    [Benchmark("From the tap on the badge to the largest chapter", 500)]
    private static Func<double> Entry(TestGame game)
    {
        Prepare(game);
        // The third of five sorted times is the median. Each round ends inside the expedition,
        // where the next one's Leave needs it to be.
        return () => Enumerable.Range(0, 5).Select(_ => Measure()).Order().ElementAt(2);

        double Measure()
        {
            Leave(game);
            game.Press("Expedition badge");

            // Only the game's own work counts, without the backend's.
            var milliseconds = 0.0;
            while (game.Get<ExpeditionStateModel>().CurrentState != ExpeditionState.IDLE)
            {
                game.Step();
                milliseconds += game.LastFrame.TotalMilliseconds;
            }

            game.Run(1);
            return milliseconds;
        }
    }

    [Benchmark("A way across the largest chapter", 2)]
    private static Action Way(TestGame game)
    {
        Prepare(game);
        var (path, explorer) = (new NavMeshPath(), Explorer);
        // The path object is reused, so the measured work doesn't include creating one.
        return () => NavMesh.CalculatePath(explorer, FarCorner, NavMesh.AllAreas, path);
    }

    [Benchmark("A frame of the map while panning and walking", 2)]
    private static Action Walk(TestGame game)
    {
        // The parts are evaluated from left to right, so Prepare has entered the map before
        // Explorer looks for the character.
        var (frame, frames, start) = (Prepare(game), 0, Explorer);
        RawInput.Add(new(InputKind.TouchBegan, Display.Size / 2));
        return () =>
        {
            // To and fro, without ever lifting the finger.
            if (frames++ % 120 == 0)
                SignalBus.Get<ExpeditionPlayerActionSignal>().Invoke(new(null, Navigation: false,
                    start - new Vector3(frames % 240 == 1 ? 3 : 0, frames % 240 == 1 ? 4 : 0, 0),
                    FogClicked: false, ShouldCloseTooltip: true));
            // The finger swings up to 300 pixels to either side of the centre, once in about 126
            // frames.
            RawInput.Add(new(InputKind.TouchMoved, Display.Size / 2 + new Vector2(300 * MathF.Sin(frames / 20f))));
            frame();
        };
    }

    [Benchmark("A frame of the map at rest", 2, NoGarbage = true)]
    private static Action Rest(TestGame game)
    {
        var frame = Prepare(game);
        game.Run(5);
        return frame;
    }

    [Benchmark("Memory after ten visits to the map", 260, Unit = "MB", Alone = true)]
    private static Func<double> Memory(TestGame game)
    {
        var frame = Prepare(game);
        return () =>
        {
            var device = Drawing.Device;
            for (var visit = 0; visit < 10; visit++)
            {
                // The device would keep all that it is shown meanwhile.
                Drawing.Device = null;
                Leave(game);
                game.ReenterExpedition();
                // The device must be back before the frame, or the new visit wouldn't be recorded
                // as drawn.
                Drawing.Device = device;
                frame();
            }

            return OwnMemory.MegabytesHere();
        };
    }

    /// <summary>
    /// Looked up anew on each use, so it follows the walking character. It fails where no character
    /// stands on the stage, so Prepare has to come first.
    /// </summary>
    private static Vector3 Explorer => Stage.Find<ExpeditionCharacterHolder>()!.Owner.WorldPosition;

    /// <summary>Enters an expedition whose first chapter is the largest one, and draws it.</summary>
    private static Action Prepare(TestGame game)
    {
        game.Close();
        game.WithExpedition().Backend.Edit("expedition", chapters => chapters["c1"] = MakeChapter());
        game.SwitchTo("explorer");
        game.EnterExpedition();
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        frame();
        game.Run(1);
        return frame;
    }

    /// <summary>All places of the chapter in a row.</summary>
    private static JsonObject MakeChapter()
    {
        var look = JsonNode.Parse(File.ReadAllText(ContentFolder.File($"backend/themes/{Theme}/chapter.look")))!;
        // The key of a spawn gives the id, and the third element of its value the item. Ordinal
        // sorting makes the chain below the same on each run, whatever the culture.
        var places = look["values"]!["spawns"]!.AsObject().Select(spawn => (Id: IdOf(spawn.Key), Item: ItemOf((string)spawn.Value![2]!))).OrderBy(place => place.Id, StringComparer.Ordinal).ToList();
        var interactions = new JsonObject();
        for (var i = 0; i < places.Count; i++)
        {
            var (id, item) = places[i];
            // These two become gates without points, all else an obstacle worth 1. The library
            // goes by the ending instead, so another item ending in "gate" is an obstacle that
            // still comes from the gates' library.
            var isGate = item is "gate" or "stage-gate";
            interactions[id] = new JsonObject
            {
                ["type"] = isGate ? "completion_gate" : "obstacle", ["item"] = item, ["points"] = isGate ? 0 : 1,
                ["library"] = item.EndsWith("gate", StringComparison.Ordinal) ? "library-gates" : item == "chest" ? "library-rewards" : null,
                ["next"] = i + 1 < places.Count ? new JsonArray(places[i + 1].Id) : [],
            };
        }

        return new()
        {
            ["looks"] = "workshop", ["theme"] = $"themes/{Theme}.bundle",
            ["stages"] = new JsonArray([.. Enumerable.Range(0, 4).Select(_ => new JsonArray())]), ["interactions"] = interactions
        };
    }

    /// <summary>
    /// Turns "2_3_4" into "c1_s2_r3_i4_d1"; a key without exactly three parts is refused.
    /// </summary>
    private static string IdOf(string spawn) => spawn.Split('_') is [var stage, var road, var place] ? $"c1_s{stage}_r{road}_i{place}_d1" : throw new FormatException(spawn);

    /// <summary>
    /// Reduces the variants of a look to one item: "crate-2-broken" loses "-broken", then the
    /// digit, then the hyphen, and becomes "crate". Just the digits 1 to 3 are cut off.
    /// </summary>
    private static string ItemOf(string look) => look.Replace("-broken", "").TrimEnd('1', '2', '3').TrimEnd('-');

    private static void Leave(TestGame game)
    {
        game.Press("Leave");
        game.RunUntil(() => game.CanPress("Expedition badge"));
        game.Run(2);
    }
}
