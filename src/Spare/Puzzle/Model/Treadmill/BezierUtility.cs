namespace Oravine.Game.Puzzle.Model.Treadmill;

/// <summary>Measures of a single cubic curve.</summary>
public static class BezierUtility
{
    private const int Samples = 30;

    public static Vector3 CubicBezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        var u = 1f - t;
        return u * u * u * p0 + 3f * u * u * t * p1 + 3f * u * t * t * p2 + t * t * t * p3;
    }

    public static Vector3 CubicBezierDerivative(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        var u = 1f - t;
        return 3f * u * u * (p1 - p0) + 6f * u * t * (p2 - p1) + 3f * t * t * (p3 - p2);
    }

    /// <summary>The length of so many straight pieces along the curve; 0 without any.</summary>
    public static float CalculateArcLength(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, int samples = Samples)
    {
        var length = 0f;
        for (var i = 0; i < samples; i++)
            length += Piece(p0, p1, p2, p3, i, samples);
        return length;
    }

    /// <summary>The curve's parameter where a part of its length is reached.</summary>
    public static float UniformToParametric(
        Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float uniformProgress, float totalLength, int samples = Samples)
    {
        if (uniformProgress <= 0f)
            return 0f;
        if (uniformProgress >= 1f || samples < 1)
            return 1f;

        var rest = uniformProgress * totalLength;
        for (var i = 0; i < samples; i++)
        {
            var piece = Piece(p0, p1, p2, p3, i, samples);
            if (piece >= rest)
                return (i + (piece > 0f ? Math.Clamp(rest / piece, 0f, 1f) : 0f)) / samples;
            rest -= piece;
        }

        return 1f;
    }

    private static float Piece(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, int index, int samples) => Vector3.Distance(
        CubicBezier(p0, p1, p2, p3, (float)index / samples), CubicBezier(p0, p1, p2, p3, (index + 1f) / samples));
}
