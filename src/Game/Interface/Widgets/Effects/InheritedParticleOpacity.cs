namespace Oravine.Game.Interface.Widgets.Effects;

/// <summary>Lets the particles here and below fade earlier than the elements around them, which they would outshine.</summary>
/// <param name="exponent">How much earlier; 0 for not at all.</param>
public sealed class InheritedParticleOpacity(float exponent = 2) : Component, ILateUpdate
{
    private readonly List<(Element Group, float Alpha)> _effects = [];

    /// <summary>To be called when particles were added below.</summary>
    public void Refresh()
    {
        Restore();
        if (exponent <= 0)
            return;
        foreach (var effect in GetAllBelow<ParticleElement>(inactive: true))
            _effects.Add((effect, effect.Alpha));
        Apply();
    }

    public void LateUpdate() => Apply();

    protected override void OnEnable() => Refresh();

    protected override void OnDisable() => Restore();

    private void Apply()
    {
        // Without its own alpha: the particles may hang on this very object.
        var opacity = Owner.Parent is Element parent ? MathF.Pow(parent.InheritedAlpha, exponent) : 1;
        foreach (var (group, alpha) in _effects)
            group.Alpha = alpha * opacity;
    }

    private void Restore()
    {
        foreach (var (group, alpha) in _effects)
            group.Alpha = alpha;
        _effects.Clear();
    }
}
