using System.Runtime.InteropServices;
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

/// <summary>The triangles of a picture, in the space of its element.</summary>
public sealed class PictureMesh : IQuads
{
    private readonly List<Vertex2D> _vertices = [];
    private readonly List<ushort> _indices = [];

    public Span<Vertex2D> Vertices => CollectionsMarshal.AsSpan(_vertices);

    public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(_indices);

    /// <summary>How many of the first indices belong to the shadow, which shows the picture in one colour.</summary>
    public int ShadowIndices { get; private set; }

    public Color ShadowColor { get; private set; }

    public void Clear()
    {
        ShadowIndices = 0;
        _vertices.Clear();
        _indices.Clear();
    }

    /// <summary>Adds a corner and returns its number.</summary>
    public int Add(Vector2 position, Vector2 uv, Color color)
    {
        _vertices.Add(new(new(position, 0), uv, color));
        return _vertices.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        _indices.Add((ushort)a);
        _indices.Add((ushort)b);
        _indices.Add((ushort)c);
    }

    /// <summary>Lays a copy of all that is there beneath it, moved and in one colour.</summary>
    public void AddShadow(Vector2 offset, Color color)
    {
        if (color.A <= 0 || _indices.Count == 0 || ShadowIndices > 0 || _vertices.Count > ushort.MaxValue / 2)
            return;
        var corners = _vertices.Count;
        for (var i = 0; i < corners; i++)
        {
            var corner = _vertices[i];
            _vertices.Add(corner with { Position = corner.Position + new Vector3(offset, 0), Color = color.Fade(corner.Color.A) });
        }

        (ShadowIndices, ShadowColor) = (_indices.Count, color);
        _indices.InsertRange(0, _indices);
        for (var i = 0; i < ShadowIndices; i++)
            _indices[i] += (ushort)corners;
    }

    public void Quad(Texture? texture, Rect area, Vector2 topLeft, Vector2 bottomRight, Color color)
    {
        var first = Add(new(area.Left, area.Bottom), new(topLeft.X, bottomRight.Y), color);
        Add(new(area.Left, area.Top), topLeft, color);
        Add(new(area.Right, area.Top), new(bottomRight.X, topLeft.Y), color);
        Add(new(area.Right, area.Bottom), bottomRight, color);
        Triangle(first, first + 1, first + 2);
        Triangle(first + 2, first + 3, first);
    }
}

/// <summary>A component that changes the triangles of the picture it is on, each time they are built.</summary>
public interface IPictureModifier
{
    void Modify(PictureMesh mesh);
}
