using Oravine.Engine.Graphics;
using Raylib_cs;
using Color = Oravine.Engine.Graphics.Color;

namespace Oravine.Engine.Native;

/// <summary>Draws with the GPU. Needs an open window.</summary>
internal sealed class GpuDevice
{
    private readonly Shader _flat = new("flat", Shaders.FlatVertex, Shaders.FlatFragment);
    private readonly Shader _body = new("body", Shaders.BodyVertex, Shaders.BodyFragment);
    private readonly VertexStream _shapes = new();
    private readonly InstanceStream _bodies = new();
    private Matrix4x4 _seen = Matrix4x4.Identity;
    private Vector3 _eye;
    private Vector3 _farEye;
    private Rect _area;
    private bool _flatIsReady;
    private bool _bodyIsReady;

    /// <summary>Sets what stays the same for a whole frame; the window library may have changed it.</summary>
    public void Begin()
    {
        DeviceResource.FreeDiscarded();
        _shapes.Turn();
        _bodies.Turn();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthMask();
    }

    /// <summary>Leaves the GPU as the window library expects it.</summary>
    public void End()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.SetCullFace(1);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableScissorTest();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    public void Look(in DeviceView view)
    {
        _area = view.Area;
        Rlgl.Viewport((int)view.Area.X, (int)view.Area.Y, (int)view.Area.Width, (int)view.Area.Height);
        // The projections put depth between 0 and 1, OpenGL wants it between -1 and 1.
        var depth = Matrix4x4.Identity with { M33 = 2, M43 = -1 };
        _seen = view.View * view.Projection * depth;
        _eye = Matrix4x4.Invert(view.View, out var back) ? back.Translation : Vector3.Zero;
        _farEye = -new Vector3(view.View.M13, view.View.M23, view.View.M33);
        _flatIsReady = _bodyIsReady = false;
    }

    public void Clear(Color? color)
    {
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthMask();
        var fill = color ?? Color.Clear;
        Rlgl.ColorMask(color != null, color != null, color != null, color != null);
        Rlgl.ClearColor(ToByte(fill.R), ToByte(fill.G), ToByte(fill.B), ToByte(fill.A));
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    public void Draw(in DrawState state, ReadOnlySpan<Vertex2D> vertices, ReadOnlySpan<ushort> indices)
    {
        if (state.Clip is { } clip)
        {
            var inside = clip.Intersect(_area);
            if (inside.Width <= 0 || inside.Height <= 0)
                return;
            Rlgl.EnableScissorTest();
            Rlgl.Scissor((int)inside.X, (int)inside.Y, (int)inside.Width, (int)inside.Height);
        }
        else
        {
            Rlgl.DisableScissorTest();
        }

        _flat.Use();
        if (!_flatIsReady)
        {
            _flatIsReady = true;
            _flat.Set("seen", _seen);
            _flat.Set("picture", 0);
        }

        // Colours are premultiplied: one that covers nothing is added to what is behind it.
        _flat.Set("cover", state.Glows ? 0f : 1f);
        _flat.Set("fade", state.Fade is var (right, bottom, width, height) ? new(right, bottom, width, height) : Vector4.Zero);
        _flat.Set("recolor", state.Tones == null ? 0 : 1);
        if (state.Tones is var (dark, light))
        {
            _flat.Set("dark", ToVector(dark));
            _flat.Set("light", ToVector(light));
        }

        UseDepth(state.DepthTest, false);
        Rlgl.DisableBackfaceCulling();
        UseTexture(0, state.Texture);
        _shapes.Draw(vertices, indices);
    }

    public void Draw(in MeshState state, ReadOnlySpan<MeshInstance> instances)
    {
        _body.Use();
        if (!_bodyIsReady)
        {
            _bodyIsReady = true;
            _body.Set("seen", _seen);
            _body.Set("eye", _eye);
            _body.Set("farEye", _farEye);
            _body.Set("picture", 0);
            _body.Set("tones", 1);
        }

        _body.Set("shading", (int)state.Shading);
        _body.Set("toned", state.Tones == null ? 0 : 1);
        UseTexture(1, state.Tones ?? Graphics.Texture.White);
        UseTexture(0, state.Texture);

        Rlgl.DisableScissorTest();
        UseDepth(true, !state.IsTransparent);
        // Bodies are clockwise from outside. A rim is the far side of a slightly larger body.
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(state.Shading == Shading.Outline ? 1 : 0);
        GpuMesh.Use(state.Mesh);
        _bodies.Draw(state.Mesh.PartOf(state.Slot), instances);
    }

    public unsafe byte[] ReadPixels(int width, int height)
    {
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var copy = new ReadOnlySpan<byte>(pixels, width * height * 4).ToArray();
        Raylib.MemFree(pixels);
        return copy;
    }

    private static void UseDepth(bool test, bool write)
    {
        if (test)
            Rlgl.EnableDepthTest();
        else
            Rlgl.DisableDepthTest();
        if (write)
            Rlgl.EnableDepthMask();
        else
            Rlgl.DisableDepthMask();
    }

    private static void UseTexture(int slot, Graphics.Texture texture)
    {
        var id = GpuTexture.Ready(texture);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(id);
    }

    private static byte ToByte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);

    private static Vector4 ToVector(Color color) => new(color.R, color.G, color.B, color.A);
}
