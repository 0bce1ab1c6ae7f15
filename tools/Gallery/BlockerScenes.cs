using Oravine.Engine.Scenes;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Tests.Puzzle.Rules;

namespace Oravine.Tools.Gallery;

/// <summary>Small boards for each blocker. Later moments of the same scene show it hit, opened and gone.</summary>
internal static class BlockerScenes
{
    private static readonly string[] Garden =
    [
        "BBBBBBBBBB",
        "BBBBYYBBBB",
        "BBBYYYYBBB",
        "BBRRYYRRBB",
        "BRRRRRRRRB",
        "BRRRRRRRRB",
        "BBRRRRRRBB",
        "GGGRRRRGGG",
        "GGGGGGGGGG",
        "GGGGGGGGGG",
    ];

    [Template("blockers/areas")]
    private static SceneObject Areas()
    {
        var board = new TestBoard(Garden).Queue("G20 B20").Queue("G10 R20 Y8");
        board.Add("chain", 1, 4, Size(3, 3), Group(5), Color('R'))
            .Add("blocked_area", 5, 4, Size(4, 3), Group(6))
            .Add("chain", 2, 8, Size(6, 2), Group(7), Color('B'))
            .Condition(6, UnlockConditionType.DestroyCells, 30);
        return Play(board.Fillers(), "q0@0.1 q1@0.4");
    }

    [Template("blockers/lines")]
    private static SceneObject Lines()
    {
        var board = new TestBoard("........BB", "........BB", "..BBBBBBBB", "..BBBBBBBB", "..BBBBBB..", "..BBBBBB..", "..BBBBBBBB", "..BBBBBBBB", "..........", "..........").Queue("R4 Y6 G9").Queue("V3 R5 G6");
        Line(board, "gate_cell", 'R', 1, x: 0, y: 8, width: 8, height: 2);
        Line(board, "gate_cell", 'Y', 2, x: 0, y: 2, width: 2, height: 6);
        Line(board, "accordion_cell", 'G', 3, x: 0, y: 0, width: 10, height: 2, View("Accordion"));
        Line(board, "merged_cell", 'V', 4, x: 8, y: 4, width: 2, height: 2, View("MergedPixel"));
        return Play(board.Fillers(), "q0@0.1 q1@0.4 q0@0.8 q0@1.2");
    }

    [Template("blockers/trays and walls")]
    private static SceneObject TraysAndWalls()
    {
        var board = new TestBoard(Garden.Skip(2).ToArray()).Queue("G20 B20").Queue("R1 Y1 B1");
        board.Add("cupcake_tray", 1, 3, Size(4, 3), Group(5), new { name = "multi_color", color_indexes = new[] { 0, 1, 2, 3, 5, 0 } })
            .Add("cupcake_tray", 6, 3, Size(3, 4), Group(7), new { name = "multi_color", color_indexes = new[] { 0, 1, 2, 3 } })
            .Add("removable_wall", 1, 8, Size(8, 2), Group(6), Color('O'));
        Hidden(board, 0, 8, 'R');
        Hidden(board, 0, 9, 'R');
        Hidden(board, 9, 8, 'R');
        Hidden(board, 9, 9, 'G');
        return Play(board.Fillers(), "q1@0.1 q0@0.4");
    }

    [Template("blockers/colour tubes")]
    private static SceneObject ColourTubes()
    {
        var board = new TestBoard("BBBBBBBBBB", "B........B", "B........B", "BBBBBBB..B", "BBBBBBB..B", "B........B", "B........B", "B..BBBBBBB", "B..BBBBBBB", "..........").Queue("R4 V6 Y9").Queue("R4 G2");
        Tube(board, 1, [(1, 7), (3, 7), (5, 7), (7, 7), (7, 5), (7, 3), (5, 3), (3, 3), (1, 3), (1, 1)], ('R', 14), ('G', 10), ('Y', 16));
        return Play(board.Fillers(), "q1@0.1 q1@0.3 q0@0.6");
    }

    /// <summary>A snake of blocks of two by two cells, by their lower left corners.</summary>
    private static void Tube(TestBoard board, int group, (int X, int Y)[] blocks, params (char Color, int Hits)[] phases)
    {
        var colors = new { name = "color_phases", phases = phases.Select(phase => new { color_index = TestBoard.Color(phase.Color), hits = phase.Hits }) };
        for (var i = 0; i < blocks.Length * 4; i++)
            board.Add("color_changing_cell", blocks[i / 4].X + i % 2, blocks[i / 4].Y + i / 2 % 2, Group(group, i), colors);
    }

    private static void Hidden(TestBoard board, int x, int y, char color) => board.Add("regular_cell", x, y, Color(color), new { name = "hidden" });

    /// <summary>A group of cells along its longer side.</summary>
    private static void Line(TestBoard board, string type, char color, int group, int x, int y, int width, int height, params object[] more)
    {
        var (length, across) = (Math.Max(width, height), Math.Min(width, height));
        for (var i = 0; i < length * across; i++)
        {
            var (along, side) = (i / across, i % across);
            board.Add(type, x + (width >= height ? along : side), y + (width >= height ? side : along), [Color(color), Group(group, i), .. more]);
        }
    }

    private static object View(string type) => new { name = "blocker_view", view_type = type };

    private static object Size(int x, int y) => new { name = "size", size = new { x, y } };

    private static object Group(int id, int sequence = 0) => new { name = "blocker_group", group_id = id, sequence_index = sequence };

    private static object Color(char letter) => new { name = "color", color_index = TestBoard.Color(letter) };

    private static SceneObject Play(TestBoard board, string taps = "") => new("Board") { new PlayedBoard(board.Layout(), taps) };
}
