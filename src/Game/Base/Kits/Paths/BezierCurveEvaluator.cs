namespace Oravine.Game.Base.Kits.Paths;

/// <summary>Finds places on a curve by the length of the way. It measures the curve again whenever that has changed.</summary>
public sealed class BezierCurveEvaluator(BezierCurve data)
{
    private readonly List<SegmentData> _calculatedData = [];
    private BezierCurve? _dataFromLastCalculation;
    private float _allLength;

    public float AllLength
    {
        get
        {
            if (_dataFromLastCalculation == null)
                CheckCalculateData();
            return _allLength;
        }
    }

    /// <summary>The place at a part of the length, from 0 to 1, in the curve's own space.</summary>
    public Vector3 EvaluatePosition(float progress)
    {
        CheckCalculateData();
        if (data.Points.Count < 2)
            return data.Points.Count == 0 ? Vector3.Zero : data.Points[0].Point;

        var distance = Math.Clamp(progress, 0f, 1f) * _allLength;
        var start = 0f;
        foreach (var segment in _calculatedData)
        {
            if (distance <= start + segment.Length)
                return segment.EvaluatePosition(segment.Length > 0f ? Math.Clamp((distance - start) / segment.Length, 0f, 1f) : 0f);
            start += segment.Length;
        }

        return data.Points[^1].Point;
    }

    private void CheckCalculateData()
    {
        if (_dataFromLastCalculation?.IsEquals(data) == true)
            return;

        _dataFromLastCalculation = data.Clone();
        _allLength = 0f;
        _calculatedData.Clear();
        for (var i = 0; i < data.Points.Count - 1; i++)
        {
            var segment = new SegmentData(data.Points[i], data.Points[i + 1]);
            _calculatedData.Add(segment);
            _allLength += segment.Length;
        }
    }
}

/// <summary>The way between two anchors, walked in small steps.</summary>
internal sealed class SegmentData
{
    private const int StepsPerSegment = 71;

    private readonly (Vector3 Position, float Progress)[] _steps = new (Vector3, float)[StepsPerSegment];

    public SegmentData(BezierPoint from, BezierPoint to)
    {
        var (p0, p1, p2, p3) = (from.Point, from.TangentOut, to.TangentIn, to.Point);
        var former = p0;
        for (var i = 0; i < StepsPerSegment; i++)
        {
            var t = i * (1f / (StepsPerSegment - 1));
            var (a, b, c) = (Vector3.Lerp(p0, p1, t), Vector3.Lerp(p1, p2, t), Vector3.Lerp(p2, p3, t));
            var point = Vector3.Lerp(Vector3.Lerp(a, b, t), Vector3.Lerp(b, c, t), t);
            Length += Vector3.Distance(former, point);
            _steps[i] = (point, Length);
            former = point;
        }

        if (Length <= 0f)
            return;
        for (var i = 0; i < StepsPerSegment; i++)
            _steps[i].Progress /= Length;
    }

    public float Length { get; }

    public Vector3 EvaluatePosition(float part)
    {
        var next = 1;
        while (next < StepsPerSegment - 1 && part > _steps[next].Progress)
            next++;
        var (from, to) = (_steps[next - 1], _steps[next]);
        var local = from.Progress == to.Progress ? 0f : (part - from.Progress) / (to.Progress - from.Progress);
        return Vector3.Lerp(from.Position, to.Position, Math.Clamp(local, 0f, 1f));
    }
}
