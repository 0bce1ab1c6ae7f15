namespace Oravine.Engine.Graphics;

/// <summary>A device without a GPU: keeps what was drawn since the last <see cref="Forget"/>, for tests to look at.</summary>
public sealed class RecordingDevice : IGraphicsDevice
{
    private readonly List<Batch> batches = [];
    private readonly List<Vertex2D> vertices = [];

    public sealed record Batch(DrawState State, int FirstVertex, int VertexCount, int TriangleCount);

    public IReadOnlyList<Batch> Batches => batches;
    public DeviceView View { get; private set; }
    public Color? Background { get; private set; }

    public ReadOnlySpan<Vertex2D> VerticesOf(Batch batch) =>
        System.Runtime.InteropServices.CollectionsMarshal.AsSpan(vertices).Slice(batch.FirstVertex, batch.VertexCount);

    public void Forget()
    {
        batches.Clear();
        vertices.Clear();
    }

    public void Look(in DeviceView view) => View = view;

    public void Clear(Color? color) => Background = color ?? Background;

    public void Draw(in DrawState state, ReadOnlySpan<Vertex2D> corners, ReadOnlySpan<ushort> indices)
    {
        batches.Add(new(state, vertices.Count, corners.Length, indices.Length / 3));
        vertices.AddRange(corners);
    }
}
