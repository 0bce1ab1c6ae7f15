namespace Oravine.Game.Base.Kits.Paths;

/// <summary>Places an object on a curve.</summary>
public class BezierMoveComponent : ProgressComponent
{
    /// <summary>Raised for each change, also when there is nothing to move yet.</summary>
    public event Action? OnProgressUpdate;

    public BezierCurveComponent? BezierCurveComponent { get; set; }

    public SceneObject? MoveTransform { get; set; }

    /// <summary>Places the object in every frame, for curves that move themselves.</summary>
    public bool ForceUpdateMode { get; set; }

    public BezierCurve? Curve => BezierCurveComponent?.Curve;

    public virtual void SetMirrorValue(float value)
    {
        if (BezierCurveComponent != null)
            BezierCurveComponent.MirrorValue = value;
    }

    public void SetStartEndWorldPointsForCurve(Vector3 start, Vector3 end) => BezierCurveComponent?.SetStartEndWorldPoints(start, end);

    public virtual void SetPointWorldPosition(int index, Vector3 worldPosition) =>
        BezierCurveComponent?.SetPointWorldPosition(index, worldPosition);

    public virtual void SetLastPointWorldPos(Vector3 worldPosition) =>
        BezierCurveComponent?.SetPointWorldPosition(BezierCurveComponent.Curve.Points.Count - 1, worldPosition);

    public Vector3 GetMoveObjectCurrentPosition() =>
        BezierCurveComponent!.Owner.ToWorld(BezierCurveComponent.EvaluatePosition(Progress));

    protected override void CheckProgressUpdate()
    {
        if (!TakeChange(ForceUpdateMode))
            return;
        OnProgressUpdate?.Invoke();
        if (MoveTransform.Exists() && BezierCurveComponent.Exists())
            MoveTransform.WorldPosition = BezierCurveComponent.EvaluatePositionWorldSpace(LastUpdateProgress);
    }
}
