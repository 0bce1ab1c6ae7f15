namespace Oravine.Engine.Graphics;

/// <summary>Puts a mesh together from corners, faces and other meshes.</summary>
public sealed class MeshBuilder
{
    // To grow from nothing would copy most meshes many times over.
    private const int Usual = 256;

    private readonly List<MeshVertex> _vertices = new(Usual);
    private readonly List<ushort> _indices = new(Usual);
    private readonly List<Mesh.Part> _parts = [];
    private int _partStart;

    public int Corner(Vector3 position, Vector3 normal, Vector2 uv = default, float shade = 1)
    {
        _vertices.Add(new(position, normal, uv, shade));
        return _vertices.Count - 1;
    }

    /// <summary>A face, clockwise when seen from outside.</summary>
    public void Triangle(int a, int b, int c)
    {
        _indices.Add((ushort)a);
        _indices.Add((ushort)b);
        _indices.Add((ushort)c);
    }

    /// <summary>Four corners, clockwise when seen from outside.</summary>
    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>All triangles of another mesh, moved, turned or scaled.</summary>
    public MeshBuilder Add(Mesh mesh, Matrix4x4 place)
    {
        var first = _vertices.Count;
        _vertices.EnsureCapacity(first + mesh.Vertices.Length);
        _indices.EnsureCapacity(_indices.Count + mesh.Indices.Length);
        Matrix4x4.Invert(place, out var inverse);
        var turn = Matrix4x4.Transpose(inverse);
        foreach (var vertex in mesh.Vertices)
        {
            _vertices.Add(vertex with
            {
                Position = Vector3.Transform(vertex.Position, place),
                Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, turn)),
            });
        }

        foreach (var index in mesh.Indices)
            _indices.Add((ushort)(first + index));
        return this;
    }

    public MeshBuilder Add(Mesh mesh, float x, float y, float z) => Add(mesh, Matrix4x4.CreateTranslation(x, y, z));

    /// <summary>What came since the last call becomes the part for the next material slot.</summary>
    public MeshBuilder EndPart()
    {
        _parts.Add(new(_partStart, _indices.Count - _partStart));
        _partStart = _indices.Count;
        return this;
    }

    public Mesh Build(string name)
    {
        if (_vertices.Count > ushort.MaxValue + 1)
            throw new InvalidOperationException($"The mesh '{name}' has {_vertices.Count} corners, more than fit");
        if (_parts.Count > 0 && _partStart < _indices.Count)
            EndPart();
        return new(name, _vertices.ToArray(), _indices.ToArray(), _parts.ToArray());
    }
}
