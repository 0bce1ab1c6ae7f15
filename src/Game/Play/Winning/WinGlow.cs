namespace Oravine.Game.Play.Winning;

/// <summary>Light around the element's middle that fades into the dark, however wide the window is.</summary>
public sealed class WinGlow() : Picture(name: "Glow")
{
    private const int Sides = 64;

    private static readonly (float Radius, Color Color)[] Rings =
    [
        (0, Color.Hex("#BCABF1")), (450, Color.Hex("#9481D2")), (930, Color.Hex("#6855B0")), (1500, Color.Hex("#3F3079")), (6000, Color.Hex("#3F3079")),
    ];

    protected override void Build(PictureMesh mesh, Rect area)
    {
        for (var ring = 0; ring < Rings.Length; ring++)
        {
            var (radius, color) = Rings[ring];
            for (var side = 0; side < Sides; side++)
            {
                var angle = side * MathF.Tau / Sides;
                var corner = mesh.Add(area.Center + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius, Vector2.Zero, color);
                if (ring == 0)
                    continue;
                var next = side == Sides - 1 ? corner - side : corner + 1;
                mesh.Triangle(corner - Sides, corner, next);
                mesh.Triangle(corner - Sides, next, next - Sides);
            }
        }
    }
}
