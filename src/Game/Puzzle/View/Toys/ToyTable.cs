/*
 * Builds a still scene from one picture file and fixed lists: the tray, a board of blocks, riders
 * on the belt, the holder's places and a queue. Build gathers the pieces from the helpers under
 * one root and gives that root the sight its camera looks for. Colour names from the file and from
 * the lists all pass through Of, so the scene shows the configured colours. Positions are plain
 * numbers that have to agree with each other, such as the tray's size with the riders and the
 * marks.
 */
using Oravine.Game.Puzzle.Model.Configuration;

namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>A whole board with everything around it, to look at the toys without playing.</summary>
public static class ToyTable
{
    private const float BoardSize = 10;

    private static readonly VedevIvuveColorConfiguration Colors = VedevIvuveConfiguration.Load().ColorConfiguration;

    [Template("Toy table")]
    public static SceneObject Build()
    {
        // Made ahead of the table, because the backdrop needs the camera component from inside it.
        var camera = ToyKit.Camera();
        var table = new SceneObject("Toy table")
        {
            camera,
            new Backdrop { Camera = camera.Get<Camera>()! },
            Tray(),
            Board(File.ReadAllLines(ContentFolder.File("boards/pictures/20-strawberry.txt"))),
            Rider("red", 12, -2.4f, -6.0f, 0),
            Rider("blue", 20, 1.4f, -6.0f, 0),
            Rider("yellow", 8, 6.0f, 2.6f, -90),
        };

        // Five places, 1.95 apart and centred on 0, from x -3.9 to 3.9. The two shooters below
        // repeat the x of the first two and the z set in Place, so these numbers change together.
        for (var i = 0; i < 5; i++)
            table.Add(Place((i - 2) * 1.95f));
        table.Add(At(Shooter("violet", 6), -3.9f, -8.9f, height: 0.08f));
        table.Add(At(Shooter("green", 9), -1.95f, -8.9f, height: 0.08f));

        (string Color, int Bullets)[] queue =
        [
            ("red", 20), ("yellow", 12), ("blue", 30), ("green", 16),
            ("green", 10), ("red", 20), ("yellow", 6), ("blue", 24),
            ("blue", 15), ("violet", 8), ("red", 10), ("yellow", 12),
        ];
        for (var i = 0; i < queue.Length; i++)
        {
            // Four shooters to a row, the first row nearest to the board. Only that row is awake
            // and enlarged; shooter 5 stands in row 1, at x -1.1 and z -13.3.
            var row = i / 4;
            var shooter = Shooter(queue[i].Color, queue[i].Bullets, isAwake: row == 0);
            shooter.Scale = new(row == 0 ? 1.2f : 1);
            table.Add(At(shooter, (i % 4 - 1.5f) * 2.2f, -11.4f - 1.9f * row));
        }

        table.Sight = ToyKit.Sight;
        return table;
    }

    private static Color Of(string color) => Colors.GetPixelColorDefinition(color).ReferenceColor;

    private static SceneObject Shooter(string color, int bullets, bool isAwake = true) => ToyKit.Shooter(Of(color), bullets, isAwake);

    private static SceneObject Tray() => new("Tray")
    {
        new SceneObject("Plum") { Position = new(0, -0.7f, 0), Content = [new MeshRenderer(Meshes.Plate(new(13.3f, 0.5f, 13.3f), 1.3f, 0.1f, 16), ToyMaterials.Of(Palette.Plum))] },
        new SceneObject("Belt") { Position = new(0, -0.3f, 0), Content = [new MeshRenderer(Meshes.Plate(new(13.3f, 0.3f, 13.3f), 1.3f, 0.1f, 16), ToyMaterials.Of(Palette.Violet))] },
        Marks(),
        new SceneObject("Bed") { Content = [new MeshRenderer(Meshes.Plate(new(10.75f, 0.06f, 10.75f), 0.5f, 0.05f, 16), ToyMaterials.Paper)] },
    };

    /// <summary>Short strokes along the middle of the belt.</summary>
    private static SceneObject Marks()
    {
        var stroke = Meshes.Plate(new(0.36f, 0.02f, 0.1f), 0.05f, 0);
        var marks = new SceneObject("Marks");
        for (var i = 0; i < 36; i++)
        {
            // Nine marks for each of the four sides, from -4.6 to 4.6 along it. Mark 13 has side 1
            // and step 0, the middle of the second side. Turning the position and the mark by the
            // same angle keeps the stroke in line with its side.
            var (side, step) = (i / 9, (i % 9 - 4) * 1.15f);
            var turn = Rotations.FromEuler(0, side * 90, 0);
            marks.Add(new SceneObject("Mark")
            {
                Position = Vector3.Transform(new(step, 0, 6.02f), turn),
                Rotation = turn,
                Content = [new MeshRenderer(stroke, ToyMaterials.Of(Color.Hex("#A99BEA")))],
            });
        }

        return marks;
    }

    private static SceneObject Board(string[] lines)
    {
        // After a first line that is skipped, each line up to the first empty one pairs a
        // character with a colour name: "r red" maps 'r' to the colour of red. A character listed
        // twice makes ToDictionary throw.
        var colors = lines.Skip(1).TakeWhile(line => line.Length > 0).Select(line => line.Split(' '))
            .ToDictionary(parts => parts[0][0], parts => Of(parts[1]));
        // The picture follows the first empty line and ends at the next one or with the file. It
        // needs at least one row; the first row sets the width, so no other may be shorter.
        var rows = lines.SkipWhile(line => line.Length > 0).Skip(1).TakeWhile(line => line.Length > 0).ToArray();
        var (width, height) = (rows[0].Length, rows.Length);
        // The longer side fills the board and cells stay square: 20 by 25 cells give 0.4 each.
        var cell = BoardSize / Math.Max(width, height);
        var shadow = new BoardShadow(width, height) { CellSize = cell };
        var board = new SceneObject("Board") { Position = new(0, 0.07f, 0), Content = [shadow] };
        for (var y = 0; y < height; y++)
        {
            // The gap covers x 4 to 8 in the lowest row and x 3 to 8 in the one above. Skipped
            // cells get neither a block nor a mark in the shadow.
            for (var x = 0; x < width; x++)
            {
                // Some of the lowest blocks are gone already.
                if (y < 2 && x is > 2 and < 9 && x + y > 3)
                    continue;
                // The file has its top row first while y counts from the bottom, hence the
                // reversed index. Each character must be in the colour list, or the lookup throws.
                var renderer = new MeshRenderer(ToyMeshes.Block, ToyMaterials.Of(colors[rows[height - 1 - y][x]]));
                renderer.Properties.Set("_CellPos", new Vector4(x, y, 0, 0));
                board.Add(new SceneObject("Block")
                {
                    Position = new((x + 0.5f - width / 2f) * cell, 0, (y + 0.5f - height / 2f) * cell),
                    Scale = new(cell),
                    Content = [renderer],
                });
                shadow.Set(x, y, true);
            }
        }

        return board;
    }

    private static SceneObject Rider(string color, int bullets, float x, float z, float turn)
    {
        // The shooter stays at the rider's origin, since the rider carries place and turn; its
        // number is turned back by the same angle to stay readable.
        var shooter = At(Shooter(color, bullets), 0, 0, height: 0.14f);
        ToyKit.KeepNumberUpright(shooter, turn);
        return new("Rider")
        {
            Position = new(x, 0, z),
            EulerAngles = new(0, turn, 0),
            Content = [ToyKit.Shadow(1.9f), QueueToys.Skateboard.Show(), shooter],
        };
    }

    private static SceneObject Place(float x) => new("Place")
    {
        Position = new(x, 0, -8.9f),
        Content = [ToyKit.Shadow(2.4f), new MeshRenderer(ToyMeshes.Place, ToyMaterials.Paper)],
    };

    private static SceneObject At(SceneObject toy, float x, float z, float height = 0)
    {
        // Changes the toy itself and returns it for use inside an expression; a scale set before
        // is kept.
        toy.Position = new(x, height, z);
        return toy;
    }
}
