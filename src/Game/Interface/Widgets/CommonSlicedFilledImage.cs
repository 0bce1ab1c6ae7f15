namespace Oravine.Game.Interface.Widgets;

/// <summary>The way in which a fill grows.</summary>
public enum FillDirection
{
    Right = 0,
    Left = 1,
    Up = 2,
    Down = 3,
}

/// <summary>A sliced picture that is filled along a direction; its round ends keep their shape.</summary>
public sealed class CommonSlicedFilledImage(Sprite sprite) : GenericSlicedFilledImage(sprite)
{
    public FillDirection FillDirection
    {
        get => FillMethod == FillMethod.Horizontal
            ? FillOrigin == 0 ? FillDirection.Right : FillDirection.Left
            : FillOrigin == 0 ? FillDirection.Up : FillDirection.Down;
        set => (FillMethod, FillOrigin) = value switch
        {
            FillDirection.Left => (FillMethod.Horizontal, 1),
            FillDirection.Up => (FillMethod.Vertical, 0),
            FillDirection.Down => (FillMethod.Vertical, 1),
            _ => (FillMethod.Horizontal, 0),
        };
    }

    /// <summary>How opaque the picture must be where it is tapped; 0 takes taps on the whole rectangle, more than 1 none.</summary>
    public float AlphaHitTestMinimumThreshold { get; set; }

    public override bool Contains(Vector2 world) => base.Contains(world) && (PointOf(world) is not { } point || IsRaycastLocationValid(point));

    /// <summary>Whether a point of the own rectangle lies on what is seen: on the filled part, and where the picture is opaque enough.</summary>
    public bool IsRaycastLocationValid(Vector2 point)
    {
        if (AlphaHitTestMinimumThreshold <= 0)
            return true;
        if (AlphaHitTestMinimumThreshold > 1)
            return false;
        if (Sprite is not { } sprite)
            return true;

        var (area, border) = (Rect, ShownBorder(sprite));
        var part = (point - new Vector2(area.Left, area.Bottom)) / area.Size;
        var filled = FillMethod == FillMethod.Horizontal ? part.X : part.Y;
        if ((FillOrigin == 1 ? 1 - filled : filled) > FillAmount)
            return false;

        var x = Unstretch(point.X - area.Left, area.Width, border.X, border.Z, sprite.Area.Width, sprite.Border.X, sprite.Border.Z);
        var y = Unstretch(point.Y - area.Bottom, area.Height, border.Y, border.W, sprite.Area.Height, sprite.Border.Y, sprite.Border.W);
        var outer = sprite.Outer;
        return sprite.Texture.AlphaAt(new(float.Lerp(outer.X, outer.Z, x), float.Lerp(outer.W, outer.Y, y))) is not { } alpha || alpha >= AlphaHitTestMinimumThreshold;
    }

    /// <summary>From a place between two borders as they are drawn to the part of the sprite that is seen there, from 0 to 1.</summary>
    private static float Unstretch(float place, float length, float low, float high, float pixels, float lowPixels, float highPixels)
    {
        var pixel = place < low ? place / low * lowPixels
            : length - place < high ? pixels - (length - place) / high * highPixels
            : length - low - high <= 0 ? lowPixels
            : lowPixels + (place - low) / (length - low - high) * (pixels - lowPixels - highPixels);
        return Math.Clamp(pixel / pixels, 0, 1);
    }
}
