using System.Numerics;
using System.Runtime.InteropServices;

namespace Oravine.Engine.Graphics;

/// <summary>A corner of a body. Shade runs from 0 (deep in a corner, where little light comes) to 1 (free).</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshVertex(Vector3 Position, Vector3 Normal, Vector2 Uv, float Shade = 1);

/// <summary>
/// A body made of triangles, clockwise when seen from outside. Its parts are runs of indices, one for each material slot.
/// </summary>
public sealed class Mesh(string name, MeshVertex[] vertices, ushort[] indices, params Mesh.Part[] parts) : DeviceResource
{
    private Part[] _parts = parts.Length > 0 ? parts : [new(0, indices.Length)];

    public readonly record struct Part(int FirstIndex, int IndexCount);

    public string Name => name;

    public MeshVertex[] Vertices { get; private set; } = vertices;

    public ushort[] Indices { get; private set; } = indices;

    public IReadOnlyList<Part> Parts => _parts;

    /// <summary>Grows with each change, so that the device knows when to take the body over again.</summary>
    internal int Version { get; private set; }

    /// <summary>Gives the mesh another shape.</summary>
    public void Replace(MeshVertex[] vertices, ushort[] indices, params Part[] parts)
    {
        Vertices = vertices;
        Indices = indices;
        _parts = parts.Length > 0 ? parts : [new(0, indices.Length)];
        Version++;
    }

    /// <summary>The part for a material slot; slots beyond the last part draw the whole body again.</summary>
    internal Part PartOf(int slot) => slot < _parts.Length ? _parts[slot] : new(0, Indices.Length);
}
