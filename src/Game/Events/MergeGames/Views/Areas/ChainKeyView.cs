using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MergeGames.Views.Areas;

/// <summary>The key that hangs on the order which opens the next area. Towards the end of the orders' row it shrinks and fades.</summary>
/// <param name="key">The drawing, from which the key flies away.</param>
/// <param name="ordersRow">Without it the key stays as it is.</param>
public sealed class ChainKeyView(Element key, ScrollArea? ordersRow) : Component
{
    private SceneObject? _homeParent;
    private bool _isAttached;

    public ScenarioBase? AppearScenario { get; init; }

    public ScenarioBase? DisappearScenario { get; init; }

    public ScenarioBase? IdleAppearScenario { get; init; }

    public ScenarioBase? IdleDisappearScenario { get; init; }

    /// <summary>What fades; none fades without it.</summary>
    public Element? Faded { get; init; }

    /// <summary>So near to an edge, in parts of the row's width, the effect begins.</summary>
    public float EdgeEffectStart { get; init; } = 0.3f;

    public float EdgeEffectEnd { get; init; } = 0.05f;

    public EdgeEffectCurve ScaleEffect { get; init; } = new();

    public EdgeEffectCurve FadeEffect { get; init; } = new();

    public Vector3 KeyPosition => key.WorldPosition;

    public bool IsActive { get; private set; }

    public void AttachToOrder(Element anchor)
    {
        _homeParent ??= Owner.Parent;
        Owner.SetParent(anchor, keepWorld: false);
        ((Element)Owner).Offset = Vector2.Zero;
        _isAttached = true;
        UpdateEdgeEffect();
    }

    public void DetachFromOrder()
    {
        if (!_isAttached)
            return;
        _isAttached = false;
        Owner.SetParent(_homeParent, keepWorld: false);
    }

    public async Task PlayAppearScenario(CancellationToken token)
    {
        await AppearScenario.ExecuteScenarioWithToken(token);
        if (!token.IsCancellationRequested)
            PlayIdleScenario(isActive: true);
    }

    public async Task PlayDisappearScenario(CancellationToken token)
    {
        await DisappearScenario.ExecuteScenarioWithToken(token);
        if (!token.IsCancellationRequested)
            IdleDisappearScenario.ExecuteSafe();
    }

    public void PlayIdleScenario(bool isActive)
    {
        IsActive = isActive;
        (isActive ? IdleAppearScenario : IdleDisappearScenario).ExecuteSafe();
    }

    protected override void OnEnable() => ordersRow?.Moved += UpdateEdgeEffect;

    protected override void OnDisable() => ordersRow?.Moved -= UpdateEdgeEffect;

    private void UpdateEdgeEffect()
    {
        if (!_isAttached || ordersRow == null)
            return;
        var (view, place) = (ordersRow.Rect, ordersRow.ToLocal(Owner.WorldPosition).X);
        var distance = view.Width <= 0 ? 0 : Math.Clamp(MathF.Min(place - view.Left, view.Right - place) / view.Width, 0, 1);
        var part = EdgeEffectStart == EdgeEffectEnd ? 0 : Math.Clamp((distance - EdgeEffectStart) / (EdgeEffectEnd - EdgeEffectStart), 0, 1);
        Owner.Scale = new(ScaleEffect.ValueAt(part));
        Faded?.Alpha = FadeEffect.ValueAt(part);
    }

    /// <summary>From 0, where the effect begins, to 1, where it is complete.</summary>
    public sealed record EdgeEffectCurve
    {
        public Curve Curve { get; init; } = Curve.Linear();

        public float MaxValue { get; init; } = 1;

        public float MinValue { get; init; }

        public float ValueAt(float part) => MaxValue + (MinValue - MaxValue) * Curve.Evaluate(part);
    }
}
