namespace Oravine.Game.Interface.Widgets;

/// <summary>Makes its object larger the nearer two others are to each other, and smaller the further apart they are.</summary>
public sealed class DistanceBasedScaler : Component, ILateUpdate
{
    private SceneObject? _target1;
    private SceneObject? _target2;

    /// <summary>The scale at twice the reference distance and beyond.</summary>
    public Vector3 MinScale { get; init; } = new(0.1f);

    /// <summary>The scale when both stand in one place.</summary>
    public Vector3 MaxScale { get; init; } = new(2);

    /// <summary>The distance at which the scale is 1.</summary>
    public float TargetsDistance { get; set; }

    /// <summary>Takes the distance at the start as the reference.</summary>
    public bool AutoSetTargetsDistance { get; init; } = true;

    public void SetTargets(SceneObject? target1, SceneObject? target2) => (_target1, _target2) = (target1, target2);

    public void LateUpdate()
    {
        if (!_target1.Exists() || !_target2.Exists())
            return;
        var distance = Vector3.Distance(_target1.WorldPosition, _target2.WorldPosition);
        if (TargetsDistance <= 0)
        {
            TargetsDistance = distance;
            return;
        }

        var apart = distance / TargetsDistance - 1;
        var scale = Vector3.Lerp(Vector3.One, apart >= 0 ? MinScale : MaxScale, MathF.Min(MathF.Abs(apart), 1));
        Owner.Scale = Vector3.Max(Vector3.Min(scale, MaxScale), MinScale);
    }

    protected override void OnStart()
    {
        if (AutoSetTargetsDistance && _target1.Exists() && _target2.Exists())
            TargetsDistance = Vector3.Distance(_target1.WorldPosition, _target2.WorldPosition);
    }
}
