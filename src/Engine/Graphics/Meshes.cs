namespace Oravine.Engine.Graphics;

/// <summary>The rounded solids that toys are made of. They stand on the origin's plane, except balls, which hang around it.</summary>
public static class Meshes
{
    /// <summary>A box with rounded edges and corners.</summary>
    /// <param name="steps">Facets from a face to the middle of its edge; 1 is enough for small things.</param>
    /// <param name="withBottom">Things that lie on something need no bottom.</param>
    public static Mesh RoundedBox(Vector3 size, float radius, int steps = 3, bool withBottom = true)
    {
        var half = size / 2;
        radius = MathF.Min(radius, MathF.Min(half.X, MathF.Min(half.Y, half.Z)));
        var builder = new MeshBuilder();
        (Vector3 Out, Vector3 Right, Vector3 Up)[] faces =
        [
            (Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ), (-Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY),
            (Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY),
            (Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), (-Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ),
        ];
        foreach (var (outward, right, up) in withBottom ? faces : faces[..5])
        {
            var columns = Lines(Vector3.Dot(half, Vector3.Abs(right)), radius, steps);
            var rows = Lines(Vector3.Dot(half, Vector3.Abs(up)), radius, steps);
            var top = outward * Vector3.Dot(half, Vector3.Abs(outward));
            var first = -1;
            for (var row = 0; row < rows.Length; row++)
            {
                for (var column = 0; column < columns.Length; column++)
                {
                    var onCube = top + right * columns[column] + up * rows[row];
                    var inside = Vector3.Clamp(onCube, -half + new Vector3(radius), half - new Vector3(radius));
                    var normal = radius > 0 ? Vector3.Normalize(onCube - inside) : outward;
                    var corner = builder.Corner(inside + normal * radius + new Vector3(0, half.Y, 0), normal,
                        new(0.5f + columns[column] / (2 * columns[^1]), 0.5f - rows[row] / (2 * rows[^1])));
                    first = first < 0 ? corner : first;
                }
            }

            AddGrid(builder, first, columns.Length, rows.Length);
        }

        return builder.Build("Rounded box");
    }

    public static Mesh Ball(float radius, int steps = 6)
    {
        var box = RoundedBox(new(radius * 2), radius, steps);
        return new MeshBuilder().Add(box, 0, -radius, 0).Build("Ball");
    }

    /// <summary>An upright cylinder with a rounded upper edge.</summary>
    public static Mesh Cylinder(float radius, float height, float edge = 0, int steps = 8) =>
        Plate(new(radius * 2, height, radius * 2), radius, edge, steps);

    /// <summary>A body turned on a lathe. Its profile is given as (radius, height), from the foot upwards.</summary>
    public static Mesh Lathe(IReadOnlyList<Vector2> profile, int steps = 8)
    {
        var radius = profile.Max(point => point.X);
        return Turned(new(radius * 2), radius, profile.Select(point => new Vector2(radius - point.X, point.Y)).ToList(), steps);
    }

    /// <summary>
    /// A ring that lies flat around the origin, or a part of one with round ends, counted in degrees from the right towards z.
    /// </summary>
    public static Mesh Ring(float radius, float thickness, float arc = 360, int steps = 24, int sides = 12)
    {
        var builder = new MeshBuilder();
        for (var step = 0; step <= steps; step++)
        {
            var (sin, cos) = MathF.SinCos(arc * step / steps * MathF.PI / 180);
            var outward = new Vector3(cos, 0, sin);
            for (var side = 0; side <= sides; side++)
            {
                var (up, away) = MathF.SinCos(side * MathF.Tau / sides);
                var normal = outward * away + Vector3.UnitY * up;
                var corner = builder.Corner(outward * radius + normal * (thickness / 2), normal, new(step / (float)steps, side / (float)sides));
                if (step > 0 && side > 0)
                    builder.Quad(corner - sides - 2, corner - sides - 1, corner, corner - 1);
            }
        }

        if (arc < 360)
        {
            var end = Ball(thickness / 2, steps: 3);
            var (sin, cos) = MathF.SinCos(arc * MathF.PI / 180);
            builder.Add(end, radius, 0, 0).Add(end, radius * cos, 0, radius * sin);
        }

        return builder.Build("Ring");
    }

    /// <summary>A slab with round corners and a rounded upper edge.</summary>
    public static Mesh Plate(Vector3 size, float corner, float edge, int steps = 8)
    {
        var profile = new List<Vector2> { new(0, 0), new(0, size.Y - edge) };
        AddArc(profile, new(edge, size.Y - edge), edge, 180, 90, steps / 2 + 1);
        return Turned(new(size.X, size.Z), corner, profile, steps);
    }

    /// <summary>A slab with a flat hollow inside its rim.</summary>
    /// <param name="rim">The width of the rim, edges included.</param>
    /// <param name="floor">The height of the hollow's ground.</param>
    public static Mesh Dish(Vector3 size, float corner, float edge, float rim, float floor, int steps = 8)
    {
        var profile = new List<Vector2> { new(0, 0), new(0, size.Y - edge) };
        AddArc(profile, new(edge, size.Y - edge), edge, 180, 90, steps / 2 + 1);
        AddArc(profile, new(rim - edge, size.Y - edge), edge, 90, 0, steps / 2 + 1);
        var fillet = MathF.Min(edge, size.Y - edge - floor);
        AddArc(profile, new(rim + fillet, floor + fillet), fillet, 180, 270, steps / 2 + 1);
        return Turned(new(size.X, size.Z), corner, profile, steps);
    }

    /// <summary>
    /// Leads a profile around a rectangle with round corners and closes it with a flat ground. The profile's points
    /// are (distance from the outer edge, height), from outside to inside; sharp bends keep their edge.
    /// </summary>
    public static Mesh Turned(Vector2 size, float corner, IReadOnlyList<Vector2> profile, int steps = 8)
    {
        var builder = new MeshBuilder();
        corner = MathF.Min(corner, MathF.Min(size.X, size.Y) / 2);
        var lowest = profile.Min(point => point.Y);
        var highest = profile.Max(point => point.Y);
        var around = 4 * (steps + 1);

        for (var i = 0; i + 1 < profile.Count; i++)
        {
            var (from, to) = (profile[i], profile[i + 1]);
            if (Vector2.DistanceSquared(from, to) < 1e-10f)
                continue;
            var first = AddRing(from, NormalAt(i, i));
            AddRing(to, NormalAt(i + 1, i));
            for (var k = 0; k < around; k++)
            {
                var next = (k + 1) % around;
                builder.Quad(first + k, first + around + k, first + around + next, first + next);
            }
        }

        var last = AddRing(profile[^1], new(0, 1));
        var middle = builder.Corner(new(0, profile[^1].Y, 0), Vector3.UnitY, new(0.5f, 0.5f), ShadeAt(profile[^1]));
        for (var k = 0; k < around; k++)
            builder.Triangle(middle, last + (k + 1) % around, last + k);
        return builder.Build("Turned");

        // The outline counter-clockwise from above, one arc for each corner.
        int AddRing(Vector2 point, Vector2 normal)
        {
            var ring = -1;
            var inset = point.X;
            for (var quarter = 0; quarter < 4; quarter++)
            {
                var center = new Vector2(
                    (size.X / 2 - corner) * (quarter is 0 or 3 ? 1 : -1), (size.Y / 2 - corner) * (quarter is 0 or 1 ? 1 : -1));
                for (var step = 0; step <= steps; step++)
                {
                    var (sin, cos) = MathF.SinCos((quarter + step / (float)steps) * MathF.PI / 2);
                    var outward = new Vector2(cos, sin);
                    // Beyond the corner's middle the outline has square corners.
                    var radius = MathF.Max(corner - inset, 0);
                    var beyond = MathF.Max(inset - corner, 0);
                    var place = center - new Vector2(MathF.Sign(center.X), MathF.Sign(center.Y)) * beyond + outward * radius;
                    var vertex = builder.Corner(new(place.X, point.Y, place.Y),
                        Vector3.Normalize(new(outward.X * -normal.X, normal.Y, outward.Y * -normal.X)),
                        new(place.X / size.X + 0.5f, 0.5f - place.Y / size.Y), ShadeAt(point));
                    ring = ring < 0 ? vertex : ring;
                }
            }

            return ring;
        }

        // Soft bends share the mean normal of their two sides.
        Vector2 NormalAt(int point, int side)
        {
            var own = SideNormal(side);
            var other = SideNormal(point == side ? side - 1 : side + 1);
            return other == Vector2.Zero || Vector2.Dot(own, other) < 0.6f ? own : Vector2.Normalize(own + other);
        }

        Vector2 SideNormal(int side)
        {
            if (side < 0 || side + 1 >= profile.Count)
                return Vector2.Zero;
            var along = profile[side + 1] - profile[side];
            return along.LengthSquared() < 1e-10f ? Vector2.Zero : Vector2.Normalize(new(-along.Y, along.X));
        }

        // What lies lower than the rim gets less light.
        float ShadeAt(Vector2 point) => highest - lowest < 1e-5f ? 1 : 0.7f + 0.3f * (point.Y - lowest) / (highest - lowest);
    }

    private static void AddArc(List<Vector2> profile, Vector2 center, float radius, float from, float to, int steps)
    {
        for (var step = 0; step <= steps; step++)
        {
            var (sin, cos) = MathF.SinCos((from + (to - from) * step / steps) * MathF.PI / 180);
            profile.Add(center + new Vector2(cos, sin) * radius);
        }
    }

    /// <summary>Where a face is cut: evenly by angle in its rounded edges, not at all between them.</summary>
    private static float[] Lines(float half, float radius, int steps)
    {
        if (radius <= 0)
            return [-half, half];
        var lines = new float[2 * (steps + 1)];
        for (var i = 0; i <= steps; i++)
        {
            var line = half - radius + radius * MathF.Tan(MathF.PI / 4 * i / steps);
            lines[steps + 1 + i] = line;
            lines[steps - i] = -line;
        }

        return lines;
    }

    private static void AddGrid(MeshBuilder builder, int first, int columns, int rows)
    {
        for (var row = 0; row + 1 < rows; row++)
        {
            for (var column = 0; column + 1 < columns; column++)
            {
                var corner = first + row * columns + column;
                builder.Quad(corner, corner + columns, corner + columns + 1, corner + 1);
            }
        }
    }
}
