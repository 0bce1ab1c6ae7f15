namespace Oravine.Game.Interface.Widgets;

/// <summary>Shows, fades and sorts the sprites and texts of the world below its object as one.</summary>
public sealed class SpriteRendererGroup : Component
{
    private const float FadeDuration = 1;

    // Each with its own place among the others.
    private readonly List<(Renderer Renderer, int Order)> _renderers = [];
    private Tween? _fade;
    private float _alpha = 1;

    /// <summary>Finds what belongs to the group; for those who added something.</summary>
    public void ReDetectSpriteRenderers()
    {
        var known = _renderers.ToDictionary(entry => entry.Renderer, entry => entry.Order);
        _renderers.Clear();
        foreach (var renderer in Owner.GetAllBelow<Renderer>(inactive: true).Where(renderer => renderer is SpriteRenderer or TextRenderer))
            _renderers.Add((renderer, known.GetValueOrDefault(renderer, renderer.Order)));
    }

    public void SetEnabled(bool isEnabled) => _renderers.ForEach(entry => entry.Renderer.Enabled = isEnabled);

    public void SetAlpha(float alpha)
    {
        _fade?.Kill();
        Show(alpha);
    }

    public Tween FadeIn() => Fade(0, 1);

    /// <summary>From as much as is seen now.</summary>
    public Tween FadeOut() => Fade(_alpha, 0);

    /// <summary>Puts the group at a place in the order of all that is drawn. Inside it the order stays.</summary>
    public void SetSpriteOrders(string sortingLayerName, int order)
    {
        foreach (var (renderer, own) in _renderers)
            (renderer.Layer, renderer.Order) = (sortingLayerName, own + order);
    }

    protected override void OnCreate() => ReDetectSpriteRenderers();

    private Tween Fade(float from, float to)
    {
        SetAlpha(from);
        return _fade = Tween.To(from, to, FadeDuration, Show).LinkTo(this);
    }

    private void Show(float alpha)
    {
        _alpha = alpha;
        foreach (var (renderer, _) in _renderers)
        {
            if (renderer is SpriteRenderer sprite)
                sprite.Color = sprite.Color.WithAlpha(alpha);
            else if (renderer is TextRenderer text)
                text.Color = text.Color.WithAlpha(alpha);
        }
    }
}
