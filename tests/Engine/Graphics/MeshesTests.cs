namespace Oravine.Engine.Tests.Graphics;

public sealed class MeshesTests
{
    public static TheoryData<string, Vector3> Solids => new()
    {
        { "box", new(2, 1, 3) }, { "ball", new(2, 2, 2) }, { "cylinder", new(2, 3, 2) }, { "plate", new(4, 1, 3) }, { "dish", new(4, 1, 3) },
        { "ring", new(3, 1, 3) }, { "cone", new(2, 2, 2) },
    };

    [Theory]
    [MemberData(nameof(Solids))]
    public void Solids_have_their_size_and_turn_all_faces_outwards(string kind, Vector3 size)
    {
        var mesh = kind switch
        {
            "box" => Meshes.RoundedBox(size, 0.2f),
            "ball" => Meshes.Ball(1),
            "cylinder" => Meshes.Cylinder(1, size.Y, 0.1f),
            "ring" => Meshes.Ring(1, 1),
            "cone" => Meshes.Lathe([new(1, 0), new(0, 2)]),
            "plate" => Meshes.Plate(size, 0.5f, 0.1f),
            _ => Meshes.Dish(size, 0.5f, 0.1f, 0.4f, 0.2f),
        };

        var positions = mesh.Vertices.Select(vertex => vertex.Position).ToArray();
        var actual = positions.Aggregate(Vector3.Max) - positions.Aggregate(Vector3.Min);
        Assert.True(Vector3.Distance(size, actual) < 0.01f, $"{actual}");
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[mesh.Indices[i]], mesh.Vertices[mesh.Indices[i + 1]], mesh.Vertices[mesh.Indices[i + 2]]);
            // Left-handed: clockwise corners give a normal towards the one who sees them so.
            var outward = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            Assert.True(Vector3.Dot(outward, a.Normal + b.Normal + c.Normal) > -1e-5f, $"triangle {i / 3} of the {kind}");
        }
    }
}
