using Oravine.Engine.Graphics;
using Raylib_cs;
using Mesh = Oravine.Engine.Graphics.Mesh;

namespace Oravine.Engine.Native;

/// <summary>A mesh in the GPU's memory.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly uint _vertices;
    private readonly uint _indices;

    private GpuMesh(Mesh mesh)
    {
        Rlgl.EnableVertexArray(_array);
        fixed (MeshVertex* vertices = mesh.Vertices)
            _vertices = Rlgl.LoadVertexBuffer(vertices, mesh.Vertices.Length * sizeof(MeshVertex), false);
        VertexLayout.Describe(0, sizeof(MeshVertex), 0, 3, 3, 2, 1);
        VertexLayout.Describe(9, sizeof(MeshVertex), 9 * sizeof(float), 3);
        fixed (ushort* indices = mesh.Indices)
            _indices = Rlgl.LoadVertexBufferElement(indices, mesh.Indices.Length * sizeof(ushort), false);
        for (uint i = 4; i <= 8; i++)
        {
            Rlgl.EnableVertexAttribute(i);
            Rlgl.SetVertexAttributeDivisor(i, 1);
        }
    }

    /// <summary>Makes the mesh the one that is drawn next, bringing it to the GPU when it is new.</summary>
    public static void Use(Mesh mesh)
    {
        ObjectDisposedException.ThrowIf(mesh.IsDisposed, mesh);
        var onDevice = (GpuMesh?)mesh.OnDevice;
        if (onDevice == null)
            mesh.OnDevice = onDevice = new GpuMesh(mesh);
        Rlgl.EnableVertexArray(onDevice._array);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.UnloadVertexBuffer(_indices);
    }
}
