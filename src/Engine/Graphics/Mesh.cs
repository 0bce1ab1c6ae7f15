using System.Runtime.InteropServices;

namespace Oravine.Engine.Graphics;

/// <summary>A corner of a body.</summary>
/// <param name="Shade">From 0 (deep in a corner, where little light comes) to 1 (free).</param>
/// <param name="Dye">What a colour of its own takes away of red, green and blue; nothing for white.</param>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshVertex(Vector3 Position, Vector3 Normal, Vector2 Uv, float Shade = 1, Vector3 Dye = default);

/// <summary>
/// A body made of triangles, clockwise when seen from outside. Its parts are runs of indices, one for each material slot.
/// </summary>
public sealed class Mesh(string name, MeshVertex[] vertices, ushort[] indices, params Mesh.Part[] parts) : DeviceResource
{
    public readonly record struct Part(int FirstIndex, int IndexCount);

    public string Name => name;

    public MeshVertex[] Vertices { get; private set; } = vertices;

    public ushort[] Indices { get; private set; } = indices;

    /// <summary>Gives the body another form. All who draw it follow.</summary>
    public void Reshape(MeshVertex[] corners, ushort[] triangles)
    {
        (Vertices, Indices) = (corners, triangles);
        LeaveDevice();
    }

    /// <summary>Whether its parts are drawn with materials of their own.</summary>
    public bool HasParts => parts.Length > 1;

    /// <summary>The part for a material slot; slots beyond the last part draw the whole body again.</summary>
    internal Part PartOf(int slot) => slot < parts.Length ? parts[slot] : new(0, Indices.Length);
}
