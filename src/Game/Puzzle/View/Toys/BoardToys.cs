namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>What lies on the board's cells. One unit is one cell, so all are to be scaled by the size of a cell.</summary>
public static class BoardToys
{
    private static readonly Color Wood = Color.Hex("#FFD9A0");

    /// <summary>A pencil's shaft, 1 long along z from the origin on, two cells thick. The first slot is its colour.</summary>
    public static readonly Toy PencilShaft = new ToyBuilder("Pencil shaft")
        .Of(Palette.Red)
        .Add(Hexagon(0.8f, 1), new(0, 0.7f, 0), new(90, 0, 0))
        .Build();

    /// <summary>The sharpened end of a pencil, which looks back along z.</summary>
    public static readonly Toy PencilTip = new ToyBuilder("Pencil tip")
        .Of(Wood)
        .Add(Meshes.Lathe([new(0.74f, 0), new(0.34f, 0.8f)]), new(0, 0.7f, 0), new(-90, 0, 0))
        .Of(Palette.Deep)
        .Add(Meshes.Lathe([new(0.34f, 0), new(0.12f, 0.3f), new(0, 0.36f)]), new(0, 0.7f, -0.8f), new(-90, 0, 0))
        .Build();

    /// <summary>The other end: a rubber in its metal ring, along z.</summary>
    public static readonly Toy PencilRubber = new ToyBuilder("Pencil rubber")
        .Of(Palette.Haze)
        .Add(Meshes.Cylinder(0.76f, 0.34f, 0.06f), new(0, 0.7f, -0.05f), new(90, 0, 0))
        .Of(Palette.Pink)
        .Add(Meshes.Cylinder(0.66f, 0.5f, 0.22f), new(0, 0.7f, 0.25f), new(90, 0, 0))
        .Build();

    /// <summary>What a pencil is pushed into. The second slot takes the pencil's colour.</summary>
    public static readonly Toy Sharpener = new ToyBuilder("Sharpener")
        .Of(Palette.Violet)
        .Add(Meshes.RoundedBox(new(1.92f, 1.4f, 1.5f), 0.3f, withBottom: false), new(0, 0, -0.16f))
        .Of(Palette.Red)
        .Add(Meshes.RoundedBox(new(1.4f, 0.12f, 0.94f), 0.05f), new(0, 1.36f, -0.16f))
        .Of(ToyMaterials.Paper)
        .Add(Meshes.RoundedBox(new(1.06f, 0.08f, 0.42f), 0.03f, steps: 1), new(0, 1.46f, -0.16f), new(0, 16, 0))
        .Of(Palette.Deep)
        .Add(Meshes.Cylinder(0.1f, 0.06f, steps: 4), new(0, 1.52f, -0.16f))
        .Build();

    /// <summary>One link of a chain that runs along x; the next one follows at 0.8.</summary>
    public static readonly Toy Link = new ToyBuilder("Link")
        .Of(Palette.Haze)
        .Add(Meshes.Ring(0.34f, 0.25f, steps: 16, sides: 8), new(0, 0.14f, 0), scale: new(1.45f, 1, 0.95f))
        .Build();

    /// <summary>A round bomb that fills one cell, its fuse towards the upper right.</summary>
    public static readonly Toy Bomb = new ToyBuilder("Bomb")
        .Of(Palette.Deep)
        .Add(Meshes.Ball(0.42f), new(0, 0.42f, 0))
        .Add(Meshes.Cylinder(0.14f, 0.14f, 0.04f, steps: 5), new(0.17f, 0.72f, 0.17f), new(35, 45, 0))
        .Of(Palette.Lilac)
        .Add(Meshes.Cylinder(0.045f, 0.22f, steps: 4), new(0.24f, 0.82f, 0.24f), new(50, 45, 0))
        .Of(Palette.Yellow)
        .Add(Meshes.Ball(0.1f, steps: 3), new(0.37f, 0.95f, 0.37f))
        .Build();

    /// <summary>A cupcake that fills one cell. Slots: cream, cup, cherry.</summary>
    public static readonly Toy Cupcake = new ToyBuilder("Cupcake")
        .Of(Palette.Pink)
        .Add(Meshes.Lathe([new(0.4f, 0.34f), new(0.44f, 0.42f), new(0.42f, 0.5f), new(0.33f, 0.55f)]), Vector3.Zero)
        .Add(Meshes.Lathe([new(0.28f, 0.52f), new(0.34f, 0.6f), new(0.31f, 0.68f), new(0.22f, 0.73f)]), Vector3.Zero)
        .Add(Meshes.Lathe([new(0.17f, 0.7f), new(0.23f, 0.78f), new(0.2f, 0.85f), new(0.08f, 0.92f), new(0, 0.93f)]), Vector3.Zero)
        .Of(Palette.Cream)
        .Add(Meshes.Lathe([new(0.29f, 0), new(0.38f, 0.38f)]), Vector3.Zero)
        .Of(Palette.Red)
        .Add(Meshes.Ball(0.11f, steps: 3), new(0, 0.98f, 0))
        .Build();

    /// <summary>One fold of a bellows that runs along x; folds follow at 0.3 or less.</summary>
    public static readonly Toy Fold = new ToyBuilder("Fold")
        .Of(Palette.Red)
        .Add(Meshes.RoundedBox(new(0.3f, 0.84f, 0.94f), 0.13f, steps: 2, withBottom: false), Vector3.Zero)
        .Build();

    /// <summary>The end plate of a bellows.</summary>
    public static readonly Toy BellowsEnd = new ToyBuilder("Bellows end")
        .Of(Palette.Plum)
        .Add(Meshes.RoundedBox(new(0.36f, 1, 1.06f), 0.12f, withBottom: false), Vector3.Zero)
        .Of(Palette.Yellow)
        .Add(Meshes.Ball(0.1f, steps: 3), new(0, 1, 0.28f))
        .Add(Meshes.Ball(0.1f, steps: 3), new(0, 1, -0.28f))
        .Build();

    /// <summary>The mouth of a colour tube, 1 wide, looking along z. The second slot takes the colour.</summary>
    public static readonly Toy Nozzle = new ToyBuilder("Nozzle")
        .Of(Palette.Plum)
        .Add(Meshes.RoundedBox(new(1.06f, 0.6f, 0.6f), 0.2f, withBottom: false), new(0, 0, -0.1f))
        .Of(Palette.Red)
        .Add(Meshes.Lathe([new(0.42f, 0), new(0.46f, 0.1f), new(0.3f, 0.42f), new(0.2f, 0.46f)]), new(0, 0.32f, 0.1f), new(90, 0, 0))
        .Build();

    /// <summary>A ring over a colour tube that is 1 wide and runs along z.</summary>
    public static readonly Toy TubeRing = new ToyBuilder("Tube ring")
        .Of(Palette.Yellow)
        .Add(Meshes.Ring(0.48f, 0.17f, arc: 180, steps: 14, sides: 8), Vector3.Zero, new(-90, 0, 0), new(1, 1.3f, 0.88f))
        .Build();

    /// <summary>A flying saucer, two cells wide. Its white rim and golden lamps stand out from blocks of any colour.</summary>
    public static readonly Toy Ufo = new ToyBuilder("Ufo")
        .Of(ToyMaterials.Paper)
        .Add(Meshes.Lathe([new(0.4f, 0), new(0.98f, 0.26f), new(1, 0.34f), new(0.94f, 0.42f), new(0.7f, 0.5f)], steps: 9), Vector3.Zero)
        .Of(Palette.Violet)
        .Add(Meshes.Lathe([new(0.72f, 0.46f), new(0.66f, 0.56f), new(0.4f, 0.64f)], steps: 9), Vector3.Zero)
        .Of(Tone.Yellow.Bottom)
        .Add(Lamps(), Vector3.Zero)
        .Of(Tone.Green.Top)
        .Add(Meshes.Ball(0.42f), new(0, 0.6f, 0))
        .Build();

    /// <summary>A cow, 1 long, that looks at the player.</summary>
    public static readonly Toy Cow = new ToyBuilder("Cow")
        .Of(ToyMaterials.Paper)
        .Add(Meshes.RoundedBox(new(0.62f, 0.5f, 0.8f), 0.22f), new(0, 0.1f, 0.1f))
        .Add(Meshes.RoundedBox(new(0.46f, 0.4f, 0.36f), 0.16f), new(0, 0.42f, -0.3f))
        .Of(Palette.Ink)
        .Add(Meshes.Ball(0.15f, steps: 3), new(0.2f, 0.55f, 0.3f), scale: new(1, 0.5f, 1.2f))
        .Add(Meshes.Ball(0.12f, steps: 3), new(-0.2f, 0.56f, 0.12f), scale: new(1, 0.5f, 1))
        .Add(Meshes.Ball(0.05f, steps: 2), new(-0.12f, 0.8f, -0.36f))
        .Add(Meshes.Ball(0.05f, steps: 2), new(0.12f, 0.8f, -0.36f))
        .Add(Meshes.Ball(0.1f, steps: 2), new(-0.28f, 0.66f, -0.24f), scale: new(1, 0.5f, 0.7f))
        .Add(Meshes.Ball(0.1f, steps: 2), new(0.28f, 0.66f, -0.24f), scale: new(1, 0.5f, 0.7f))
        .Of(Palette.Pink)
        .Add(Meshes.RoundedBox(new(0.36f, 0.26f, 0.2f), 0.1f), new(0, 0.48f, -0.46f))
        .Build();

    private static Mesh Lamps()
    {
        var lamps = new MeshBuilder();
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
            lamps.Add(Meshes.Ball(0.13f, steps: 3), 0.83f * cos, 0.48f, 0.83f * sin);
        }

        return lamps.Build("Lamps");
    }

    /// <summary>A six-sided shaft around the y axis.</summary>
    private static Mesh Hexagon(float radius, float length)
    {
        var builder = new MeshBuilder();
        for (var side = 0; side < 6; side++)
        {
            Vector3 At(float corner, float height)
            {
                var (sin, cos) = MathF.SinCos(corner * MathF.PI / 3);
                return new(cos * radius, height, sin * radius);
            }

            var normal = Vector3.Normalize(At(side + 0.5f, 0));
            builder.Quad(
                builder.Corner(At(side, 0), normal), builder.Corner(At(side, length), normal),
                builder.Corner(At(side + 1, length), normal), builder.Corner(At(side + 1, 0), normal));
        }

        return builder.Build("Hexagon");
    }
}
