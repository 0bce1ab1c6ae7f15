namespace Oravine.Engine.Maths;

/// <summary>Chance that changes smoothly from place to place, the same for all runs. It repeats after 256 units.</summary>
public static class PerlinNoise
{
    private static readonly byte[] Order = MakeOrder();

    /// <summary>From 0 to 1, and one half at all whole numbers.</summary>
    public static float At(float x, float y)
    {
        var (left, bottom) = (MathF.Floor(x), MathF.Floor(y));
        var (column, row) = ((int)left, (int)bottom);
        var inside = new Vector2(x - left, y - bottom);
        var (across, up) = (Smooth(inside.X), Smooth(inside.Y));
        var low = float.Lerp(Slope(column, row, inside), Slope(column + 1, row, inside - Vector2.UnitX), across);
        var high = float.Lerp(Slope(column, row + 1, inside - Vector2.UnitY), Slope(column + 1, row + 1, inside - Vector2.One), across);
        return Math.Clamp((float.Lerp(low, high, up) + 1) / 2, 0, 1);
    }

    private static float Smooth(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>What a corner adds: it rises in one of eight directions.</summary>
    private static float Slope(int column, int row, Vector2 way)
    {
        var (sin, cos) = MathF.SinCos(Order[(Order[column & 255] + row) & 255] % 8 * MathF.PI / 4);
        return Vector2.Dot(way, new(cos, sin)) * MathF.Sqrt(2);
    }

    private static byte[] MakeOrder()
    {
        var order = new byte[256];
        for (var i = 0; i < order.Length; i++)
            order[i] = (byte)i;
        new Random(1).Shuffle(order);
        return order;
    }
}
