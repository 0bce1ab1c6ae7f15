namespace Oravine.Engine.Graphics;

/// <summary>
/// Draws flat shapes in the order of the calls and hands them to the device in as few batches as possible:
/// shapes with the same texture and clip that follow each other become one.
/// </summary>
public sealed class Painter(IGraphicsDevice device) : IQuads
{
    private static readonly ushort[] QuadIndices = [0, 1, 2, 0, 2, 3];

    private readonly Stack<(Rect Area, Fade? Fade)> _clips = new();
    private readonly MeshBatches _meshes = new();
    private Vertex2D[] _vertices = new Vertex2D[4096];
    private ushort[] _indices = new ushort[6144];
    private int _vertexCount, _indexCount;
    private DrawState _state = new(Texture.White, null, false);
    private DeviceView _view;
    private MeshState _lastTransparent;

    /// <summary>Places what follows: from its own space into the world.</summary>
    public Matrix4x4 Transform { get; set; } = Matrix4x4.Identity;

    /// <summary>Multiplies the colours of what follows.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>Whether solid bodies in front of the shapes hide them. Off for the interface.</summary>
    public bool DepthTest
    {
        get => _state.DepthTest;
        set => Switch(_state with { DepthTest = value });
    }

    /// <summary>Recolours grey pictures: their black becomes the first colour, their white the second.</summary>
    public (Color Dark, Color Light)? Tones
    {
        get => _state.Tones;
        set => Switch(_state with { Tones = value });
    }

    /// <summary>Adds the shapes to what lies behind them, as light does.</summary>
    public bool Glows
    {
        get => _state.Glows;
        set => Switch(_state with { Glows = value });
    }

    /// <summary>Draws what follows as if no clip stood.</summary>
    public bool IgnoresClips
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ApplyClip();
        }
    }

    /// <summary>The direction in the world that points to the right on the screen.</summary>
    public Vector3 ScreenRight => new(_view.View.M11, _view.View.M21, _view.View.M31);

    public Vector3 ScreenUp => new(_view.View.M12, _view.View.M22, _view.View.M32);

    /// <summary>The clip rectangle in world units, or null.</summary>
    public Rect? Clip => _clips.TryPeek(out var clip) ? clip.Area : null;

    public void Look(in DeviceView next)
    {
        Flush();
        _view = next;
        device.Look(next);
    }

    public void Clear(Color? color)
    {
        Flush();
        device.Clear(color);
    }

    /// <summary>Limits what follows to a rectangle in world units (and to the clips around it) until <see cref="PopClip"/>.</summary>
    /// <param name="fade">Over which width at the right, and which height at the bottom, the shapes fade out.</param>
    public void PushClip(Rect area, Vector2 fade = default)
    {
        var outer = _clips.TryPeek(out var clip) ? clip.Fade : null;
        _clips.Push((Clip is { } around ? around.Intersect(area) : area, fade == default ? outer : new(area.Right, area.Bottom, fade.X, fade.Y)));
        ApplyClip();
    }

    public void PopClip()
    {
        _clips.Pop();
        ApplyClip();
    }

    /// <summary>How many clips lie inside each other.</summary>
    internal int ClipCount => _clips.Count;

    /// <summary>Back to plain drawing after a shape broke off, inside the clips that stood before it.</summary>
    internal void Recover(int clips)
    {
        while (_clips.Count > clips)
            _clips.Pop();
        ApplyClip();
        Switch(_state with { Tones = null, Glows = false });
    }

    /// <summary>A plain rectangle.</summary>
    public void Quad(Rect area, Color color) => Quad(null, area, color);

    /// <summary>A picture over the whole area.</summary>
    public void Quad(Texture? texture, Rect area, Color color) =>
        Quad(texture, area, Vector2.Zero, Vector2.One, color);

    /// <summary>The part of a picture between two uv corners, the first of them at the area's top left.</summary>
    public void Quad(Texture? texture, Rect area, Vector2 topLeft, Vector2 bottomRight, Color color) => Quad(texture,
        new Vertex2D(new(area.Left, area.Bottom, 0), new(topLeft.X, bottomRight.Y), color),
        new Vertex2D(new(area.Left, area.Top, 0), topLeft, color),
        new Vertex2D(new(area.Right, area.Top, 0), new(bottomRight.X, topLeft.Y), color),
        new Vertex2D(new(area.Right, area.Bottom, 0), bottomRight, color));

    /// <summary>Four free corners: bottom left, top left, top right, bottom right.</summary>
    public void Quad(Texture? texture, in Vertex2D a, in Vertex2D b, in Vertex2D c, in Vertex2D d)
    {
        ReadOnlySpan<Vertex2D> corners = [a, b, c, d];
        Triangles(texture, corners, QuadIndices);
    }

    /// <summary>Any triangles; three indices each. At most 65,536 vertices in one call.</summary>
    public void Triangles(Texture? texture, ReadOnlySpan<Vertex2D> corners, ReadOnlySpan<ushort> order)
    {
        if (!_meshes.IsEmpty)
            _meshes.Draw(device);
        texture ??= Texture.White;
        if (!ReferenceEquals(texture, _state.Texture))
            Switch(_state with { Texture = texture });
        if (_vertexCount + corners.Length > 65536)
            Flush();
        Grow(ref _vertices, _vertexCount + corners.Length);
        Grow(ref _indices, _indexCount + order.Length);

        var transform = Transform;
        var still = transform.IsIdentity;
        var tint = Tint;
        for (var i = 0; i < corners.Length; i++)
        {
            ref readonly var corner = ref corners[i];
            _vertices[_vertexCount + i] = new(
                still ? corner.Position : Vector3.Transform(corner.Position, transform), corner.Uv, corner.Color * tint);
        }
        for (var i = 0; i < order.Length; i++)
            _indices[_indexCount + i] = (ushort)(_vertexCount + order[i]);
        _vertexCount += corners.Length;
        _indexCount += order.Length;
    }

    /// <summary>A body at a place in the world. Solid ones are gathered by look; their depth sorts them.</summary>
    public void Body(in MeshState state, in MeshInstance instance)
    {
        FlushShapes();
        if (state.IsTransparent && state != _lastTransparent)
        {
            _meshes.Draw(device);
            _lastTransparent = state;
        }

        _meshes.Add(state, instance);
    }

    /// <summary>Sends what waits to the device. Needed before anything else draws to it.</summary>
    public void Flush()
    {
        FlushShapes();
        _meshes.Draw(device);
    }

    internal void EndFrame()
    {
        Flush();
        device.Finish();
        _meshes.ForgetIdle();
    }

    private void FlushShapes()
    {
        if (_indexCount > 0)
            device.Draw(_state, _vertices.AsSpan(0, _vertexCount), _indices.AsSpan(0, _indexCount));
        _vertexCount = _indexCount = 0;
    }

    private void ApplyClip()
    {
        (Rect? area, Fade? fade) = !IgnoresClips && _clips.TryPeek(out var clip) ? (ToPixels(clip.Area), clip.Fade) : default((Rect?, Fade?));
        if (fade is var (right, bottom, width, height))
        {
            var corner = ToPixels(new(right - width, bottom, width, height));
            fade = new(corner.Right, corner.Bottom, corner.Width, corner.Height);
        }

        Switch(_state with { Clip = area, Fade = fade });
    }

    private void Switch(in DrawState next)
    {
        if (next == _state)
            return;
        Flush();
        _state = next;
    }

    private Rect ToPixels(Rect area)
    {
        var seen = _view.View * _view.Projection;
        var low = ToPixel(new(area.Left, area.Bottom, 0), seen);
        var high = ToPixel(new(area.Right, area.Top, 0), seen);
        return Rect.Between(MathF.Round(low.X), MathF.Round(low.Y), MathF.Round(high.X), MathF.Round(high.Y));
    }

    /// <summary>How many pixels a unit of the transformed space covers at its origin: the scale to rasterise at.</summary>
    public float PixelsPerUnit
    {
        get
        {
            if (_view.Area.Height <= 0)
                return Display.Scale;
            var seen = Transform * _view.View * _view.Projection;
            var origin = ToPixel(Vector3.Zero, seen);
            return MathF.Max((ToPixel(Vector3.UnitX, seen) - origin).Length(), (ToPixel(Vector3.UnitY, seen) - origin).Length());
        }
    }

    private Vector2 ToPixel(Vector3 point, in Matrix4x4 seen)
    {
        var clip = Vector4.Transform(point, seen);
        return new(
            _view.Area.X + (clip.X / clip.W + 1) / 2 * _view.Area.Width,
            _view.Area.Y + (clip.Y / clip.W + 1) / 2 * _view.Area.Height);
    }

    private static void Grow<T>(ref T[] array, int needed)
    {
        if (needed > array.Length)
            Array.Resize(ref array, Math.Max(needed, array.Length * 2));
    }
}
