namespace Oravine.Game.Base.Kits.Paths;

/// <summary>Turns an object the way in which it travels on a curve.</summary>
public sealed class BezierRotationComponent : ProgressComponent
{
    private Vector3? _previousPosition;

    public SceneObject? MoveObject { get; set; }

    public BezierCurveComponent? Curve { get; set; }

    protected override void CheckProgressUpdate()
    {
        if (!MoveObject.Exists() || !Curve.Exists() || !TakeChange())
            return;

        var position = Curve.EvaluatePositionWorldSpace(Progress);
        if (_previousPosition is { } previous && previous != position)
            MoveObject.WorldRotation = Rotations.Look(position - previous);
        _previousPosition = position;
    }
}
