using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Rays of light around a middle. As a few triangles: a picture of that size would take a second to draw.</summary>
public sealed class Rays() : Picture(name: "Rays")
{
    private const int Count = 18;

    // How bright a ray is on its way out.
    private static readonly (float Distance, float Alpha)[] Fading = [(0.01f, 0.3f), (0.5f, 0.14f), (1, 0)];

    protected override void Build(PictureMesh mesh, Rect area)
    {
        var radius = area.Width / 2;
        for (var ray = 0; ray < Count; ray++)
        {
            var (middle, half) = (ray * MathF.Tau / Count, ray % 2 == 0 ? 0.085f : 0.058f);
            var last = -1;
            foreach (var (distance, alpha) in Fading)
            {
                var left = Corner(middle - half, distance, alpha);
                Corner(middle + half, distance, alpha);
                if (last >= 0)
                {
                    mesh.Triangle(last, left, last + 1);
                    mesh.Triangle(last + 1, left, left + 1);
                }

                last = left;
            }
        }

        int Corner(float angle, float distance, float alpha) =>
            mesh.Add(area.Center + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (radius * distance), Vector2.Zero, Color.White.WithAlpha(alpha));
    }
}
