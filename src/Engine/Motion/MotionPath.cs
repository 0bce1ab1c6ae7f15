/*
 * Turns points into a chain of straight pieces once, in the constructor, and stores the running
 * length up to each point. At finds a distance in that table and blends between its two
 * neighbours, so equal steps of part cover equal distances. A smooth path is sampled first, so its
 * length is that of the pieces, not of the exact curve.
 */
namespace Oravine.Engine.Motion;

public enum PathKind { Linear, Smooth }

/// <summary>A way through points, straight from one to the next or rounded (Catmull-Rom), measured by its length.</summary>
public sealed class MotionPath
{
    private const int SamplesPerSegment = 10;

    private readonly Vector3[] _points;
    private readonly float[] _lengths;

    public MotionPath(IReadOnlyList<Vector3> points, PathKind kind = PathKind.Smooth)
    {
        // With two points the mirrored neighbours would give a straight line anyway, and Round
        // can't take an empty list.
        _points = kind == PathKind.Linear || points.Count < 3 ? [.. points] : Round(points);
        _lengths = new float[_points.Length];
        for (var i = 1; i < _points.Length; i++)
            _lengths[i] = _lengths[i - 1] + Vector3.Distance(_points[i - 1], _points[i]);
    }

    public float Length => _lengths.Length == 0 ? 0f : _lengths[^1];

    /// <summary>The place at a part of the whole length, from 0 to 1.</summary>
    public Vector3 At(float part)
    {
        if (_points.Length == 0)
            return Vector3.Zero;
        var distance = part * Length;
        if (distance <= 0f)
            return _points[0];
        if (distance >= Length)
            return _points[^1];

        // A miss gives the complement of the first larger entry. As distance lies strictly between
        // 0 and Length here, that entry has one before it.
        var index = Array.BinarySearch(_lengths, distance);
        if (index >= 0)
            return _points[index];
        index = ~index;
        return Vector3.Lerp(_points[index - 1], _points[index],
            (distance - _lengths[index - 1]) / (_lengths[index] - _lengths[index - 1]));
    }

    private static Vector3[] Round(IReadOnlyList<Vector3> points)
    {
        var rounded = new List<Vector3> { points[0] };
        for (var i = 0; i < points.Count - 1; i++)
        {
            // The ends lack an outer neighbour, so one is mirrored: 0 and 10 give -10.
            var a = i == 0 ? 2f * points[0] - points[1] : points[i - 1];
            var d = i == points.Count - 2 ? 2f * points[^1] - points[^2] : points[i + 2];
            // Starts at 1, since t = 0 would repeat the point added last; 3 points become 1 + 2 *
            // 10 = 21.
            for (var sample = 1; sample <= SamplesPerSegment; sample++)
                rounded.Add(Between(a, points[i], points[i + 1], d, (float)sample / SamplesPerSegment));
        }

        return [.. rounded];
    }

    private static Vector3 Between(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) => 0.5f * (
        2f * b + (c - a) * t + (2f * a - 5f * b + 4f * c - d) * (t * t) + (3f * b - a - 3f * c + d) * (t * t * t));
}
