using Oravine.Engine.Graphics;
using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>
/// GPU buffers for shapes that are new in each frame. They are filled one after another in turn, so that the GPU may
/// still read from the last ones while the next is written.
/// </summary>
internal sealed unsafe class VertexStream
{
    private const int VerticesInBuffer = 65536, IndicesInBuffer = 131072;

    private readonly Buffer?[] _buffers = new Buffer[4];
    private readonly ushort[] _shifted = new ushort[IndicesInBuffer];
    private int _current;
    private int _vertexCount;
    private int _indexCount;

    private sealed class Buffer
    {
        public readonly uint Array = Rlgl.LoadVertexArray();
        public readonly uint Vertices;
        public readonly uint Indices;

        public Buffer()
        {
            Rlgl.EnableVertexArray(Array);
            Vertices = Rlgl.LoadVertexBuffer(null, VerticesInBuffer * sizeof(Vertex2D), true);
            VertexLayout.Describe(0, sizeof(Vertex2D), 0, 3, 2, 4);
            Indices = Rlgl.LoadVertexBufferElement(null, IndicesInBuffer * sizeof(ushort), true);
        }
    }

    /// <summary>Each frame begins a new buffer: the GPU may be busy with that of the last one.</summary>
    public void Turn()
    {
        _current = (_current + 1) % _buffers.Length;
        _vertexCount = _indexCount = 0;
    }

    public void Draw(ReadOnlySpan<Vertex2D> vertices, ReadOnlySpan<ushort> indices)
    {
        while (indices.Length > IndicesInBuffer)
        {
            const int most = IndicesInBuffer / 3 * 3;
            Draw(vertices, indices[..most]);
            indices = indices[most..];
        }

        if (_vertexCount + vertices.Length > VerticesInBuffer || _indexCount + indices.Length > IndicesInBuffer)
            Turn();

        for (var i = 0; i < indices.Length; i++)
            _shifted[i] = (ushort)(indices[i] + _vertexCount);

        var buffer = _buffers[_current] ??= new();
        Rlgl.EnableVertexArray(buffer.Array);
        fixed (Vertex2D* data = vertices)
            Rlgl.UpdateVertexBuffer(buffer.Vertices, data, vertices.Length * sizeof(Vertex2D), _vertexCount * sizeof(Vertex2D));
        fixed (ushort* data = _shifted)
            Rlgl.UpdateVertexBufferElements(buffer.Indices, data, indices.Length * sizeof(ushort), _indexCount * sizeof(ushort));
        Rlgl.DrawVertexArrayElements(_indexCount, indices.Length, null);
        _vertexCount += vertices.Length;
        _indexCount += indices.Length;
    }
}
