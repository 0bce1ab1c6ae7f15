namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>What the boosters bring along; all hang around the origin above a shooter.</summary>
public static class BoosterToys
{
    private const float Reach = 0.85f;

    // Static members are made in this order.
    private static readonly Mesh Finger = Meshes.Ring(Reach, 0.36f, arc: 152, steps: 16, sides: 8);

    /// <summary>A claw on its rod. It lies flat, since it is seen from above, and reaches for what is in its middle.</summary>
    public static readonly Toy Claw = new ToyBuilder("Claw")
        .Of(Palette.Blue)
        .Add(Finger, Vector3.Zero, new(0, 62, 0))
        .Add(Finger, Vector3.Zero, new(0, -90, 0))
        .Of(Palette.Lilac)
        .Add(Meshes.Cylinder(0.16f, 1.2f, 0.06f, steps: 4), new(0, 0, Reach), new(90, 0, 0))
        .Of(Palette.Yellow)
        .Add(Meshes.Ball(0.38f, steps: 4), new(0, 0, Reach))
        .Build();

    /// <summary>Three blades that turn around y.</summary>
    public static readonly Toy Propeller = new ToyBuilder("Propeller")
        .Of(Palette.Blue)
        .Add(Blade(), Vector3.Zero, new(0, 90, 0))
        .Add(Blade(), Vector3.Zero, new(0, 210, 0))
        .Add(Blade(), Vector3.Zero, new(0, 330, 0))
        .Of(Palette.Yellow)
        .Add(Meshes.Ball(0.16f, steps: 4), new(0, 0.04f, 0))
        .Build();

    private static Mesh Blade() => new MeshBuilder()
        .Add(Meshes.Ball(0.3f, steps: 4), Matrix4x4.CreateScale(1.25f, 0.16f, 0.62f) * Matrix4x4.CreateRotationX(0.3f) * Matrix4x4.CreateTranslation(0.44f, 0, 0))
        .Build("Blade");
}
