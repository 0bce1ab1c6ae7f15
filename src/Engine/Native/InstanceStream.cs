using Oravine.Engine.Graphics;
using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>As <see cref="VertexStream"/>, for the places and colours of bodies.</summary>
internal sealed unsafe class InstanceStream
{
    private const int InstancesInBuffer = 16384;

    private readonly uint[] _buffers = new uint[3];
    private int _current;
    private int _count;

    public void Turn()
    {
        _current = (_current + 1) % _buffers.Length;
        _count = 0;
    }

    /// <summary>Draws a run of the current mesh's triangles once for each instance.</summary>
    public void Draw(Graphics.Mesh.Part part, ReadOnlySpan<MeshInstance> instances)
    {
        while (instances.Length > 0)
        {
            if (_count == InstancesInBuffer)
                Turn();

            if (_buffers[_current] == 0)
                _buffers[_current] = Rlgl.LoadVertexBuffer(null, InstancesInBuffer * sizeof(MeshInstance), true);

            var now = instances[..Math.Min(instances.Length, InstancesInBuffer - _count)];
            var offset = _count * sizeof(MeshInstance);
            fixed (MeshInstance* data = now)
                Rlgl.UpdateVertexBuffer(_buffers[_current], data, now.Length * sizeof(MeshInstance), offset);
            Rlgl.EnableVertexBuffer(_buffers[_current]);
            VertexLayout.Describe(4, sizeof(MeshInstance), offset, 4, 4, 4, 4, 4);
            Rlgl.DrawVertexArrayElementsInstanced(part.FirstIndex, part.IndexCount, null, now.Length);
            _count += now.Length;
            instances = instances[now.Length..];
        }
    }
}
