using System.Runtime.InteropServices;

namespace Oravine.Engine.Graphics;

/// <summary>How the next flat shapes are put on the picture.</summary>
/// <param name="Texture">What the shapes are filled with.</param>
/// <param name="Clip">The part of the target that may change, in pixels from its lower left corner; null for all of it.</param>
/// <param name="DepthTest">Whether solid bodies in front of the shapes hide them.</param>
/// <param name="Tones">Recolours a grey picture: its black becomes the first colour, its white the second.</param>
/// <param name="Glows">Adds the shapes to what lies behind them, as light does.</param>
/// <param name="Fade">Where the shapes fade out, in pixels of the target; null for nowhere.</param>
public readonly record struct DrawState(
    Texture Texture, Rect? Clip, bool DepthTest, (Color Dark, Color Light)? Tones = null, bool Glows = false, Fade? Fade = null);

/// <summary>The right and the lower edge of a window whose content goes on behind them, and the stretches before them in which it fades out.</summary>
public readonly record struct Fade(float Right, float Bottom, float Width, float Height);

/// <summary>What the bodies of one batch have in common.</summary>
public readonly record struct MeshState(
    Mesh Mesh, int Slot, Shading Shading, bool IsTransparent, Texture Texture, Texture? Tones);

/// <summary>One body of a batch: the columns of its matrix, its colour, and one more value that its shading reads.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly struct MeshInstance(in Matrix4x4 place, Color color, Vector4 extra)
{
    public readonly Vector4 X = new(place.M11, place.M21, place.M31, place.M41);
    public readonly Vector4 Y = new(place.M12, place.M22, place.M32, place.M42);
    public readonly Vector4 Z = new(place.M13, place.M23, place.M33, place.M43);
    public readonly Color Color = color;
    public readonly Vector4 Extra = extra;
}

/// <summary>What a camera sees and where it puts it.</summary>
/// <param name="Area">The part of the target it draws to, in pixels from the lower left corner.</param>
public readonly record struct DeviceView(Matrix4x4 View, Matrix4x4 Projection, Rect Area);

/// <summary>Where drawing ends: the window's GPU, or a recorder in tests.</summary>
public interface IGraphicsDevice
{
    /// <summary>Everything after this is seen through the given view.</summary>
    void Look(in DeviceView view);

    /// <summary>Fills the view's area with a colour, if there is one, and always forgets the depth.</summary>
    void Clear(Color? color);

    /// <summary>Draws flat triangles; three indices each.</summary>
    void Draw(in DrawState state, ReadOnlySpan<Vertex2D> vertices, ReadOnlySpan<ushort> indices);

    /// <summary>Draws the same body at many places.</summary>
    void Draw(in MeshState state, ReadOnlySpan<MeshInstance> instances);

    /// <summary>The frame is complete.</summary>
    void Finish() { }

    /// <summary>What has been drawn, as RGBA with the top row first.</summary>
    byte[] ReadPixels(int width, int height);
}
