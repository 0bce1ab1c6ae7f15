/*
 * Holds three small components for the store's newer look, each governed by IStoreRevampService.
 * They read the switch in OnEnable, so a later change shows only when they are enabled again, and
 * the service must be injected before that. The glow runs on a looping tween, the wall gets its
 * colours once, and the pattern is moved frame by frame.
 */
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Lets a glow swell and fade for ever. Without the revamp it is not seen.</summary>
public sealed class GlowPulseView : Component
{
    private const float MinimumAlpha = 0.4f;
    private const float ScaleMultiplier = 1.08f;
    private const float PulseSeconds = 0.8f;

    private IStoreRevampService _revamp = null!;
    private Tween? _pulse;

    private Element Glow => (Element)Owner;

    [Inject]
    public void Inject(IStoreRevampService revamp) => _revamp = revamp;

    protected override void OnEnable()
    {
        if (_revamp.IsEnabled)
            _pulse = Tween.To(0f, MathF.Tau, 2 * PulseSeconds, Show).Ease(Ease.Linear).Loops(-1).Unscaled().Of(Glow);
        else
            Glow.Alpha = 0;
    }

    protected override void OnDisable() => _pulse?.Kill();

    private void Show(float angle)
    {
        // The cosine turns the steady angle into a smooth 0, 1, 0. At 0 the glow has alpha 1 and
        // scale 1, at half a turn, after 0.8 seconds, alpha 0.4 and scale 1.08. Both ends of the
        // turn are equal, so the loop has no jump.
        var swelling = (1 - MathF.Cos(angle)) / 2;
        (Glow.Alpha, Glow.Scale) = (float.Lerp(1, MinimumAlpha, swelling), new(float.Lerp(1, ScaleMultiplier, swelling)));
    }
}

/// <summary>With the revamp, the stall has a night-blue wall.</summary>
public sealed class StoreRevampVisualsView(Plate wall) : Component
{
    private static readonly Color Night = new(12 / 255f, 38 / 255f, 91 / 255f);

    private IStoreRevampService _revamp = null!;

    [Inject]
    public void Inject(IStoreRevampService revamp) => _revamp = revamp;

    protected override void OnEnable()
    {
        if (_revamp.IsEnabled)
            wall.Mould = new(Palette.Violet, Night) { Radius = 0 };
    }
}

/// <summary>Lets the pattern on the stall's wall drift, with the revamp.</summary>
public sealed class UVRectScrollView(PatternPicture pattern) : Component, IUpdate
{
    // In tiles a second.
    private static readonly Vector2 ScrollSpeed = new(0.05f, 0);

    private IStoreRevampService _revamp = null!;

    [Inject]
    public void Inject(IStoreRevampService revamp) => _revamp = revamp;

    public void Update()
    {
        // OnEnable sets this flag from the revamp switch, so it also decides whether the pattern
        // drifts.
        if (pattern.Active)
            pattern.UvOffset += ScrollSpeed * Stage.Clock.UnscaledDelta;
    }

    protected override void OnEnable() => pattern.Active = _revamp.IsEnabled;
}
