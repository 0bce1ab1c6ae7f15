using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>Lifts an item that is dragged, and brings one that was let go into its cell.</summary>
/// <remarks>The item hangs below its cell already when it sets out, so it ends at the middle of that.</remarks>
public sealed class InteractionComponentView : InitializableComponentView<MoveVisualsConfig>
{
    private MoveVisualsConfig _moveVisualsConfig = new();
    private Tween? _moveTween;

    public ScenarioBase? DragStartScenario { get; init; }

    public ScenarioBase? DragEndScenario { get; init; }

    public Element ItemTransform { get => field ?? (Element)Owner; init; }

    public override void Initialize(MoveVisualsConfig data) => _moveVisualsConfig = data;

    public override void Reset()
    {
        _moveTween?.Kill();
        ResetPosition();
        DragEndScenario.ExecuteSafe();
    }

    /// <summary>The finger takes over from whatever moved the item.</summary>
    public Task PlayDragStartScenario()
    {
        _moveTween?.Kill();
        return DragStartScenario.ExecuteCommandsSafe();
    }

    public Task PlayDragEndScenario() => DragEndScenario.ExecuteCommandsSafe();

    public Task PlayMoveScenario(Vector3 position, CancellationToken token = default) =>
        Move(ItemTransform.MoveToWorld(position, _moveVisualsConfig.Duration), token);

    /// <param name="followTarget">Whether to go after a target that moves meanwhile, as a cell of a scrolling board does.</param>
    public Task PlayMoveScenario(SceneObject target, bool followTarget, CancellationToken token = default)
    {
        if (!followTarget)
            return PlayMoveScenario(target.WorldPosition, token);

        var start = ItemTransform.WorldPosition;
        return Move(Tween.To(0f, 1f, _moveVisualsConfig.Duration, progress => Follow(start, target, progress)), token);
    }

    private void Follow(Vector3 start, SceneObject target, float progress)
    {
        if (target.Exists())
            ItemTransform.WorldPosition = start + (target.WorldPosition - start) * progress;
    }

    private Task Move(Tween tween, CancellationToken token)
    {
        _moveTween?.Kill();
        _moveTween = tween.Of(ItemTransform).OnComplete(ResetPosition);
        if (_moveVisualsConfig.AnimationCurve is { Keys.Count: > 1 } curve)
            tween.Ease(curve);
        return tween.Finished(token);
    }

    private void ResetPosition()
    {
        ItemTransform.Position = Vector3.Zero;
        ItemTransform.Rotation = Quaternion.Identity;
        ItemTransform.Scale = Vector3.One;
    }
}
