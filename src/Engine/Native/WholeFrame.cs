using System.Runtime.InteropServices;
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Native;

/// <summary>
/// Keeps what a frame draws until the frame is complete, and then gives it to the GPU. Letters and pictures that are new
/// in it reach their textures before anything is drawn with those: a texture that changes in the middle of a frame would
/// have the driver finish, each time, what was drawn before.
/// </summary>
internal sealed class WholeFrame(GpuDevice gpu) : IGraphicsDevice
{
    private readonly List<Call> _calls = [];
    private readonly List<Vertex2D> _vertices = [];
    private readonly List<ushort> _indices = [];
    private readonly List<MeshInstance> _instances = [];

    private enum Kind { Look, Clear, Shapes, Bodies }

    private record struct Call(Kind Kind)
    {
        public DeviceView View;
        public Color? Color;
        public DrawState Shapes;
        public MeshState Bodies;
        /// <summary>Its own vertices or bodies among all that were kept.</summary>
        public Range Parts;
        public Range Indices;
    }

    public void Look(in DeviceView view) => _calls.Add(new(Kind.Look) { View = view });

    public void Clear(Color? color) => _calls.Add(new(Kind.Clear) { Color = color });

    public void Draw(in DrawState state, ReadOnlySpan<Vertex2D> vertices, ReadOnlySpan<ushort> indices) =>
        _calls.Add(new(Kind.Shapes) { Shapes = state, Parts = Keep(_vertices, vertices), Indices = Keep(_indices, indices) });

    public void Draw(in MeshState state, ReadOnlySpan<MeshInstance> instances) =>
        _calls.Add(new(Kind.Bodies) { Bodies = state, Parts = Keep(_instances, instances) });

    public void Finish()
    {
        try
        {
            _calls.RemoveAll(static call => !BringTextures(call));
            foreach (ref readonly var call in CollectionsMarshal.AsSpan(_calls))
                Draw(call);
        }
        finally
        {
            _calls.Clear();
            _vertices.Clear();
            _indices.Clear();
            _instances.Clear();
        }
    }

    public byte[] ReadPixels(int width, int height) => gpu.ReadPixels(width, height);

    private static Range Keep<T>(List<T> kept, ReadOnlySpan<T> added)
    {
        var first = kept.Count;
        kept.AddRange(added);
        return first..kept.Count;
    }

    /// <returns>Whether they are there. A texture that was disposed while something still showed it costs that, and not the frame.</returns>
    private static bool BringTextures(in Call call)
    {
        try
        {
            if (call.Kind == Kind.Shapes)
                GpuTexture.Ready(call.Shapes.Texture);
            if (call.Kind != Kind.Bodies)
                return true;
            GpuTexture.Ready(call.Bodies.Texture);
            if (call.Bodies.Tones is { } tones)
                GpuTexture.Ready(tones);
            return true;
        }
        catch (ObjectDisposedException e)
        {
            Log.Exception(e, "Graphics");
            return false;
        }
    }

    private void Draw(in Call call)
    {
        switch (call.Kind)
        {
            case Kind.Look:
                gpu.Look(call.View);
                break;
            case Kind.Clear:
                gpu.Clear(call.Color);
                break;
            case Kind.Shapes:
                gpu.Draw(call.Shapes, CollectionsMarshal.AsSpan(_vertices)[call.Parts], CollectionsMarshal.AsSpan(_indices)[call.Indices]);
                break;
            default:
                gpu.Draw(call.Bodies, CollectionsMarshal.AsSpan(_instances)[call.Parts]);
                break;
        }
    }
}
