namespace Oravine.Game.Interface.Tutorials.Targets;

/// <summary>Moves a pointer to a real control, and after it when the control moves.</summary>
public sealed class TutorialPositionerComponent : TutorialComponentBase, IUpdate
{
    private SceneObject? _targetTransform;
    private Vector3 _currentTargetPosition;
    private Sequence? _moveSequence;

    public Element? TransformToMove { get; init; }

    public float MoveDuration { get; init; }

    public float DelayBeforeMoveAnimaton { get; init; }

    public float DelayAfterMoveAnimaton { get; init; }

    public Ease MoveEase { get; init; } = Ease.Linear;

    /// <summary>Mirrors the pointer for a target with an extra anchor that stands far to the right.</summary>
    public bool ShouldFlipped { get; init; }

    public bool ShouldFollowObject { get; init; } = true;

    /// <summary>Where "far to the right" begins, as a part of the display's width.</summary>
    public float OverflowThresholdMultiplier { get; init; } = 0.55f;

    /// <summary>Ends when the pointer has arrived and rested.</summary>
    public Task MoveToPositionAwaiter()
    {
        if (TransformToMove is not { } pointer)
            Fail("Transform to move is missing on tutorial component");
        else if (!_targetTransform.Exists())
            Fail($"Target transform is null on component with ID: {TutorialObjectId}");
        else
            return Move(pointer, MiddleOf(_targetTransform)).Finished();
        return Task.CompletedTask;
    }

    public void Update()
    {
        if (!ShouldFollowObject || _moveSequence == null || !_targetTransform.Exists())
            return;

        // What stands at the origin has not been laid out yet.
        if (MiddleOf(_targetTransform) is var position && position != _currentTargetPosition && position != Vector3.Zero)
            Move(TransformToMove!, position);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (ResolvedTarget() is not { } target)
            return;
        _targetTransform = target.Aim;
        if (_targetTransform == null)
            Fail($"Extra Anchor transform is missing on TutorialObject with ID: {TutorialObjectId}");
        else if (target.WithExtraAnchor && ShouldFlipped && target.Owner.WorldPosition.X / Display.Size.X + 0.5f >= OverflowThresholdMultiplier)
            TransformToMove?.Scale = TransformToMove.Scale with { X = -MathF.Abs(TransformToMove.Scale.X) };
    }

    protected override void OnDestroy() => _moveSequence?.Kill();

    // The pivot of a docked control lies on its edge.
    private static Vector3 MiddleOf(SceneObject target) => target is Element element ? new(element.WorldRect.Center, 0) : target.WorldPosition;

    private Sequence Move(Element pointer, Vector3 position)
    {
        Tweens.Kill(pointer, complete: true);
        _currentTargetPosition = position;
        return _moveSequence = new Sequence().Of(pointer).Unscaled()
            .Interval(DelayBeforeMoveAnimaton)
            .Append(Tween.To(() => pointer.WorldPosition, position, MoveDuration, place => pointer.WorldPosition = place).Ease(MoveEase))
            .Interval(DelayAfterMoveAnimaton);
    }
}
