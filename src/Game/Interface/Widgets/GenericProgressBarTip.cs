namespace Oravine.Game.Interface.Widgets;

/// <summary>Something that rides on the growing edge of a filled picture, turned along the arc of a radial one.</summary>
public sealed class GenericProgressBarTip
{
    private const float Degrees = 180 / MathF.PI;

    public SceneObject? TipRect { get; init; }

    /// <summary>Along x and y; on an arc along the tangent and outwards.</summary>
    public Vector2 TipPositionOffset { get; init; }

    /// <summary>Outwards from the arc.</summary>
    public float TipRadialOffset { get; init; }

    /// <summary>Degrees away from the direction of the arc.</summary>
    public float TipRotationOffset { get; init; }

    /// <summary>Degrees on a straight bar.</summary>
    public float TipLinearRotationOffset { get; init; }

    /// <summary>Places the tip for what the picture shows of its fill now.</summary>
    public void UpdateTip(Picture? fillImage)
    {
        // A tip must not move its own picture along.
        if (!fillImage.Exists() || !TipRect.Exists() || fillImage.IsBelow(TipRect))
            return;

        var area = fillImage is GenericSlicedFilledImage sliced && sliced.TryGetSlicedFillRect(out var covered) ? covered : fillImage.PictureArea;
        var amount = fillImage.FillAmount;
        var reversed = fillImage.FillOrigin != 0;
        switch (fillImage.FillMethod)
        {
            case FillMethod.Horizontal:
                var x = area.Left + area.Width * (reversed ? 1 - amount : amount);
                Pose(fillImage, new Vector2(x, area.Center.Y) + TipPositionOffset, TipLinearRotationOffset);
                break;
            case FillMethod.Vertical:
                var y = area.Bottom + area.Height * (reversed ? 1 - amount : amount);
                Pose(fillImage, new Vector2(area.Center.X, y) + TipPositionOffset, TipLinearRotationOffset);
                break;
            default:
                FollowArc(fillImage, area, amount);
                break;
        }
    }

    private void FollowArc(Picture image, Rect area, float amount)
    {
        var arc = FillArc.Of(area, image.FillMethod, image.FillOrigin, image.FillClockwise);
        var direction = image.FillClockwise ? 1 : -1;
        var (sin, cos) = MathF.SinCos((arc.Start + arc.Span * direction * amount) / Degrees);
        var point = arc.Radii * new Vector2(sin, cos);
        var outwards = point.Length() <= 1e-5f ? Vector2.Zero : Vector2.Normalize(point);

        var position = arc.Center + point + outwards * (TipRadialOffset + TipPositionOffset.Y)
            + new Vector2(-outwards.Y, outwards.X) * direction * TipPositionOffset.X;
        var rotation = MathF.Atan2(-outwards.X, outwards.Y) * Degrees - direction * TipRotationOffset;
        Pose(image, position, image.FillClockwise ? rotation : rotation + 180);
    }

    private void Pose(Picture image, Vector2 position, float degrees)
    {
        var world = image.ToWorld(new(position, 0));
        if (Vector3.DistanceSquared(world, TipRect!.WorldPosition) >= 1e-10f)
            TipRect.WorldPosition = world;

        var (sin, cos) = MathF.SinCos(degrees / Degrees);
        var up = Vector3.TransformNormal(new(-sin, cos, 0), image.LocalToWorld);
        if (TipRect.Parent is { } parent)
            up = Vector3.TransformNormal(up, parent.WorldToLocal);
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-up.X, up.Y));
        if (Quaternion.Dot(rotation, TipRect.Rotation) <= 0.999999f)
            TipRect.Rotation = rotation;
    }
}
