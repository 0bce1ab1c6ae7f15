namespace Oravine.Engine.Motion;

/// <summary>A point of a curve with the slopes at which the curve comes in and goes out.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn = 0f, float SlopeOut = 0f);

/// <summary>A drawn curve through keys (cubic Hermite); before the first and after the last key it is level.</summary>
public sealed class Curve
{
    private readonly CurveKey[] _keys;

    public Curve(params CurveKey[] keys) => _keys = [.. keys.OrderBy(key => key.Time)];

    public IReadOnlyList<CurveKey> Keys => _keys;

    public static Curve EaseInOut(float fromTime = 0f, float from = 0f, float toTime = 1f, float to = 1f) =>
        new(new CurveKey(fromTime, from), new CurveKey(toTime, to));

    public static Curve Linear(float fromTime = 0f, float from = 0f, float toTime = 1f, float to = 1f) =>
        Through((fromTime, from), (toTime, to));

    /// <summary>Straight lines from point to point.</summary>
    public static Curve Through(params (float Time, float Value)[] points)
    {
        float Slope(int i) => i < 0 || i >= points.Length - 1 || points[i + 1].Time <= points[i].Time
            ? 0f
            : (points[i + 1].Value - points[i].Value) / (points[i + 1].Time - points[i].Time);

        return new([.. points.Select((point, i) => new CurveKey(point.Time, point.Value, Slope(i - 1), Slope(i)))]);
    }

    /// <summary>A smooth line through the points, level at both ends.</summary>
    public static Curve Smooth(params (float Time, float Value)[] points)
    {
        float Slope(int i) => i == 0 || i == points.Length - 1
            ? 0f
            : (points[i + 1].Value - points[i - 1].Value) / (points[i + 1].Time - points[i - 1].Time);

        return new([.. points.Select((point, i) => new CurveKey(point.Time, point.Value, Slope(i), Slope(i)))]);
    }

    public float Evaluate(float time)
    {
        if (_keys.Length == 0)
            return 0f;
        if (time <= _keys[0].Time)
            return _keys[0].Value;
        if (time >= _keys[^1].Time)
            return _keys[^1].Value;

        var next = 1;
        while (_keys[next].Time <= time)
            next++;
        ref readonly var a = ref _keys[next - 1];
        ref readonly var b = ref _keys[next];

        var span = b.Time - a.Time;
        // An endless slope makes a step.
        if (float.IsInfinity(a.SlopeOut) || float.IsInfinity(b.SlopeIn))
            return a.Value;
        var t = (time - a.Time) / span;
        var t2 = t * t;
        var t3 = t2 * t;
        return (2f * t3 - 3f * t2 + 1f) * a.Value + (t3 - 2f * t2 + t) * span * a.SlopeOut +
               (3f * t2 - 2f * t3) * b.Value + (t3 - t2) * span * b.SlopeIn;
    }
}
