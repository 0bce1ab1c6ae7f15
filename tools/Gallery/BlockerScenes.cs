/*
 * Sets up small puzzle boards, one template for each family of blockers, and plays them with
 * scripted taps. A scene writes its cells as rows of colour letters, adds queue columns and
 * blockers to a TestBoard, and hands it to Play, which turns it into a running board. Short
 * helpers build the component objects that describe a blocker, and Line, Tube and Shooter add
 * whole pieces. Group ids tie things together: a condition, a key or a cow refers to a blocker by
 * its id, so ids must agree within a scene. NextRow is shared by all scenes and orders the queue
 * items.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Tools.Gallery;

/// <summary>Small boards for each blocker. Later moments of the same scene show it hit, opened and gone.</summary>
internal static class BlockerScenes
{
    /// <summary>
    /// The first string is the top row, while y counts from the bottom: in ten rows, index 7 is y =
    /// 2. Scenes cut or change this picture to make room, so its shape matters to the coordinates
    /// they use.
    /// </summary>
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
        // The dots leave exactly the cells that the four Line calls fill. The top two rows, for
        // example, are free for x 0 to 7, where the gate of 8 by 2 at (0, 8) goes. Move a line and
        // the picture must change with it.
        var board = new TestBoard("........BB", "........BB", "..BBBBBBBB", "..BBBBBBBB", "..BBBBBB..", "..BBBBBB..", "..BBBBBBBB", "..BBBBBBBB", "..........", "..........")
            .Queue("R4 Y6 G9").Queue("V3 R5 G6");
        Line(board, "gate_cell", 'R', 1, x: 0, y: 8, width: 8, height: 2);
        Line(board, "gate_cell", 'Y', 2, x: 0, y: 2, width: 2, height: 6);
        Line(board, "accordion_cell", 'G', 3, x: 0, y: 0, width: 10, height: 2, View("Accordion"));
        Line(board, "merged_cell", 'V', 4, x: 8, y: 4, width: 2, height: 2, View("MergedPixel"));
        return Play(board.Fillers(), "q0@0.1 q1@0.4 q0@0.8 q0@1.2");
    }

    [Template("blockers/trays and walls")]
    private static SceneObject TraysAndWalls()
    {
        // Without its first two rows the garden fills y 0 to 7. The wall at y = 8 and the hidden
        // cells at both its ends therefore stand on top of it and complete the width of ten.
        var board = new TestBoard(Garden.Skip(2).ToArray()).Queue("G3 G20").Queue("G2 B20 Y1");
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
        // The dots form a winding channel two cells wide, which the blocks of the tube below fill
        // completely.
        var board = new TestBoard("BBBBBBBBBB", "B........B", "B........B", "BBBBBBB..B", "BBBBBBB..B", "B........B", "B........B", "B..BBBBBBB", "B..BBBBBBB", "..........")
            .Queue("R4 V6 Y9").Queue("R4 G2");
        // Ten blocks of four cells make 40, and the hits of the phases add up to the same: 14 + 10
        // + 16. Keep both in step when the tube gets longer or shorter.
        Tube(board, 1, [(1, 7), (3, 7), (5, 7), (7, 7), (7, 5), (7, 3), (5, 3), (3, 3), (1, 3), (1, 1)], ('R', 14), ('G', 10), ('Y', 16));
        return Play(board.Fillers(), "q1@0.1 q1@0.3 q0@0.6");
    }

    [Template("blockers/shooters")]
    private static SceneObject Shooters()
    {
        var board = new TestBoard(Garden).Queue("G9 R5 G6").Queue("B9");
        // A locked shooter carries a group of its own, and the condition with the same id at the
        // end of the method says what opens it.
        Shooter(board, 0, 'Y', 12, Locked, Worn("Ice"), Group(1));
        Shooter(board, 0, 'B', 12, new { name = "hidden" });
        Shooter(board, 1, 'B', 7, Locked, Worn("Crate"), Group(2));
        Shooter(board, 1, 'R', 8, Jelly(true), View("FlippingJellyMachine"));
        Shooter(board, 1, 'G', 8, Jelly(false), View("FlippingJellyMachine"));
        // The two Queue calls made columns 0 and 1, so this one becomes column 2. A column has to
        // exist before anything is added to it.
        board.Column();
        Shooter(board, 2, 'G', 5, Locked, Worn("Ice"), Group(3));
        Nesting(board, 2, ('R', 6), ('Y', 5), ('B', 7));
        Nesting(board, 2, ('G', 6), ('R', 5));
        Shooter(board, 2, 'G', 5, Locked, Worn("Crate"), Group(4));
        board.Column();
        Shooter(board, 3, 'R', 8, Jelly(true), View("FlippingJellyMachine"));
        Shooter(board, 3, 'B', 8, Jelly(false), View("FlippingJellyMachine"));
        // The optional colour narrows what counts: group 1 waits for any 8 machines, group 2 for 2
        // green ones. Condition takes the bare index from TestBoard.Color, not the component that
        // Color builds here.
        board.Condition(1, UnlockConditionType.RemoveMachinesFromQueue, 8).Condition(2, UnlockConditionType.RemoveMachinesFromQueue, 2, TestBoard.Color('G'))
            .Condition(3, UnlockConditionType.RemoveMachinesFromQueue, 2).Condition(4, UnlockConditionType.RemoveMachinesFromQueue, 12, TestBoard.Color('R'));
        return Play(board, "q0@0.8 q1@1.4 q0@2 q3@2.6");
    }

    [Template("blockers/keys and locks")]
    private static SceneObject KeysAndLocks()
    {
        var board = new TestBoard([.. Garden.Skip(1)]).Queue("G9 G5").Queue("B9");
        // Nine rows end at y = 8, so the wall at y = 9 lies above the cells. Groups 5, 6 and 8 are
        // the targets that the keys below name in Unlock.
        board.Add("chain", 1, 3, Size(4, 3), Group(5), Color('R')).Add("removable_wall", 0, 9, Size(10, 1), Group(6), Color('B')).Add("chain", 6, 3, Size(2, 2), Group(8), Color('Y'));
        board.Add("key", 0, NextRow--, Unlock(5), Color('R'));
        Shooter(board, 0, 'Y', 8);
        board.Add("removable_wall_key", 1, NextRow--, Unlock(6), Color('B'));
        Shooter(board, 1, 'G', 8);
        // Column returns the index of the column it makes, here 2, so the lock becomes the first
        // item there and the shooter written next stands behind it.
        board.Add("queue_lock", board.Column(), NextRow--, Group(1));
        Shooter(board, 2, 'G', 8);
        board.Add("key", 2, NextRow--, Unlock(8));
        board.Add("queue_lock", board.Column(), NextRow--, Group(2), View("Weight"));
        Shooter(board, 3, 'B', 8);
        Shooter(board, 3, 'B', 8);
        // The queue locks have no key; they open by the number of destroyed cells, the second one
        // later than the first.
        board.Condition(1, UnlockConditionType.DestroyCells, 6).Condition(2, UnlockConditionType.DestroyCells, 14);
        return Play(board, "q0@0.5 q1@0.9 q0@1.3");
    }

    [Template("blockers/ufo")]
    private static SceneObject Ufo()
    {
        // Cuts a hole of two by two into rows 7 and 8 at x 4 and 5. Counted from the bottom that
        // is y 2 and 1, just where the ufo is put.
        var board = new TestBoard([.. Garden.Select((row, i) => i is 7 or 8 ? row[..4] + ".." + row[6..] : row)]).Queue("G9 B5").Queue("Y2 R5").Queue("G4 B5");
        board.Add("ufo", 4, 1, Size(2, 2), Group(5), new { name = "collectable", collection_method = "clear_line_to_edge" });
        // The group ids run from 5, and 5 is the group of the ufo, which is how the first cow is
        // linked to it.
        for (var i = 0; i < 2; i++)
            board.Add("cow", 0, 0, new { name = "holder_lock", unlock_method = "collectable", unlock_group_id = 5 + i });
        return Play(board.Fillers(), "q0@0.1 q1@0.3 q2@0.8");
    }

    [Template("blockers/pairs and glue")]
    private static SceneObject PairsAndGlue()
    {
        var board = new TestBoard(Garden);
        // No Queue call is made here, so all four columns must be created before the items are
        // spread over them.
        for (var column = 0; column < 4; column++)
            board.Column();
        // Joins the heads of three columns in group 1, with the column as sequence: green 0, red
        // 1, blue 2. Further down, group 2 joins two shooters within one column and group 3 two in
        // neighbouring columns.
        for (var column = 0; column < 3; column++)
            Shooter(board, column, "GRB"[column], 6, Group(1, column));
        board.Add("pair_shooter", 3, NextRow--, new { name = "pair", side = "left" }, new { name = "shoot", amount = 0 })
            .Add("pair_shooter", 3, NextRow--, new { name = "pair", side = "right" }, new { name = "shoot", amount = 0 });
        Shooter(board, 0, 'Y', 8, Group(2));
        Shooter(board, 0, 'G', 8, Group(2, 1));
        Shooter(board, 1, 'B', 8);
        Shooter(board, 1, 'R', 8, Group(3), new { name = "hidden" });
        Shooter(board, 2, 'V', 8, Group(3, 1));
        board.Add("pair_shooter", 3, NextRow--, new { name = "pair", side = "left" }, new { name = "shoot", amount = 0 }, Locked, Worn("Ice"), Group(9))
            .Condition(9, UnlockConditionType.DestroyCells, 5);
        Shooter(board, 3, 'O', 8);
        return Play(board, "q3@0.5 q0@0.8 q3@2.2");
    }

    /// <summary>The narrowest places that areas can have.</summary>
    [Template("blockers/small areas")]
    private static SceneObject SmallAreas()
    {
        // Clears x 2 to 9 in the two lowest rows for the four lines added at the end.
        var board = new TestBoard([.. Garden.Select((row, i) => i is 8 or 9 ? "BB........" : row)]).Queue("G20 B20");
        board.Add("chain", 0, 9, Size(4, 1), Group(1), Color('R')).Add("chain", 0, 4, Size(1, 4), Group(2), Color('B')).Add("chain", 2, 7, Size(1, 1), Group(3), Color('Y'))
            .Add("blocked_area", 5, 9, Size(4, 1), Group(4)).Add("blocked_area", 9, 4, Size(1, 4), Group(5)).Add("blocked_area", 7, 7, Size(1, 1), Group(6))
            .Add("cupcake_tray", 2, 5, Size(4, 1), Group(7), new { name = "multi_color", color_indexes = new[] { 0, 1, 2 } })
            .Add("cupcake_tray", 7, 3, Size(1, 3), Group(8), new { name = "multi_color", color_indexes = new[] { 0, 1, 2 } });
        // Groups 4 to 6 are the blocked areas. Their thresholds grow with the id, to 56, 70 and 84
        // cells.
        for (var id = 4; id <= 6; id++)
            board.Condition(id, UnlockConditionType.DestroyCells, 14 * id);
        Line(board, "merged_cell", 'V', 10, x: 2, y: 1, width: 3, height: 1, View("MergedPixel"));
        Line(board, "merged_cell", 'G', 11, x: 5, y: 0, width: 1, height: 2, View("MergedPixel"));
        Line(board, "accordion_cell", 'O', 12, x: 6, y: 1, width: 4, height: 1, View("Accordion"));
        Line(board, "gate_cell", 'P', 13, x: 6, y: 0, width: 4, height: 1);
        return Play(board.Fillers());
    }

    /// <summary>All that covers cells, on a board of many.</summary>
    [Template("blockers/large board")]
    private static SceneObject LargeBoard()
    {
        // Enlarges the picture threefold: each letter is written three times and each row repeated
        // three times, so nine rows of ten become 27 rows of 30.
        string Widen(string row) => string.Concat(row.Select(cell => new string(cell, 3)));
        var board = new TestBoard([.. Garden.Skip(1).SelectMany(row => Enumerable.Repeat(Widen(row), 3))]).Queue("G20 G20 B20").Queue("B20 Y20 G20");
        board.Add("chain", 3, 9, Size(8, 6), Group(1), Color('R')).Add("blocked_area", 13, 9, Size(6, 5), Group(2)).Add("chain", 22, 10, Size(2, 2), Group(3), Color('Y'))
            .Add("cupcake_tray", 12, 18, Size(9, 5), Group(4), new { name = "multi_color", color_indexes = new[] { 0, 1, 2, 3, 4, 5, 6, 0, 1, 2 } })
            .Add("removable_wall", 0, 27, Size(10, 3), Group(5), Color('B')).Condition(2, UnlockConditionType.DestroyCells, 120);
        // The enlarged cells end at y = 26, so the wall, the lines, the tube and the second ufo
        // are stacked above them from y = 27 up to 31.
        Line(board, "gate_cell", 'R', 6, x: 10, y: 27, width: 12, height: 2);
        Line(board, "accordion_cell", 'G', 7, x: 22, y: 27, width: 8, height: 2, View("Accordion"));
        Line(board, "merged_cell", 'V', 8, x: 10, y: 29, width: 6, height: 3, View("MergedPixel"));
        Line(board, "merged_cell", 'O', 9, x: 16, y: 29, width: 3, height: 3, View("MergedPixel"), new { name = "hidden" });
        // Five blocks make 20 cells, which again equals the sum of the hits, 8 + 12.
        Tube(board, 10, [(0, 30), (2, 30), (4, 30), (6, 30), (8, 30)], ('R', 8), ('G', 12));
        board.Add("ufo", 20, 30, Size(2, 2), Group(11), new { name = "collectable", collection_method = "clear_line_to_edge" });
        return Play(board.Fillers(), "q0@0.1 q1@0.4 q0@0.8 q1@1.2");
    }

    /// <summary>What the player can take along: a joker, fireworks and a skateboard. The claw launches a firework after a second and a half.</summary>
    [Template("blockers/firework and joker")]
    private static SceneObject FireworkAndJoker() => new("Board")
    {
        new PlayedBoard(new TestBoard(Garden).Queue("G20 B20 R4").Queue("B5 G10 Y8").Fillers().Layout(), "",
            PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.Bomb, PreBoosterKind.ExtraSkateboard),
        new Later(() => PlayedBoard.UseBooster(BoosterType.Claw), 1),
        new Later(LaunchFirework, 1.5f),
    };

    private static void LaunchFirework()
    {
        // Needs a level that is already running and a firework somewhere in its queue; First
        // throws when there is none. The columns are flattened, so it does not matter in which one
        // the firework stands.
        var state = PlayedBoard.Running!.CurrentLevelState!;
        PlayedBoard.Tap(state.MachineQueue.SelectMany(column => column).First(state.World.Has<FireworkComponent>));
    }

    private static object Unlock(int group) => new { name = "unlock", target_group_id = group };

    private static object Locked => new { name = "locked" };

    private static object Worn(string type) => new { name = "extra_layer_view_component", view_type = type };

    private static object Jelly(bool isLocked) => new { name = "toggled_component", is_locked = isLocked };

    /// <summary>
    /// Reading NextRow also lowers it, so the first item gets 80 and the next 79, and a lower row
    /// stands further back. The order of the calls in a scene is thus the order in the queue.
    /// Colour and bullets come first, then whatever else the caller gives.
    /// </summary>
    private static void Shooter(TestBoard board, int column, char color, int bullets, params object[] more) =>
        board.Add("shooter", column, NextRow--, [Color(color), new { name = "shoot", amount = bullets }, .. more]);

    private static void Nesting(TestBoard board, int column, params (char Color, int Hits)[] phases) =>
        board.Add("nesting_jelly", column, NextRow--, Phases(phases));

    private static object Phases((char Color, int Hits)[] phases) =>
        new { name = "color_phases", phases = phases.Select(phase => new { color_index = TestBoard.Color(phase.Color), hits = phase.Hits }) };

    // Queue items stand in the order in which they are written, behind those of a whole column.
    private static int NextRow { get; set; } = 80;

    /// <summary>A snake of blocks of two by two cells, by their lower left corners.</summary>
    private static void Tube(TestBoard board, int group, (int X, int Y)[] blocks, params (char Color, int Hits)[] phases)
    {
        // Each block takes four steps: lower left, lower right, upper left, upper right. For i = 5
        // the block is 5 / 4 = 1, x grows by 5 % 2 = 1 and y by 5 / 2 % 2 = 0. The index is also
        // the place in the group, so the blocks must be listed along the snake.
        for (var i = 0; i < blocks.Length * 4; i++)
            board.Add("color_changing_cell", blocks[i / 4].X + i % 2, blocks[i / 4].Y + i / 2 % 2, Group(group, i), Phases(phases));
    }

    private static void Hidden(TestBoard board, int x, int y, char color) => board.Add("regular_cell", x, y, Color(color), new { name = "hidden" });

    /// <summary>A group of cells along its longer side.</summary>
    private static void Line(TestBoard board, string type, char color, int group, int x, int y, int width, int height, params object[] more)
    {
        // Works out the long and the short side, so one loop serves lying and standing lines.
        var (length, across) = (Math.Max(width, height), Math.Min(width, height));
        for (var i = 0; i < length * across; i++)
        {
            // Fills across the short side first and then moves on, which makes the sequence
            // advance along the line. In a gate of 2 by 6, i = 3 gives along 1 and side 1, so the
            // cell is (x + 1, y + 1). A square counts as lying.
            var (along, side) = (i / across, i % across);
            board.Add(type, x + (width >= height ? along : side), y + (width >= height ? side : along), [Color(color), Group(group, i), .. more]);
        }
    }

    private static object View(string type) => new { name = "blocker_view", view_type = type };

    private static object Size(int x, int y) => new { name = "size", size = new { x, y } };

    private static object Group(int id, int sequence = 0) => new { name = "blocker_group", group_id = id, sequence_index = sequence };

    private static object Color(char letter) => new { name = "color", color_index = TestBoard.Color(letter) };

    /// <summary>
    /// With no taps the board is left to itself, as in the scene of small areas.
    /// </summary>
    private static SceneObject Play(TestBoard board, string taps = "") => new("Board") { new PlayedBoard(board.Layout(), taps) };
}
