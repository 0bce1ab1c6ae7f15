namespace Oravine.Game.Interface.Widgets;

/// <summary>
/// A slice of a disc, as large as the picture's fill: flat without a sprite, else with the sprite laid over it and lit
/// so that it looks domed.
/// </summary>
public sealed class RadialSlice : Picture
{
    private const int StepsOfWholeDisc = 128;

    // From the middle of the disc to its edge.
    private static readonly float[] Radii = [0, 0.24f, 0.31f, 0.68f, 0.85f, 0.94f, 1];
    private static readonly float[] RadialLight = [0.84f, 0.9f, 1.07f, 1, 0.94f, 0.8f, 0.7f];

    public RadialSlice(string? art = null) : base(art, "RadialSlice") { }

    public RadialSlice(Sprite sprite) : base(sprite) { }

    private float Sweep => FillAmount * MathF.Tau * (FillClockwise ? 1 : -1);

    private float StartAngle => (180 - 90 * FillOrigin) * MathF.PI / 180;

    protected override void Build(PictureMesh mesh, Rect area)
    {
        if (FillAmount <= 0)
            return;
        var steps = (int)MathF.Ceiling(FillAmount * StepsOfWholeDisc);
        if (Shown is { } sprite)
            BuildDome(mesh, area, sprite, steps);
        else
            BuildFan(mesh, area, steps);
    }

    private void BuildFan(PictureMesh mesh, Rect area, int steps)
    {
        mesh.Add(area.Center, Vector2.Zero, Color);
        for (var i = 0; i <= steps; i++)
        {
            mesh.Add(PointAt(area, (float)i / steps, 1), Vector2.Zero, Color);
            if (i > 0)
                mesh.Triangle(0, i, i + 1);
        }
    }

    private void BuildDome(PictureMesh mesh, Rect area, Sprite sprite, int steps)
    {
        // Two narrow columns at each cut are lit differently, as bevelled edges.
        var middle = steps > 5 ? steps - 4 : 1;
        var columns = middle + 5;
        for (var ring = 0; ring < Radii.Length; ring++)
        {
            for (var column = 0; column < columns; column++)
            {
                var (part, light) = ColumnAt(column, middle);
                var point = PointAt(area, part, Radii[ring]);
                mesh.Add(point, UvAt(area, sprite.Outer, point), Lit(light * RadialLight[ring]));
                if (ring == 0 || column == 0)
                    continue;
                var (inner, outer) = ((ring - 1) * columns + column, ring * columns + column);
                mesh.Triangle(inner - 1, outer - 1, outer);
                mesh.Triangle(inner - 1, outer, inner);
            }
        }
    }

    private static (float Part, float Light) ColumnAt(int column, int middle) =>
        column == 0 ? (0, 0.64f) :
        column == 1 ? (0.025f, 1.06f) :
        column == middle + 3 ? (0.975f, 0.88f) :
        column == middle + 4 ? (1, 0.64f) :
        ((column - 2) * 0.86f / middle + 0.07f, 1);

    private Vector2 PointAt(Rect area, float part, float distance)
    {
        var (sin, cos) = MathF.SinCos(StartAngle + Sweep * part);
        return area.Center + new Vector2(sin, cos) * (distance * MathF.Min(area.Width, area.Height) / 2);
    }

    private static Vector2 UvAt(Rect area, Vector4 uv, Vector2 point) => new(
        uv.X + (uv.Z - uv.X) * Part(point.X - area.Left, area.Width),
        uv.W + (uv.Y - uv.W) * Part(point.Y - area.Bottom, area.Height));

    private static float Part(float way, float length) => length > 0 ? Math.Clamp(way / length, 0, 1) : 0;

    private Color Lit(float light) => new(Color.R * light, Color.G * light, Color.B * light, Color.A);
}
