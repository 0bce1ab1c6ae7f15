namespace Oravine.Game.Base.Common.Flights;

/// <summary>Flies its object from one place to another, or after a target that moves, and changes its size on the way.</summary>
public sealed class GenericAToB : Component
{
    private Tween? _moveTween;
    private Tween? _scaleTween;
    private Vector3 _lastTargetPosition;
    private Vector3 _controlPoint;

    public Task Play(Vector3 startPosition, Vector3 startScale, Vector3 endPosition, Vector3 endScale, GenericAtoBConfig config,
        CancellationToken cancellationToken, Action? callbackOnComplete = null, Action? callbackOnArrived = null)
    {
        if (cancellationToken.IsCancellationRequested)
            return Task.CompletedTask;

        Place(startPosition, startScale, endScale, config);
        var way = CreateMovementPath(startPosition, endPosition, config);
        _moveTween = Owner.MoveAlong(way[1..], config.MoveAnimationData.Duration).Ease(config.MoveAnimationData.Curve)
            .OnComplete(() =>
            {
                if (!cancellationToken.IsCancellationRequested)
                    callbackOnArrived?.Invoke();
            });
        return Finish(config, callbackOnComplete, cancellationToken);
    }

    public Task Play(Vector3 startPosition, Vector3 startScale, SceneObject target, Vector3 endScale, GenericAtoBConfig config,
        CancellationToken cancellationToken, Action? callbackOnComplete = null)
    {
        if (cancellationToken.IsCancellationRequested)
            return Task.CompletedTask;

        Place(startPosition, startScale, endScale, config);
        _lastTargetPosition = target.WorldPosition;
        _controlPoint = GetControlPoint(startPosition, _lastTargetPosition, config);
        _moveTween = Tween.To(0f, 1f, config.MoveAnimationData.Duration, progress => MoveAlongCurve(startPosition, target, config, progress))
            .Ease(config.MoveAnimationData.Curve).Of(Owner);
        return Finish(config, callbackOnComplete, cancellationToken);
    }

    /// <summary>The point towards which the way bends; the middle of a straight one.</summary>
    public static Vector3 GetControlPoint(Vector3 start, Vector3 end, GenericAtoBConfig config)
    {
        var middle = (start + end) / 2f;
        var bend = config.MovementCurveOffset;
        if (!bend.Enabled)
            return middle;

        var offset = Vector2.Lerp(bend.MinPosition, bend.MaxPosition, Math.Clamp(Vector3.Distance(start, end) / bend.Distance, 0f, 1f));
        return middle + new Vector3(end.X < start.X ? -offset.X : offset.X, end.Y < start.Y ? -offset.Y : offset.Y, 0f);
    }

    public static Vector3[] CreateMovementPath(Vector3 start, Vector3 end, GenericAtoBConfig config) =>
        config.MovementCurveOffset.Enabled ? [start, GetControlPoint(start, end, config), end] : [start, end];

    protected override void OnDestroy() => Stop();

    private void MoveAlongCurve(Vector3 start, SceneObject target, GenericAtoBConfig config, float progress)
    {
        if (!target.Exists())
            return;
        var end = target.WorldPosition;
        if (Vector3.DistanceSquared(end, _lastTargetPosition) >= 1e-10f)
        {
            _lastTargetPosition = end;
            _controlPoint = GetControlPoint(start, end, config);
        }

        Owner.WorldPosition = Vector3.Lerp(Vector3.Lerp(start, _controlPoint, progress), Vector3.Lerp(_controlPoint, end, progress), progress);
    }

    private void Place(Vector3 position, Vector3 scale, Vector3 endScale, GenericAtoBConfig config)
    {
        Stop();
        Owner.WorldPosition = position;
        Owner.Scale = scale;
        _scaleTween = Owner.ScaleTo(endScale, config.ScaleAnimationData.Duration).Ease(config.ScaleAnimationData.Curve);
    }

    private async Task Finish(GenericAtoBConfig config, Action? callbackOnComplete, CancellationToken cancellationToken)
    {
        var (move, scale) = (_moveTween, _scaleTween);
        try
        {
            await Wait.Seconds(Math.Max(config.MoveAnimationData.Duration, config.ScaleAnimationData.Duration), cancellationToken);
            // The tweens of this frame come first: it arrives, then it is complete.
            await Wait.LateUpdate(cancellationToken);
        }
        catch (OperationCanceledException)
        {
            move?.Kill();
            scale?.Kill();
            return;
        }

        callbackOnComplete?.Invoke();
    }

    private void Stop()
    {
        _moveTween?.Kill();
        _scaleTween?.Kill();
    }
}
