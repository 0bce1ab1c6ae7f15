namespace Oravine.Game.Base.Kits.Paths;

/// <summary>A line through anchors, bent by their handles.</summary>
public sealed class BezierCurve(params BezierPoint[] points)
{
    public List<BezierPoint> Points { get; private set; } = [.. points];

    public void SetStartPoint(Vector3 point) => Points[0].Point = point;

    public void SetEndPoint(Vector3 point) => Points[^1].Point = point;

    /// <summary>Gives every anchor the same depth.</summary>
    public void ResetZ(float z)
    {
        foreach (var point in Points)
            point.Point = point.Point with { Z = z };
    }

    /// <summary>Moves one or both ends; the whole curve takes the depth of the end that was moved last.</summary>
    public void SetEnds(Vector3? start, Vector3? end)
    {
        if (start is { } first)
        {
            SetStartPoint(first);
            ResetZ(first.Z);
        }

        if (end is { } last)
        {
            SetEndPoint(last);
            ResetZ(last.Z);
        }
    }

    public bool IsEquals(BezierCurve other)
    {
        if (Points.Count != other.Points.Count)
            return false;
        for (var i = 0; i < Points.Count; i++)
        {
            if (!Points[i].IsEquals(other.Points[i]))
                return false;
        }

        return true;
    }

    public BezierCurve Clone() => new([.. Points.Select(point => point.Clone())]);

    public void CopyFrom(IReadOnlyList<BezierPoint> points) => Points = [.. points.Select(point => point.Clone())];

    /// <summary>The same curve bent to the other side; its ends stay.</summary>
    public BezierCurve Mirror()
    {
        var mirrored = Clone();
        for (var i = 0; i < mirrored.Points.Count; i++)
        {
            var point = mirrored.Points[i];
            point.FlipTangentsX();
            if (i > 0 && i < mirrored.Points.Count - 1)
                point.Point = point.Point with { X = -point.Point.X };
        }

        return mirrored;
    }
}
