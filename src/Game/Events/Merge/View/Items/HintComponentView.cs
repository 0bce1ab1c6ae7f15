namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>Lets an item lean towards its partner and swell, again and again.</summary>
public sealed class HintComponentView : InitializableComponentView<Element, HintVisualsConfig>
{
    private Element? _rectTransform;
    private HintVisualsConfig? _config;
    private Tween? _moveTween;
    private Tween? _scaleTween;
    private Vector3 _basePosition;
    private Vector3 _baseScale;

    public override void Initialize(Element data1, HintVisualsConfig data2) => (_rectTransform, _config) = (data1, data2);

    public override void Reset() => DeactivateHint();

    /// <param name="direction">To the partner on the screen; none at all for an item alone.</param>
    public void ActivateHint(Vector2 direction)
    {
        DeactivateHint();
        if (_rectTransform is not { } item || _config is not { } config)
            return;

        (_basePosition, _baseScale) = (item.Position, item.Scale);
        _scaleTween = item.ScaleTo(config.ScaleMax, config.ScaleAnimationData.Duration).Loops(-1).Ease(config.ScaleAnimationData.Curve);
        var way = direction.Length() <= 0.00001f ? Vector2.Zero : Vector2.Normalize(direction) * config.Amplitude;
        _moveTween = item.MoveToWorld(item.WorldPosition + new Vector3(way, 0), config.MoveAnimationData.Duration)
            .Loops(-1).Ease(config.MoveAnimationData.Curve);
    }

    public void DeactivateHint()
    {
        if (_moveTween == null)
            return;
        _moveTween.Kill();
        _scaleTween?.Kill();
        (_moveTween, _scaleTween) = (null, null);
        (_rectTransform!.Position, _rectTransform.Scale) = (_basePosition, _baseScale);
    }
}
