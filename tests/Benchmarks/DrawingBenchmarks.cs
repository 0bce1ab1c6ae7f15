/*
 * Measures the drawing of crowded scenes, and provides the frame delegate that other benchmarks
 * use too. FrameOf sets a recording device, adds the given object to the stage and returns an
 * action that steps the stage by a sixtieth of a second. The device stays set until the stage
 * closes.
 */
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Benchmarks;

internal static class DrawingBenchmarks
{
    [Benchmark("Frame of 2,000 blocks, 20 shooters, 200 numbers", 4, NoGarbage = true)]
    private static Action FullBoard()
    {
        Color[] colors = [Palette.Red, Palette.Yellow, Palette.Green, Palette.Blue, Palette.Purple, Palette.Pink];
        var table = new SceneObject("Table") { Sight = ToyKit.Sight, Content = [ToyKit.Camera()] };
        for (var i = 0; i < 2000; i++)
        {
            var renderer = new MeshRenderer(ToyMeshes.Block, ToyMaterials.Of(colors[i % colors.Length]));
            renderer.Properties.Set("_CellPos", new Vector4(i % 45, i / 45, 0, 0));
            // Rows of 45 blocks, centred on the origin: block 0 lies at (-22, -22), block 1999 in
            // column 19 of row 44, at (-3, 22).
            table.Add(new SceneObject { Position = new(i % 45 - 22, 0, i / 45 - 22), Scale = new(0.22f), Content = [renderer] });
        }

        for (var i = 0; i < 20; i++)
        {
            var shooter = ToyKit.Shooter(colors[i % colors.Length], i);
            shooter.Position = new(i - 10, 0, -9);
            table.Add(shooter);
        }

        for (var i = 0; i < 180; i++)
            table.Add(ToyKit.Number(i.ToString()));
        return FrameOf(table);
    }

    [Benchmark("Frame of 5,000 sprites", 4, NoGarbage = true)]
    private static Action Sprites()
    {
        var sprite = new Sprite(Texture.Spot);
        var field = new SceneObject("Field");
        for (var i = 0; i < 5000; i++)
            field.Add(new SceneObject { Position = new(i % 71 * 15 - 500, i / 71 * 15 - 500, 0), Content = [new SpriteRenderer(sprite)] });
        return FrameOf(field);
    }

    /// <summary>Puts the object into the world; each call then draws a frame of it.</summary>
    public static Action FrameOf(SceneObject root)
    {
        var device = new RecordingDevice();
        Drawing.Device = device;
        // StopDrawing removes itself when it runs, so each call of FrameOf is matched by one
        // removal and no handler is left for a later stage.
        Stage.Closed += StopDrawing;
        Stage.Add(root);
        return () =>
        {
            // Without this the device would go on collecting the records of all earlier frames,
            // and memory would grow with each call.
            device.Forget();
            Stage.Step(1.0 / 60);
        };
    }

    private static void StopDrawing()
    {
        Stage.Closed -= StopDrawing;
        Drawing.Device = null;
    }
}
