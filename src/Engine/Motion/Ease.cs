namespace Oravine.Engine.Motion;

/// <summary>How a tween gains and loses speed. The numbers are stored in saved data and stay as they are.</summary>
public enum Ease
{
    Unset,
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,

    /// <summary>These four are for things that blink; what moves by them arrives as by the plain and the quadratic ones.</summary>
    Flash, InFlash, OutFlash, InOutFlash,
}

/// <summary>The eases as functions of time, both from 0 to 1; elastic and back leave that range on their way.</summary>
public static class Easing
{
    private const Ease Default = Ease.OutQuad;
    private const float Overshoot = 1.70158f;

    private static readonly Func<float, float>[] Entrances =
    [
        static t => 1f - MathF.Cos(t * MathF.PI / 2f),
        static t => t * t,
        static t => t * t * t,
        static t => t * t * t * t,
        static t => t * t * t * t * t,
        static t => t <= 0f ? 0f : MathF.Pow(2f, 10f * (t - 1f)),
        static t => 1f - MathF.Sqrt(MathF.Max(0f, 1f - t * t)),
        static t => t is <= 0f or >= 1f ? t : -MathF.Pow(2f, 10f * (t - 1f)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        static t => t * t * ((Overshoot + 1f) * t - Overshoot),
        static t => 1f - Bounce(1f - t),
    ];

    public static float At(Ease ease, float t)
    {
        if (ease == Ease.Unset)
            ease = Default;
        if (ease >= Ease.Flash)
            ease = ease == Ease.Flash ? Ease.Linear : Ease.InQuad + (ease - Ease.InFlash);
        if (ease == Ease.Linear)
            return t;

        var number = ease - Ease.InSine;
        var entrance = Entrances[number / 3];
        return (number % 3) switch
        {
            0 => entrance(t),
            1 => 1f - entrance(1f - t),
            _ => t < 0.5f ? entrance(2f * t) / 2f : 1f - entrance(2f - 2f * t) / 2f,
        };
    }

    private static float Bounce(float t) => t switch
    {
        < 1f / 2.75f => 7.5625f * t * t,
        < 2f / 2.75f => 7.5625f * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
    };
}
