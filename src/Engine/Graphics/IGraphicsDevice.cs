using System.Numerics;

namespace Oravine.Engine.Graphics;

/// <summary>How the next shapes are put on the picture.</summary>
/// <param name="Texture">What the shapes are filled with.</param>
/// <param name="Clip">The part of the target that may change, in pixels from its lower left corner; null for all of it.</param>
/// <param name="DepthTest">Whether solid bodies in front of the shapes hide them.</param>
public readonly record struct DrawState(Texture Texture, Rect? Clip, bool DepthTest);

/// <summary>What a camera sees and where it puts it.</summary>
/// <param name="Area">The part of the target it draws to, in pixels from the lower left corner.</param>
public readonly record struct DeviceView(Matrix4x4 View, Matrix4x4 Projection, Rect Area);

/// <summary>Where drawing ends: the window's GPU, or a recorder in tests.</summary>
public interface IGraphicsDevice
{
    /// <summary>Everything after this is seen through the given view.</summary>
    void Look(in DeviceView view);

    /// <summary>Fills the view's area with a colour, and always clears the depth.</summary>
    void Clear(Color? color);

    /// <summary>Draws triangles; three indices each.</summary>
    void Draw(in DrawState state, ReadOnlySpan<Vertex2D> vertices, ReadOnlySpan<ushort> indices);
}
