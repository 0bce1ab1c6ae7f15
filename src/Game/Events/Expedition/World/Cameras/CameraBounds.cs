namespace Oravine.Game.Events.Expedition.World.Cameras;

/// <summary>Where the camera of a chapter may look.</summary>
/// <param name="HardBounds">Its view never leaves this part of the world.</param>
/// <param name="SoftBoundsWidth">The margin inside, into which the player can push it for a while.</param>
public sealed record RectBounds(Rect HardBounds, float SoftBoundsWidth)
{
    public Rect GetSoftBounds() => HardBounds.Grow(-SoftBoundsWidth);
}

/// <summary>How far the camera may zoom, by half of the height that it shows. Between soft and hard limits it resists.</summary>
public sealed record CameraSizeBounds(float CameraSizeMin = 2, float CameraSizeMinSoft = 3, float CameraSizeMaxSoft = 25, float CameraSizeMax = 30);

/// <param name="BoundsEscape">How far the rectangle stuck out, positive to the right and up.</param>
/// <param name="BoundsEscapeNormalized">The same as a part of the soft margin.</param>
public readonly record struct BoundsResolvingResult(Rect BoundedRect, float BoundsEscapeNormalized, Vector2 BoundsEscape);

/// <summary>Keeps the camera's view inside its limits.</summary>
public sealed class RectBoundsResolver(RectBounds bounds)
{
    private const float LeastEscapeSquared = 1e-10f;

    public RectBounds Bounds { get; set; } = bounds;

    public Rect ResolveRectByHardBounds(Rect targetRect) => Resolve(targetRect, Bounds.HardBounds, out _);

    public BoundsResolvingResult ResolveRectBySoftBounds(Rect targetRect)
    {
        var bounded = Resolve(targetRect, Bounds.GetSoftBounds(), out var escape);

        // Without a margin there is no way to be half out of it.
        var normalized = Bounds.SoftBoundsWidth > 0 ? Math.Clamp(escape.Length() / Bounds.SoftBoundsWidth, 0, 1) : 0;
        return new(bounded, normalized, escape);
    }

    /// <summary>A rectangle that is too large shrinks about its middle and keeps its shape.</summary>
    public static Rect TryClampRectSize(Rect targetRect, Rect bounds)
    {
        var scale = MathF.Max(targetRect.Width / bounds.Width, targetRect.Height / bounds.Height);
        return scale > 1 ? Rect.Around(targetRect.Center, targetRect.Size / scale) : targetRect;
    }

    public static bool IsOutOfBounds(Rect targetRect, Rect bounds, out Vector2 offset)
    {
        offset = new(
            MathF.Max(targetRect.Right - bounds.Right, 0) + MathF.Min(targetRect.Left - bounds.Left, 0),
            MathF.Max(targetRect.Top - bounds.Top, 0) + MathF.Min(targetRect.Bottom - bounds.Bottom, 0));
        return offset.LengthSquared() >= LeastEscapeSquared;
    }

    private static Rect Resolve(Rect target, Rect bounds, out Vector2 escape)
    {
        var clamped = TryClampRectSize(target, bounds);
        if (IsOutOfBounds(clamped, bounds, out escape))
            return clamped with { X = clamped.X - escape.X, Y = clamped.Y - escape.Y };
        escape = Vector2.Zero;
        return clamped;
    }
}

/// <summary>Keeps the camera's zoom inside its limits.</summary>
public sealed class CameraSizeBoundsResolver(CameraSizeBounds bounds)
{
    public CameraSizeBounds Bounds { get; set; } = bounds;

    public float ResolveSizeByHardBounds(float orthogonalSize) => Math.Clamp(orthogonalSize, Bounds.CameraSizeMin, Bounds.CameraSizeMax);

    public float ResolveSizeBySoftBounds(float orthogonalSize) => Math.Clamp(orthogonalSize, Bounds.CameraSizeMinSoft, Bounds.CameraSizeMaxSoft);

    /// <summary>How far a size is on its way from the soft limit to the hard one.</summary>
    /// <param name="escapeValue">How far it is past the soft limit, negative when the view is too small.</param>
    public float GetNormalizedSizeEscape(float cameraSize, out float escapeValue)
    {
        var (soft, hard) = cameraSize < Bounds.CameraSizeMinSoft ? (Bounds.CameraSizeMinSoft, Bounds.CameraSizeMin)
            : cameraSize > Bounds.CameraSizeMaxSoft ? (Bounds.CameraSizeMaxSoft, Bounds.CameraSizeMax)
            : (cameraSize, cameraSize);
        escapeValue = cameraSize - soft;
        return soft == hard ? 0 : Math.Clamp(escapeValue / (hard - soft), 0, 1);
    }
}
