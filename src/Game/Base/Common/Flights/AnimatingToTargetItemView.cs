using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Base.Common.Flights;

/// <summary>An item that pops up, flies in a bow to its target and shrinks there.</summary>
public sealed class AnimatingToTargetItemView : Component
{
    private Tween? _moveTween;

    public Curve AnimationCurve { get; init; } = Curve.EaseInOut();

    public float DelayBeforeAnimating { get; init; }

    public float MoveDuration { get; init; } = 1f;

    public float ScaleUpDuration { get; init; } = 0.2f;

    public float ScaleDownDuration { get; init; } = 0.2f;

    public float ScaleBeforeDownDelay { get; init; } = 0.5f;

    /// <summary>How far the middle of the way lies beside the straight line.</summary>
    public float CurveXPosition { get; set; } = 2f;

    public float CurveYPosition { get; init; }

    public string DisplayTextPrefix { get; init; } = "X";

    public LocalizedText? DisplayText { get; init; }

    public ScenarioBase? OnStartAnimationScenario { get; init; }

    public void SetDisplayText(string text) => DisplayText?.SetNonLocalizedText(DisplayTextPrefix + text);

    /// <summary>Starts the flight and waits for nothing; the callback gets the item when it has arrived.</summary>
    public void AnimateItemToTarget(Vector3 spawnPosition, Vector3 targetPosition, bool withScaleUpAndDown,
        Action<SceneObject>? callbackOnComplete, Vector3 targetScale = default) =>
        Animate(spawnPosition, targetPosition, withScaleUpAndDown, callbackOnComplete, targetScale).Forget();

    private async Task Animate(Vector3 spawn, Vector3 target, bool withScaleUpAndDown, Action<SceneObject>? callbackOnComplete, Vector3 targetScale)
    {
        _moveTween?.Kill();
        Owner.WorldPosition = spawn with { Z = target.Z };
        var scale = Owner.Scale;
        OnStartAnimationScenario.ExecuteScenarioWithToken(DestroyToken).Forget();
        await Wait.Seconds(DelayBeforeAnimating, DestroyToken);

        if (withScaleUpAndDown)
        {
            Owner.Scale = Vector3.Zero;
            Owner.ScaleTo(scale, ScaleUpDuration).OnComplete(() =>
                Tween.Call(ScaleBeforeDownDelay, () => Owner.ScaleTo(targetScale, ScaleDownDuration)).Unscaled().Of(Owner));
        }

        var middle = (spawn + target) / 2f + new Vector3(CurveXPosition, CurveYPosition, 0f);
        _moveTween = Owner.MoveAlong([middle with { Z = target.Z }, target], MoveDuration).Ease(AnimationCurve)
            .OnComplete(() => callbackOnComplete?.Invoke(Owner));
    }
}
