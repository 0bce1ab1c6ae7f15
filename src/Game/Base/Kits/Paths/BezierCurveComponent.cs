namespace Oravine.Game.Base.Kits.Paths;

/// <summary>A curve that hangs on a scene object, with its mirror image for those who fly to the other side.</summary>
public sealed class BezierCurveComponent : Component
{
    private IReadOnlyList<BezierPoint>? _startingBezierPoints;
    private MirroredCurve? _evaluator;

    public BezierCurve Curve { get; init; } = new();

    public bool ResetToInitialPathOnDisable { get; init; }

    /// <summary>The points are places in the world, not relative to the object.</summary>
    public bool IsWorldSpaceMode { get; init; }

    public bool AutoMirroring { get; init; }

    /// <summary>From the curve (0) to its mirror image (1).</summary>
    public float MirrorValue { get; set; }

    /// <summary>The place at a part of the way in the curve's own space.</summary>
    public Vector3 EvaluatePosition(float progress) =>
        (_evaluator ??= new(Curve)).EvaluatePosition(progress, AutoMirroring ? MirrorValue : 0f);

    public Vector3 EvaluatePositionWorldSpace(float progress) => ToWorld(EvaluatePosition(progress));

    /// <summary>Puts the ends of the curve to places in the world.</summary>
    public void SetStartEndWorldPoints(Vector3 start, Vector3 end)
    {
        var depth = ToCurve(start).Z;
        Curve.SetStartPoint(ToCurve(start));
        Curve.SetEndPoint(ToCurve(end));
        Curve.ResetZ(depth);
        _evaluator = null;
    }

    /// <summary>Moves one anchor to a place in the world; its depth stays.</summary>
    public void SetPointWorldPosition(int index, Vector3 worldPosition)
    {
        if (index < 0 || index >= Curve.Points.Count)
            throw new ArgumentException("Invalid index for choosing a bezier point", nameof(index));
        var point = Curve.Points[index];
        point.Point = Owner.ToLocal(worldPosition) with { Z = point.Point.Z };
        _evaluator = null;
    }

    public Vector3 ToWorld(Vector3 point) => IsWorldSpaceMode ? point : Owner.ToWorld(point);

    protected override void OnStart()
    {
        if (ResetToInitialPathOnDisable)
            _startingBezierPoints = Curve.Clone().Points;
    }

    protected override void OnDisable()
    {
        if (_startingBezierPoints == null)
            return;
        Curve.CopyFrom(_startingBezierPoints);
        _evaluator = null;
    }

    private Vector3 ToCurve(Vector3 world) => IsWorldSpaceMode ? world : Owner.ToLocal(world);
}

/// <summary>Blends a curve with its mirror image.</summary>
internal sealed class MirroredCurve(BezierCurve curve)
{
    private readonly BezierCurveEvaluator _evaluator = new(curve);
    private BezierCurveEvaluator? _mirrored;

    public Vector3 EvaluatePosition(float progress, float mirroring)
    {
        var point = _evaluator.EvaluatePosition(progress);
        if (mirroring <= 0f)
            return point;
        _mirrored ??= new(curve.Mirror());
        return Vector3.Lerp(point, _mirrored.EvaluatePosition(progress), Math.Min(mirroring, 1f));
    }
}
