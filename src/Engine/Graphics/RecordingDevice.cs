using System.Runtime.InteropServices;

namespace Oravine.Engine.Graphics;

/// <summary>A device without a GPU: keeps what was drawn since the last <see cref="Forget"/>, for tests to look at.</summary>
public sealed class RecordingDevice : IGraphicsDevice
{
    private readonly List<Batch> _batches = [];
    private readonly List<MeshBatch> _meshBatches = [];
    private readonly List<Vertex2D> _vertices = [];
    private readonly List<MeshInstance> _instances = [];

    public readonly record struct Batch(DrawState State, int FirstVertex, int VertexCount, int TriangleCount);

    public readonly record struct MeshBatch(MeshState State, int FirstInstance, int InstanceCount);

    public IReadOnlyList<Batch> Batches => _batches;

    public IReadOnlyList<MeshBatch> MeshBatches => _meshBatches;

    public DeviceView View { get; private set; }

    public Color? Background { get; private set; }

    public ReadOnlySpan<Vertex2D> VerticesOf(in Batch batch) =>
        CollectionsMarshal.AsSpan(_vertices).Slice(batch.FirstVertex, batch.VertexCount);

    public ReadOnlySpan<MeshInstance> InstancesOf(in MeshBatch batch) =>
        CollectionsMarshal.AsSpan(_instances).Slice(batch.FirstInstance, batch.InstanceCount);

    public void Forget()
    {
        _batches.Clear();
        _meshBatches.Clear();
        _vertices.Clear();
        _instances.Clear();
    }

    public void Look(in DeviceView view) => View = view;

    public void Clear(Color? color) => Background = color ?? Background;

    public void Draw(in DrawState state, ReadOnlySpan<Vertex2D> vertices, ReadOnlySpan<ushort> indices)
    {
        _batches.Add(new(state, _vertices.Count, vertices.Length, indices.Length / 3));
        _vertices.AddRange(vertices);
    }

    public void Draw(in MeshState state, ReadOnlySpan<MeshInstance> instances)
    {
        _meshBatches.Add(new(state, _instances.Count, instances.Length));
        _instances.AddRange(instances);
    }

    public byte[] ReadPixels(int width, int height) => new byte[width * height * 4];
}
