namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>A body with the surfaces of its parts, ready to be drawn any number of times.</summary>
public sealed record Toy(Mesh Mesh, IReadOnlyList<Material> Materials)
{
    /// <summary>A renderer of its own. Parts change their colour by <see cref="MeshRenderer.SetMaterial"/>.</summary>
    public MeshRenderer Show() => new(Mesh, [.. Materials]);

    /// <summary>The same with a dark rim around the whole body.</summary>
    public MeshRenderer ShowOutlined() => new(Mesh, [.. Materials, ToyMaterials.Outline]);

    public static implicit operator MeshRenderer(Toy toy) => toy.Show();
}

/// <summary>Puts a toy together, one colour after the other; each colour is a material slot.</summary>
public sealed class ToyBuilder(string name)
{
    private readonly MeshBuilder _mesh = new();
    private readonly List<Material> _materials = [];

    /// <summary>What follows has this colour.</summary>
    public ToyBuilder Of(Color color) => Of(ToyMaterials.Of(color));

    public ToyBuilder Of(Material material)
    {
        if (_materials.Count > 0)
            _mesh.EndPart();
        _materials.Add(material);
        return this;
    }

    /// <param name="turn">In degrees.</param>
    public ToyBuilder Add(Mesh mesh, Vector3 place, Vector3 turn = default, Vector3? scale = null)
    {
        _mesh.Add(mesh, Matrix4x4.CreateScale(scale ?? Vector3.One) *
            Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(turn)) * Matrix4x4.CreateTranslation(place));
        return this;
    }

    public Toy Build() => new(_mesh.EndPart().Build(name), _materials);
}
