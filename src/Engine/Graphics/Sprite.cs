namespace Oravine.Engine.Graphics;

/// <summary>A texture, or a part of one, with the measures that it is drawn in.</summary>
public sealed record Sprite(Texture Texture)
{
    /// <summary>The part of the texture in its pixels, y upwards as in all of the game.</summary>
    public Rect Area { get; init; } = new(0, 0, Texture.Width, Texture.Height);

    /// <summary>Edges that keep their size when the sprite is stretched: left, bottom, right, top, in pixels.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Empty edges that were cut away from the picture: left, bottom, right, top, in pixels.</summary>
    public Vector4 Padding { get; init; }

    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>The point that lies on its object when it is drawn in the world, as a fraction of the picture.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>The drawing that this was rasterised from, for those who can show it sharper at another size.</summary>
    public string? Art { get; init; }

    public string Name { get; init; } = Texture.Name;

    /// <summary>The size in world units.</summary>
    public Vector2 Size => Area.Size / PixelsPerUnit;

    public bool HasBorder => Border != Vector4.Zero;

    /// <summary>The uv of the left and top edge, then of the right and bottom edge.</summary>
    public Vector4 Outer => ToUv(Area.Left, Area.Top, Area.Right, Area.Bottom);

    /// <summary>As <see cref="Outer"/>, inside the border.</summary>
    public Vector4 Inner => ToUv(
        Area.Left + Border.X, Area.Top - Border.W, Area.Right - Border.Z, Area.Bottom + Border.Y);

    private Vector4 ToUv(float left, float top, float right, float bottom) => new(
        left / Texture.Width, 1 - top / Texture.Height, right / Texture.Width, 1 - bottom / Texture.Height);
}
