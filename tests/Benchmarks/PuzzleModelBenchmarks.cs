/*
 * Measures the puzzle's model on a board of 40 x 50 cells of one colour: how a document becomes a
 * world, and how shooters on the treadmill search for their next cell. Layout describes the board,
 * and Load turns such a description into the entities of a new world. Both benchmarks are built on
 * these two.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Creation;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Treadmill;

namespace Oravine.Benchmarks;

internal static class PuzzleModelBenchmarks
{
    private const int Width = 40, Height = 50;

    [Benchmark("A document of 2,000 cells becomes a world", 60)]
    private static Action BoardLoad()
    {
        // Written once in advance, so the returned action covers parsing the text and creating the
        // entities, but not producing the document.
        var document = JsonConvert.SerializeObject(Layout());
        return () => Load(JsonConvert.DeserializeObject<VedevIvuveLevelLayout>(document)!);
    }

    [Benchmark("20 shooters look for their next cell, 1,000 times", 20, NoGarbage = true)]
    private static Action Aiming()
    {
        var world = Load(Layout());
        var path = new VedevIvuveCurvePath();
        path.GenerateRectangle(14, 14, 2, PathStartPoint.BottomLeft, PathDirection.CounterClockwise);
        // Cells in the rows 0 to 25 count as absent although the world holds them, so a column has
        // its first cell in row 26. The delegate is created once, outside the action, which keeps
        // its allocation out of a benchmark marked as free of garbage.
        Func<int, int, bool> hasCellAt = (x, y) => y > Height / 2 && world.GetCellAt(x, y, GridLayer.Layer1) != null;
        return () =>
        {
            // 1,000 rounds of 20 shooters. For i = 25 the path is evaluated at 5 / 20 = 0.25 and
            // the search is for column 5.
            for (var i = 0; i < 20_000; i++)
            {
                path.EvaluatePosition(i % 20 / 20f);
                TreadmillFiringOrder.GetFirstCellOnEdge(TreadmillEdge.Bottom, i % 20, Width, Height, hasCellAt);
            }
        };
    }

    private static VedevIvuveLevelLayout Layout()
    {
        var layout = new VedevIvuveLevelLayout { AvailableColors = ["red"] };
        // Fills the board row by row: i = 85 becomes x = 5, y = 2.
        for (var i = 0; i < Width * Height; i++)
            layout.Entities.Add(new EntityLayoutData
            {
                ElementType = ElementTypes.RegularCell,
                Position = new EntityPosition { X = i % Width, Y = i / Width },
                Components = [new ComponentData { Name = ConfigurationNames.Color, Properties = { ["color_index"] = 0 } }],
            });
        return layout;
    }

    private static VedevIvuveWorld Load(VedevIvuveLevelLayout layout)
    {
        // World and state are new in each call, so repeated loads don't pile their entities up in
        // one world.
        var world = new VedevIvuveWorld();
        world.Initialize(Width, Height);
        var state = new VedevIvuveLevelState(LevelDifficulty.Normal);
        var registry = new EntityCreatorRegistry(new ComponentParsersFactory(), null!);
        foreach (var element in layout.Entities)
            registry.CreateEntity(element, world, state);
        return world;
    }
}
