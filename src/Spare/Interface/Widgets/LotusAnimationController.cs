namespace Oravine.Game.Interface.Widgets;

/// <summary>A part of the flower. It follows the flower's angle more or less, to the one side or the other.</summary>
public sealed class RotationAdjustableObject(float angleCoeff) : Component
{
    public void SetAngleWithAngleCoeff(float angle) => Owner.EulerAngles = new(0, 0, angleCoeff * angle);
}

/// <summary>Opens and closes the lotus that it is on, by the leaves below. Open, it breathes.</summary>
public sealed class LotusAnimationController : Component
{
    private const float CloseTimePerDegree = 0.0065714288f;

    private IReadOnlyList<RotationAdjustableObject> _leaves = [];
    private Tween? _animation;
    private float _angle;

    public Curve OpeningCurve { get; init; } = Curve.Linear();

    /// <summary>Seconds until the flower is open.</summary>
    public float AnimationTime { get; init; } = 6;

    /// <summary>Degrees of the open flower.</summary>
    public float RotationAngle { get; init; } = 30;

    /// <summary>One breath; it should end as it begins.</summary>
    public Curve LoopCurve { get; init; } = Curve.Linear();

    public float LoopTime { get; init; } = 1;

    /// <summary>Degrees by which a breath opens the flower further.</summary>
    public float LoopRotationAngle { get; init; } = 20;

    /// <summary>A flower of five petals on its leaf.</summary>
    public static Slot Build(float size)
    {
        var lotus = new Slot("Lotus") { Size = new(size) };
        lotus.Add(new Picture("lotus/leaf") { Anchor = Side.Bottom, Offset = new(0, size * 0.14f), Size = new(size * 0.9f, size * 0.26f) });
        AddPetal("back", 2.07f);
        AddPetal("back", -2.07f);
        AddPetal("middle", 1.1f);
        AddPetal("middle", -1.1f);
        AddPetal("front", 0);
        lotus.Add(new LotusAnimationController
        {
            OpeningCurve = Curve.EaseInOut(), AnimationTime = 1.6f, LoopCurve = Curve.Smooth((0, 0), (0.5f, 1), (1, 0)), LoopTime = 3, LoopRotationAngle = 5,
        });
        return lotus;

        void AddPetal(string art, float angleCoeff) => lotus.Add(new Picture($"lotus/petal-{art}")
        {
            Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, size * 0.16f), Size = new(size * 0.33f, size * 0.58f),
            Content = [new RotationAdjustableObject(angleCoeff)],
        });
    }

    /// <summary>Opens once, from the bud.</summary>
    public void PlayLotusAnimation()
    {
        Reset();
        _animation = Opening();
    }

    /// <summary>Opens, then breathes.</summary>
    public void LoopLotusAnimation()
    {
        Reset();
        _animation = Opening().OnComplete(Breathe);
    }

    /// <summary>Breathes as if it had opened already.</summary>
    public void OnlyLoopLotusAnimation()
    {
        Reset();
        Breathe();
    }

    /// <summary>Closes quickly, then opens again.</summary>
    public void CallBackAnimation()
    {
        DisruptAnimation();
        _animation = Tween.To(_angle, 0, _angle * CloseTimePerDegree, SetAngle).Unscaled().LinkTo(this).OnComplete(LoopLotusAnimation);
    }

    /// <summary>Stops as it stands.</summary>
    public void DisruptAnimation() => _animation?.Kill();

    /// <summary>A bud again.</summary>
    public void Reset()
    {
        DisruptAnimation();
        _leaves = Owner.GetAllBelow<RotationAdjustableObject>(inactive: true);
        SetAngle(0);
    }

    private Tween Opening() =>
        Tween.To(0f, 1f, AnimationTime, t => SetAngle(OpeningCurve.Evaluate(t) * RotationAngle)).Ease(Ease.Linear).Unscaled().LinkTo(this);

    private void Breathe()
    {
        var open = RotationAngle * OpeningCurve.Evaluate(1);
        _animation = Tween.To(0f, 1f, LoopTime, t => SetAngle(open + LoopCurve.Evaluate(t) * LoopRotationAngle))
            .Ease(Ease.Linear).Loops(-1).Unscaled().LinkTo(this);
    }

    private void SetAngle(float angle)
    {
        _angle = angle;
        foreach (var leaf in _leaves)
            leaf.SetAngleWithAngleCoeff(angle);
    }
}
