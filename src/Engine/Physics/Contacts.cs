/*
 * Works out from geometry alone whether two solids overlap and where a ray enters one. A solid
 * whose Half is zero is handled as a ball, anything else as a box. Find drops distant pairs, then
 * hands the rest to WithBall or Boxes; Enter chooses between EnterBall and EnterBox in the same
 * way. With isFlat, the loops over a box's axes stop after the first two. Nothing is kept between
 * calls.
 */
namespace Oravine.Engine.Physics;

/// <summary>Two solids that overlap.</summary>
/// <param name="Normal">From the first to the second.</param>
internal readonly record struct Contact(Vector3 Normal, float Depth);

internal static class Contacts
{
    public static Contact? Find(in Solid a, in Solid b, bool isFlat)
    {
        var reach = a.Reach + b.Reach;
        if (Vector3.DistanceSquared(a.Center, b.Center) > reach * reach)
            return null;
        if (b.Half == Vector3.Zero)
            return WithBall(a, b, isFlat);
        // WithBall's normal runs from box to ball. When the ball comes first the arguments are
        // swapped, so the normal is turned round to keep pointing from a to b.
        return a.Half == Vector3.Zero ? WithBall(b, a, isFlat) is { } contact ? contact with { Normal = -contact.Normal } : null : Boxes(a, b, isFlat);
    }

    /// <summary>Where a ray enters, and the surface there; none when it misses. A start inside counts as a hit at once.</summary>
    public static (float Distance, Vector3 Normal)? Enter(in Solid solid, Vector3 origin, Vector3 direction, bool isFlat) =>
        solid.Half == Vector3.Zero ? EnterBall(solid, origin, direction) : EnterBox(solid, origin, direction, isFlat);

    /// <summary>
    /// The box may itself be a ball: its nearest point is then its centre. Two balls of radius 1
    /// with centres 1.5 apart give a depth of 2 - 1.5 = 0.5.
    /// </summary>
    private static Contact? WithBall(in Solid box, in Solid ball, bool isFlat)
    {
        var local = box.ToLocal(ball.Center);
        var nearest = Vector3.Clamp(local, -box.Half, box.Half);
        var (away, radius) = (local - nearest, box.Radius + ball.Radius);
        var distance = away.Length();
        if (distance > radius)
            return null;
        if (distance > 1e-6f)
            return new(Vector3.Transform(away / distance, box.Turn), radius - distance);

        // The ball's middle is inside: out by the nearest side.
        var (axis, least) = (0, float.MaxValue);
        // With Half (2, 1, 1), the local point (1.5, 0, 0) has 0.5 left to the x side and 1 to the
        // others, so x wins.
        for (var i = 0; i < (isFlat ? 2 : 3); i++)
        {
            if (box.Half[i] - MathF.Abs(local[i]) is var depth && depth < least)
                (axis, least) = (i, depth);
        }

        var side = Vector3.Zero;
        side[axis] = local[axis] < 0 ? -1 : 1;
        return new(Vector3.Transform(side, box.Turn), radius + least);
    }

    /// <summary>Boxes are apart when some direction has a gap between them. The one with the least overlap is the way out.</summary>
    private static Contact? Boxes(in Solid a, in Solid b, bool isFlat)
    {
        Span<Vector3> own = [Axis(a, 0), Axis(a, 1), Axis(a, 2)], others = [Axis(b, 0), Axis(b, 1), Axis(b, 2)];
        var way = b.Center - a.Center;
        var (normal, least) = (Vector3.Zero, float.MaxValue);
        var count = isFlat ? 2 : 3;
        for (var i = 0; i < count; i++)
        {
            if (!Test(own[i], a, b) || !Test(others[i], a, b))
                return null;
        }

        // Deep boxes may be parted only by a direction square to an edge of each; i / 3 and i % 3
        // run through the nine pairs. Nearly parallel edges have a cross product too short to
        // normalise, so they are passed over.
        for (var i = 0; !isFlat && i < 9; i++)
        {
            var edge = Vector3.Cross(own[i / 3], others[i % 3]);
            if (edge.LengthSquared() > 1e-6f && !Test(Vector3.Normalize(edge), a, b))
                return null;
        }

        // An axis may point either way, so it is flipped where needed to lead from a to b.
        return new(Vector3.Dot(normal, way) < 0 ? -normal : normal, least);

        bool Test(Vector3 axis, in Solid first, in Solid second)
        {
            // Half-widths along the axis less the distance between centres: 1 + 1 - 1.5 = 0.5.
            // Exactly zero still counts as touching.
            var overlap = Extent(first, axis) + Extent(second, axis) - MathF.Abs(Vector3.Dot(way, axis));
            if (overlap < least)
                (normal, least) = (axis, overlap);
            return overlap >= 0;
        }
    }

    private static Vector3 Axis(in Solid box, int index)
    {
        var axis = Vector3.Zero;
        axis[index] = 1;
        return Vector3.Transform(axis, box.Turn);
    }

    /// <summary>
    /// Half the solid's width along a direction, which must have length one or Radius would be out
    /// of scale.
    /// </summary>
    private static float Extent(in Solid box, Vector3 direction)
    {
        var local = Vector3.Transform(direction, Quaternion.Inverse(box.Turn));
        return Vector3.Dot(Vector3.Abs(local), box.Half) + box.Radius;
    }

    private static (float, Vector3)? EnterBall(in Solid ball, Vector3 origin, Vector3 direction)
    {
        var toCenter = ball.Center - origin;
        if (toCenter.LengthSquared() <= ball.Radius * ball.Radius)
            return (0, -direction);
        var nearest = Vector3.Dot(toCenter, direction);
        // Radius squared less the line's squared distance from the centre; negative means a miss.
        // Centre 5 straight ahead, radius 1: nearest is 5, inside is 1, the hit is at 4.
        var inside = ball.Radius * ball.Radius - (toCenter.LengthSquared() - nearest * nearest);
        if (inside < 0 || nearest < 0)
            return null;
        var distance = nearest - MathF.Sqrt(inside);
        return (distance, Vector3.Normalize(origin + direction * distance - ball.Center));
    }

    /// <summary>
    /// The ray is inside between its last entry and its first exit over the axes. From x = -5 along
    /// +x with a half of 1, it enters at 4 and leaves at 6.
    /// </summary>
    private static (float, Vector3)? EnterBox(in Solid box, Vector3 origin, Vector3 direction, bool isFlat)
    {
        var (start, way) = (box.ToLocal(origin), Vector3.Transform(direction, Quaternion.Inverse(box.Turn)));
        var (enter, leave, side) = (0f, float.MaxValue, Vector3.Zero);
        for (var axis = 0; axis < (isFlat ? 2 : 3); axis++)
        {
            // A parallel ray never crosses these two sides, so it misses or this axis sets no
            // limit; dividing by zero is avoided.
            if (way[axis] == 0)
            {
                if (MathF.Abs(start[axis]) > box.Half[axis])
                    return null;
                continue;
            }

            var (low, high) = ((-box.Half[axis] - start[axis]) / way[axis], (box.Half[axis] - start[axis]) / way[axis]);
            if (MathF.Min(low, high) > enter)
            {
                (enter, side) = (MathF.Min(low, high), Vector3.Zero);
                side[axis] = -MathF.Sign(way[axis]);
            }

            leave = MathF.Min(leave, MathF.Max(low, high));
        }

        // A box behind the start has a negative leave, below the initial enter of 0. A start
        // inside never sets side, hence the reversed direction.
        return enter > leave ? null : (enter, side == Vector3.Zero ? -direction : Vector3.Transform(side, box.Turn));
    }
}
