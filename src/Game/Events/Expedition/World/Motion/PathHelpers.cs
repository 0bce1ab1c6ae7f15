namespace Oravine.Game.Events.Expedition.World.Motion;

/// <summary>Hears from the animator of its object.</summary>
public interface IAnimatorEventReceiver
{
    void OnAnimatorEnter();

    void OnAnimatorUpdate();
}

/// <summary>Tells everybody below an animator that it has entered a state, and each frame that it plays.</summary>
public sealed class AnimatorEventSupport : Component, ILateUpdate
{
    private IReadOnlyList<IAnimatorEventReceiver> _targets = [];
    private Animator? _animator;

    public void LateUpdate()
    {
        foreach (var target in _targets)
            target.OnAnimatorUpdate();
    }

    protected override void OnEnable()
    {
        _animator = Get<Animator>();
        _animator?.StateEntered += OnStateEntered;
    }

    protected override void OnDisable() => _animator?.StateEntered -= OnStateEntered;

    private void OnStateEntered(string state)
    {
        // The state that is left ends with a last word.
        LateUpdate();
        _targets = GetAllBelow<IAnimatorEventReceiver>(inactive: true);
        foreach (var target in _targets)
            target.OnAnimatorEnter();
    }
}

/// <summary>Moves something from where it was to a target, as an animation turns its time from 0 to 1.</summary>
public sealed class AnimatorPath(SceneObject? movingTransform) : Component, ILateUpdate
{
    private SceneObject? _targetTransform;
    private Vector3 _startPosition;

    public float CurveTime { get; set; }

    public void SetTargetTransform(SceneObject? target) => _targetTransform = target;

    public void InitializeStartPosition() => _startPosition = movingTransform?.WorldPosition ?? _startPosition;

    public void LateUpdate()
    {
        if (movingTransform.Exists() && _targetTransform.Exists())
            movingTransform.WorldPosition = Vector3.Lerp(_startPosition, _targetTransform.WorldPosition, Math.Clamp(CurveTime, 0, 1));
    }
}

/// <summary>Moves something between two others in an arc, as an animation turns its time.</summary>
public sealed class AnimateToTarget : Component, ILateUpdate
{
    private const float SmallestLength = 1e-5f;

    public Curve DistanceCurve { get; init; } = Curve.Linear();

    public Curve PerpendicularOffsetCurve { get; init; } = new();

    public float PerpendicularMaxOffset { get; init; }

    /// <summary>The offset is meant for a canvas of this scale.</summary>
    public Canvas? CanvasForScaleFactor { get; init; }

    public SceneObject? AnimatedTransform { get; set; }

    public SceneObject? Start { get; set; }

    public SceneObject? End { get; set; }

    public float CurveTime { get; set; }

    public void LateUpdate()
    {
        if (!AnimatedTransform.Exists() || !Start.Exists() || !End.Exists())
            return;
        var (from, way) = (Start.WorldPosition, End.WorldPosition - Start.WorldPosition);
        var length = way.Length();
        var scale = CanvasForScaleFactor.Exists() ? CanvasForScaleFactor.Owner.WorldScale.X : 1;
        var side = length > SmallestLength ? new Vector3(-way.Y, way.X, 0) / length : Vector3.Zero;
        AnimatedTransform.WorldPosition =
            from + way * DistanceCurve.Evaluate(CurveTime) + side * (PerpendicularMaxOffset * PerpendicularOffsetCurve.Evaluate(CurveTime) * scale);
    }
}
