namespace Oravine.Game.Interface.Widgets;

/// <summary>One picture or sentence of an explanation that unfolds step by step.</summary>
public sealed class QiroPassInfoPopUpElement : Component
{
    /// <summary>In seconds from the pop-up's opening.</summary>
    public float StartTime { get; init; }

    public Vector3 InitialScale { get; init; } = Vector3.Zero;

    public Vector3 FinalScale { get; init; } = Vector3.One;

    public float Duration { get; init; } = 0.35f;

    public Ease AnimEase { get; init; } = Ease.OutBack;

    public void Initialize() => Owner.Scale = InitialScale;

    public Tween PlayAnimation() => Owner.ScaleTo(FinalScale, Duration).Ease(AnimEase);
}
