namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>What stands in the queues beside the shooters, as large as they are.</summary>
public static class QueueToys
{
    private static readonly Color Metal = Palette.Haze;
    private static readonly Color Wood = Color.Hex("#F2A65A");
    private static readonly Color DarkWood = Color.Hex("#D98238");

    /// <summary>A key that points along z. Its first slot takes the colour of what it opens.</summary>
    public static readonly Toy Key = new ToyBuilder("Key")
        .Of(Palette.Yellow)
        .Add(Meshes.Ring(0.25f, 0.17f), new(0, 0.2f, -0.28f))
        .Add(Meshes.RoundedBox(new(0.16f, 0.16f, 0.66f), 0.07f), new(0, 0.12f, 0.26f))
        .Add(Meshes.RoundedBox(new(0.26f, 0.14f, 0.13f), 0.05f), new(0.16f, 0.13f, 0.5f))
        .Add(Meshes.RoundedBox(new(0.2f, 0.14f, 0.13f), 0.05f), new(0.14f, 0.13f, 0.28f))
        .Build();

    /// <summary>A closed padlock. The first slot is its body.</summary>
    public static readonly Toy Padlock = new ToyBuilder("Padlock")
        .Of(Palette.Yellow)
        .Add(Meshes.RoundedBox(new(0.86f, 0.42f, 0.66f), 0.17f, withBottom: false), new(0, 0, -0.14f))
        .Of(Metal)
        .Add(Meshes.Ring(0.24f, 0.14f, arc: 180, steps: 14), new(0, 0.2f, 0.28f))
        .Add(Meshes.Cylinder(0.07f, 0.2f, steps: 4), new(-0.24f, 0.2f, 0.1f), new(90, 0, 0))
        .Add(Meshes.Cylinder(0.07f, 0.2f, steps: 4), new(0.24f, 0.2f, 0.1f), new(90, 0, 0))
        .Of(Palette.Deep)
        .Add(Meshes.Cylinder(0.09f, 0.02f, steps: 5), new(0, 0.415f, -0.06f))
        .Add(Meshes.RoundedBox(new(0.08f, 0.03f, 0.2f), 0.01f, steps: 1), new(0, 0.405f, -0.2f))
        .Build();

    /// <summary>A kettle weight with room for a number on its top.</summary>
    public static readonly Toy Weight = new ToyBuilder("Weight")
        .Of(Palette.Plum)
        .Add(Meshes.Lathe([new(0.4f, 0), new(0.48f, 0.08f), new(0.48f, 0.36f), new(0.42f, 0.5f), new(0.3f, 0.58f), new(0.1f, 0.6f)]), new(0, 0, -0.1f))
        .Of(Metal)
        .Add(Meshes.Ring(0.22f, 0.13f, arc: 180, steps: 14), new(0, 0.34f, 0.32f))
        .Build();

    /// <summary>A rocket that lies along z, its nose ahead.</summary>
    public static readonly Toy Firework = new ToyBuilder("Firework")
        .Of(ToyMaterials.Paper)
        .Add(Meshes.Cylinder(0.25f, 0.3f, steps: 6), new(0, 0.3f, -0.32f), new(90, 0, 0))
        .Add(Meshes.Cylinder(0.25f, 0.16f, steps: 6), new(0, 0.3f, 0.12f), new(90, 0, 0))
        .Of(Palette.Red)
        .Add(Meshes.Cylinder(0.255f, 0.15f, steps: 6), new(0, 0.3f, -0.02f), new(90, 0, 0))
        .Add(Meshes.Lathe([new(0.33f, 0), new(0.3f, 0.06f), new(0.16f, 0.27f), new(0, 0.4f)], steps: 10), new(0, 0.3f, 0.27f), new(90, 0, 0))
        .Of(Palette.Yellow)
        .Add(Meshes.RoundedBox(new(0.22f, 0.08f, 0.26f), 0.03f, steps: 1), new(-0.3f, 0.26f, -0.26f), new(0, -28, 0))
        .Add(Meshes.RoundedBox(new(0.22f, 0.08f, 0.26f), 0.03f, steps: 1), new(0.3f, 0.26f, -0.26f), new(0, 28, 0))
        .Of(Palette.Deep)
        .Add(Meshes.Cylinder(0.035f, 0.3f, steps: 3), new(0, 0.3f, -0.6f), new(90, 0, 0))
        .Build();

    /// <summary>A wooden crate that hides a shooter. The first slot is the plate that tells its colour.</summary>
    public static readonly Toy Crate = new ToyBuilder("Crate")
        .Of(Palette.Yellow)
        .Add(Meshes.RoundedBox(new(0.74f, 0.08f, 0.82f), 0.04f, steps: 1), new(0, 0.86f, 0))
        .Of(Wood)
        .Add(Meshes.RoundedBox(new(1.08f, 0.86f, 0.33f), 0.06f), new(0, 0.02f, -0.35f))
        .Add(Meshes.RoundedBox(new(1.08f, 0.86f, 0.33f), 0.06f), new(0, 0.02f, 0))
        .Add(Meshes.RoundedBox(new(1.08f, 0.86f, 0.33f), 0.06f), new(0, 0.02f, 0.35f))
        .Of(DarkWood)
        .Add(Meshes.RoundedBox(new(0.17f, 0.94f, 1.14f), 0.05f), new(-0.47f, 0, 0))
        .Add(Meshes.RoundedBox(new(0.17f, 0.94f, 1.14f), 0.05f), new(0.47f, 0, 0))
        .Build();

    /// <summary>A block of ice around a shooter, which is seen through it.</summary>
    public static readonly Toy Ice = new ToyBuilder("Ice")
        .Of(new Material("Ice", Color.Hex("#BFEBFF").WithAlpha(0.36f)) { IsTransparent = true })
        .Add(Meshes.RoundedBox(new(1.3f, 1.16f, 1.56f), 0.16f, steps: 2, withBottom: false), new(0, 0, 0.14f))
        .Of(Color.Hex("#E8F8FF"))
        .Add(Meshes.RoundedBox(new(0.5f, 0.22f, 0.42f), 0.1f, steps: 2), new(-0.44f, 0.02f, -0.56f), new(0, 20, 0))
        .Add(Meshes.RoundedBox(new(0.36f, 0.3f, 0.34f), 0.1f, steps: 2), new(0.5f, 0.02f, -0.5f), new(0, -25, 0))
        .Add(Meshes.RoundedBox(new(0.3f, 0.2f, 0.3f), 0.1f, steps: 2), new(0.54f, 0.02f, 0.74f), new(0, 15, 0))
        .Build();

    /// <summary>What a shooter rides on, its nose along z. It shows on all sides, so that violet shooters stand out from the belt.</summary>
    public static readonly Toy Skateboard = new ToyBuilder("Skateboard")
        .Of(ToyMaterials.Paper)
        .Add(Meshes.Plate(new(1.08f, 0.1f, 1.5f), 0.5f, 0.04f), new(0, 0.04f, 0))
        .Of(Metal)
        .Add(Meshes.Plate(new(0.22f, 0.01f, 1.06f), 0.11f, 0, steps: 3), new(0, 0.14f, 0))
        .Of(Tone.Violet.Top)
        .Add(Meshes.RoundedBox(new(1.38f, 0.12f, 0.28f), 0.06f, steps: 2), new(0, 0, 0.38f))
        .Add(Meshes.RoundedBox(new(1.38f, 0.12f, 0.28f), 0.06f, steps: 2), new(0, 0, -0.38f))
        .Build();

    /// <summary>What shooters wear on hard levels, and with studs on very hard ones. Neither has a colour that could be matched.</summary>
    public static readonly Toy IronBelt = new ToyBuilder("Iron belt").Of(Metal).Add(Belt(), new(0, 0.12f, 0)).Build();

    public static readonly Toy StuddedBelt = new ToyBuilder("Studded belt")
        .Of(Palette.Plum)
        .Add(Belt(), new(0, 0.12f, 0))
        .Of(Metal)
        .Add(Meshes.Ball(0.1f, steps: 3), new(0.4f, 0.3f, 0.4f))
        .Add(Meshes.Ball(0.1f, steps: 3), new(-0.4f, 0.3f, 0.4f))
        .Add(Meshes.Ball(0.1f, steps: 3), new(0.4f, 0.3f, -0.4f))
        .Add(Meshes.Ball(0.1f, steps: 3), new(-0.4f, 0.3f, -0.4f))
        .Build();

    /// <summary>A dome of jelly around a shooter, which is seen through it. It takes the shooter's colour.</summary>
    public static readonly Toy Jelly = new ToyBuilder("Jelly")
        .Of(new Material("Jelly") { IsTransparent = true })
        .Add(Meshes.RoundedBox(new(1.22f, 1.12f, 1.22f), 0.42f, steps: 4, withBottom: false), Vector3.Zero)
        .Build();

    /// <summary>The "zZ" over somebody who sleeps.</summary>
    public static readonly Toy Snore = new ToyBuilder("Snore")
        .Of(ToyMaterials.Paper)
        .Add(Letter(), Vector3.Zero, scale: new(0.75f, 1, 0.75f))
        .Add(Letter(), new(0.34f, 0, 0.3f))
        .Build();

    /// <summary>A "Z" that lies on the ground.</summary>
    private static Mesh Letter()
    {
        var bar = Meshes.RoundedBox(new(0.3f, 0.08f, 0.09f), 0.04f, steps: 1);
        return new MeshBuilder()
            .Add(bar, 0, 0, 0.13f)
            .Add(bar, 0, 0, -0.13f)
            .Add(bar, Matrix4x4.CreateRotationY(-MathF.PI / 4))
            .Build("Z");
    }

    private static Mesh Belt() => Meshes.Plate(new(1.12f, 0.2f, 1.12f), 0.36f, 0.08f, steps: 6);
}
