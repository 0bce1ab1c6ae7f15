namespace Oravine.Game.Base.Kits.Paths;

/// <summary>Lets curves end at an object, as it stands when this component is created.</summary>
public sealed class BezierSetLastPointFromTransform : Component
{
    /// <summary>The component's own object when none is set.</summary>
    public SceneObject? Target { get; set; }

    public IReadOnlyList<BezierMoveComponent?> BezierMoveComponents { get; init; } = [];

    public void SetTarget()
    {
        foreach (var component in BezierMoveComponents)
            component?.SetLastPointWorldPos((Target ?? Owner).WorldPosition);
    }

    protected override void OnCreate() => SetTarget();
}
