namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>
/// The bodies of the toys on the table. Their measure is that of the level: the board is at most 10 wide, a shooter
/// about 0.9. Each stands on the ground, and what has a front looks along z.
/// </summary>
public static class ToyMeshes
{
    public const float BlockHeight = 0.7f;

    /// <summary>A block of the picture, 1 wide, to be scaled to the size of a cell.</summary>
    public static readonly Mesh Block = Meshes.RoundedBox(new(0.96f, BlockHeight, 0.96f), 0.16f, steps: 1, withBottom: false);

    /// <summary>The slots are its face (eyes and muzzle), its coloured body, and the outline around all of it.</summary>
    public static readonly Mesh Shooter = MakeShooter(hasBarrel: true);

    /// <summary>The same with its barrel flipped in.</summary>
    public static readonly Mesh FlippedShooter = MakeShooter(hasBarrel: false);

    /// <summary>A place of the holder.</summary>
    public static readonly Mesh Place = Meshes.Dish(new(1.62f, 0.26f, 1.62f), 0.46f, 0.1f, 0.2f, 0.08f);

    public static readonly Mesh Bullet = Meshes.Ball(0.16f, steps: 3);

    /// <summary>A flat square of 1 on the ground, for shadows and signs.</summary>
    public static readonly Mesh Ground = MakeGround();

    private static Mesh MakeShooter(bool hasBarrel)
    {
        var forward = Matrix4x4.CreateRotationX(MathF.PI / 2);
        var builder = new MeshBuilder();
        if (hasBarrel)
            builder.Add(Painted(Meshes.Cylinder(0.23f, 0.2f, 0.07f, steps: 5), static _ => new(0.75f, 0.5f)), forward * Matrix4x4.CreateTranslation(0, 0.42f, 0.68f));
        builder
            .Add(Eye(), -0.23f, 0.66f, 0.33f)
            .Add(Eye(), 0.23f, 0.66f, 0.33f)
            .EndPart()
            .Add(Meshes.RoundedBox(new(0.94f, 0.72f, 0.94f), 0.28f, steps: 3, withBottom: false), Matrix4x4.Identity)
            .Add(Meshes.Ball(0.32f, steps: 3), 0, 0.56f, -0.1f);
        if (hasBarrel)
            builder.Add(Meshes.Cylinder(0.18f, 0.34f, steps: 5), forward * Matrix4x4.CreateTranslation(0, 0.42f, 0.4f));
        return builder.EndPart().Build(hasBarrel ? "Shooter" : "Flipped shooter");
    }

    /// <summary>An eyeball that looks up and a little ahead.</summary>
    private static Mesh Eye()
    {
        var ahead = Vector3.Normalize(new(0, 1, 0.35f));
        var up = Vector3.Normalize(new(0, -0.35f, 1));
        return Painted(Meshes.Ball(0.145f, steps: 3), normal =>
        {
            var place = new Vector2(normal.X, -Vector3.Dot(normal, up));
            if (Vector3.Dot(normal, ahead) < 0)
                place = Vector2.Normalize(place);
            return new(0.25f + 0.22f * place.X, 0.5f + 0.44f * place.Y);
        });
    }

    /// <summary>The mesh with each corner given its place on the picture of the face.</summary>
    private static Mesh Painted(Mesh mesh, Func<Vector3, Vector2> place) => new(
        mesh.Name, Array.ConvertAll(mesh.Vertices, vertex => vertex with { Uv = place(vertex.Normal) }), mesh.Indices);

    private static Mesh MakeGround()
    {
        var builder = new MeshBuilder();
        builder.Quad(
            builder.Corner(new(-0.5f, 0, -0.5f), Vector3.UnitY, new(0, 1)),
            builder.Corner(new(-0.5f, 0, 0.5f), Vector3.UnitY, new(0, 0)),
            builder.Corner(new(0.5f, 0, 0.5f), Vector3.UnitY, new(1, 0)),
            builder.Corner(new(0.5f, 0, -0.5f), Vector3.UnitY, new(1, 1)));
        return builder.Build("Ground");
    }
}
