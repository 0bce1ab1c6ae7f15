namespace Oravine.Game.Base.Kits.Paths;

/// <summary>Places an object on a chain of curves; the progress runs from 0 to their number.</summary>
public sealed class MultipleBezierMoveComponent : BezierMoveComponent
{
    private int _shownCurve = -1;

    public IReadOnlyList<BezierCurveComponent> Curves { get; set; } = [];

    public int CurrentCurveIndex => (int)RawProgress;

    /// <summary>Read as the part of the present curve.</summary>
    public override float Progress
    {
        get
        {
            if (CurrentCurveIndex >= Curves.Count)
                return 1f;
            RawProgress = Math.Clamp(RawProgress, 0f, Curves.Count);
            return RawProgress - MathF.Truncate(RawProgress);
        }
        set => base.Progress = value;
    }

    public override void SetMirrorValue(float value)
    {
        foreach (var curve in Curves)
            curve.MirrorValue = value;
    }

    public void SetStartEndWorldPointsForCurve(Vector3 start, Vector3 end, int curveIndex)
    {
        if (curveIndex < 0 || curveIndex >= Curves.Count)
            Log.Error($"There is no curve with index {curveIndex}");
        else
            Curves[curveIndex].SetStartEndWorldPoints(start, end);
    }

    public override void SetPointWorldPosition(int index, Vector3 worldPosition) => Curves[^1].SetPointWorldPosition(index, worldPosition);

    public override void SetLastPointWorldPos(Vector3 worldPosition) =>
        SetPointWorldPosition(Curves[^1].Curve.Points.Count - 1, worldPosition);

    protected override void CheckProgressUpdate()
    {
        // The part of a curve can be the same on two curves, so a change of curves counts as a change of its own.
        var index = Math.Clamp(CurrentCurveIndex, 0, Math.Max(0, Curves.Count - 1));
        if (index != _shownCurve && Curves.Count > 0)
        {
            _shownCurve = index;
            BezierCurveComponent = Curves[index];
            LastUpdateProgress = NeverShown;
        }

        base.CheckProgressUpdate();
    }
}
