namespace Oravine.Game.Puzzle.Model.Treadmill;

/// <summary>One cubic Bézier curve with its length measured in advance.</summary>
internal readonly struct CurveSegment
{
    private const int Pieces = 30;

    private readonly Vector3 _p0, _p1, _p2, _p3;

    // The length from the start to the end of each piece.
    private readonly float[] _reached = new float[Pieces];

    public CurveSegment(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
    {
        (_p0, _p1, _p2, _p3) = (p0, p1, p2, p3);
        var length = 0f;
        var previous = p0;
        for (var i = 0; i < Pieces; i++)
        {
            var point = PointAt((i + 1f) / Pieces);
            length += Vector3.Distance(previous, point);
            _reached[i] = length;
            previous = point;
        }
    }

    public float Length => _reached[^1];

    public Vector3 PointAt(float t)
    {
        var u = 1f - t;
        return u * u * u * _p0 + 3f * u * u * t * _p1 + 3f * u * t * t * _p2 + t * t * t * _p3;
    }

    /// <summary>The direction of travel; a curve that stands still there has the one from its start to its end.</summary>
    public Vector3 DirectionAt(float t)
    {
        var u = 1f - t;
        var direction = 3f * (u * u * (_p1 - _p0) + 2f * u * t * (_p2 - _p1) + t * t * (_p3 - _p2));
        return direction.LengthSquared() < 0.0001f ? _p3 - _p0 : direction;
    }

    /// <summary>The curve's parameter at a distance from its start.</summary>
    public float ParameterAt(float distance)
    {
        if (distance <= 0f || Length <= 0.0001f)
            return 0f;
        if (distance >= Length)
            return 1f;

        var piece = 0;
        while (_reached[piece] < distance)
            piece++;

        // A piece is so short that it is all but straight: halve it until the distance fits.
        var low = (float)piece / Pieces;
        var high = (piece + 1f) / Pieces;
        var start = PointAt(low);
        var rest = distance - (piece == 0 ? 0f : _reached[piece - 1]);
        for (var i = 0; i < 8; i++)
        {
            var middle = (low + high) / 2f;
            if (Vector3.DistanceSquared(start, PointAt(middle)) < rest * rest)
                low = middle;
            else
                high = middle;
        }
        return (low + high) / 2f;
    }
}
