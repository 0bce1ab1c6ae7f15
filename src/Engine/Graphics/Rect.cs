namespace Oravine.Engine.Graphics;

/// <summary>A rectangle with y upwards: X and Y are its left and lower edge.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Left => X;
    public float Bottom => Y;
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public static Rect Between(float left, float bottom, float right, float top) =>
        new(left, bottom, right - left, top - bottom);

    public static Rect Around(Vector2 center, Vector2 size) =>
        new(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);

    public bool Contains(Vector2 point) =>
        point.X >= Left && point.X < Right && point.Y >= Bottom && point.Y < Top;

    public bool Overlaps(Rect other) =>
        other.Left < Right && other.Right > Left && other.Bottom < Top && other.Top > Bottom;

    /// <summary>What both cover; empty (zero size) when they do not touch.</summary>
    public Rect Intersect(Rect other)
    {
        float left = MathF.Max(Left, other.Left), bottom = MathF.Max(Bottom, other.Bottom);
        return new(left, bottom,
            MathF.Max(0, MathF.Min(Right, other.Right) - left),
            MathF.Max(0, MathF.Min(Top, other.Top) - bottom));
    }

    public Rect Grow(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);
}
