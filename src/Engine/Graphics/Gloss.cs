namespace Oravine.Engine.Graphics;

/// <summary>A highlight on a flat picture, as if it were domed and lit from between two directions.</summary>
/// <param name="Shininess">From 0.01 for a small bright spot to 1 for a soft sheen.</param>
public readonly record struct Gloss(Vector3 LightUp, Vector3 LightRight, float Shininess)
{
    private const int Steps = 12;
    private const float Dome = 1.4f;
    private const float Brightness = 0.75f;

    private static readonly Vertex2D[] Corners = new Vertex2D[(Steps + 1) * (Steps + 1)];
    private static readonly ushort[] Order = MakeOrder();

    /// <summary>Lays the light over a picture that was drawn there; it shows only where the picture is.</summary>
    internal void Draw(Painter painter, Sprite sprite, Rect area)
    {
        var towardsLight = Vector3.Normalize(LightUp + LightRight);
        if (float.IsNaN(towardsLight.X))
            return;
        // Where the surface looks half way between the light and the player, he sees the light in it.
        var half = Vector3.Normalize(towardsLight + Vector3.UnitZ);
        var sharpness = 4 / Math.Clamp(Shininess, 0.01f, 1);
        var uv = sprite.Outer;
        for (var i = 0; i < Corners.Length; i++)
        {
            var place = new Vector2(i % (Steps + 1), i / (Steps + 1)) / Steps;
            var slope = (place * 2 - Vector2.One) * Dome;
            var light = MathF.Max(Vector3.Dot(Vector3.Normalize(new(slope, 1)), half), 0);
            Corners[i] = new(
                new(area.Left + area.Width * place.X, area.Bottom + area.Height * place.Y, 0),
                new(uv.X + (uv.Z - uv.X) * place.X, uv.W + (uv.Y - uv.W) * place.Y),
                Color.White.WithAlpha(Brightness * MathF.Pow(light, sharpness)));
        }

        var (tones, glows) = (painter.Tones, painter.Glows);
        (painter.Tones, painter.Glows) = ((Color.White, Color.White), true);
        painter.Triangles(sprite.Texture, Corners, Order);
        (painter.Tones, painter.Glows) = (tones, glows);
    }

    private static ushort[] MakeOrder()
    {
        var order = new List<ushort>(Steps * Steps * 6);
        for (var row = 0; row < Steps; row++)
        {
            for (var column = 0; column < Steps; column++)
            {
                var (low, high) = (row * (Steps + 1) + column, (row + 1) * (Steps + 1) + column);
                foreach (var corner in (ReadOnlySpan<int>)[low, high, high + 1, high + 1, low + 1, low])
                    order.Add((ushort)corner);
            }
        }

        return [.. order];
    }
}
