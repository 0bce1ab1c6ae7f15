namespace Oravine.Game.Base.Kits.Paths;

/// <summary>Several curves, walked one after another; the progress runs from 0 to their number.</summary>
public sealed class MultipleBezierCurvesComponent : Component
{
    private IReadOnlyList<BezierCurve>? _startingCurves;
    private MirroredCurve[]? _evaluators;
    private float _mirrorValue;

    public IReadOnlyList<BezierCurve> Curves { get; private set; } = [];

    public bool ResetToInitialPathOnDisable { get; init; }

    public bool AutoMirroring { get; init; }

    /// <summary>The camera that sees the curves; the interface's own when none is set.</summary>
    public Camera? Camera { get; set; }

    public int MaximumProgress => Curves.Count;

    public void SetCurves(params BezierCurve[] curves)
    {
        Curves = curves;
        BuildMirrorImages();
    }

    public void SetMirroringValue(float value) => _mirrorValue = value;

    public Vector3 EvaluatePosition(float progress)
    {
        if (Curves.Count == 0)
            return Vector3.Zero;
        _evaluators ??= [.. Curves.Select(curve => new MirroredCurve(curve))];
        var index = (int)progress;
        if (index >= Curves.Count)
            return _evaluators[^1].EvaluatePosition(1f, 0f);
        return index < 0
            ? _evaluators[0].EvaluatePosition(0f, 0f)
            : _evaluators[index].EvaluatePosition(progress % 1f, AutoMirroring ? _mirrorValue : 0f);
    }

    /// <summary>Moves one or both ends of a curve; an unknown curve is passed over.</summary>
    public void SetStartEndWorldPoints(Vector3? start, Vector3? end, int curveIndex)
    {
        if (curveIndex < 0 || curveIndex >= Curves.Count)
            return;
        Curves[curveIndex].SetEnds(start, end);
        BuildMirrorImages();
    }

    public void CopyFrom(MultipleBezierCurvesComponent other) => SetCurves([.. other.Curves.Select(curve => curve.Clone())]);

    protected override void OnStart()
    {
        if (!ResetToInitialPathOnDisable)
            return;
        _startingCurves = [.. Curves.Select(curve => curve.Clone())];
        BuildMirrorImages();
    }

    protected override void OnDisable()
    {
        if (_startingCurves != null)
            SetCurves([.. _startingCurves.Select(curve => curve.Clone())]);
    }

    // An arc that starts at the right edge of the screen is fully mirrored, so it bends inwards.
    private void BuildMirrorImages()
    {
        _evaluators = null;
        if (Curves.Count > 0 && Curves[0].Points is [var first, ..])
            _mirrorValue = Camera?.WorldToViewport(first.Point).X ?? first.Point.X / Display.Size.X + 0.5f;
    }
}
