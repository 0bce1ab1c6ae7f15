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
    public readonly record struct Part(int FirstIndex, int IndexCount);

    public string Name => name;

    public MeshVertex[] Vertices => vertices;

    public ushort[] Indices => indices;

    /// <summary>The part for a material slot; slots beyond the last part draw the whole body again.</summary>
    internal Part PartOf(int slot) => slot < parts.Length ? parts[slot] : new(0, indices.Length);
}
