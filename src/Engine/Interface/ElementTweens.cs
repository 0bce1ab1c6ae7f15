using Oravine.Engine.Motion;

namespace Oravine.Engine.Interface;

/// <summary>Tweens of what only elements have.</summary>
public static class ElementTweens
{
    public static Tween FadeTo(this Element faded, float alpha, float seconds) =>
        Tween.To(() => faded.Alpha, alpha, seconds, value => faded.Alpha = value).Of(faded);

    /// <summary>Moves to another offset from the anchors.</summary>
    public static Tween SlideTo(this Element moved, Vector2 offset, float seconds) =>
        Tween.To(() => moved.Offset, offset, seconds, value => moved.Offset = value).Of(moved);

    /// <summary>How things arrive: quickly, and a little too large for a moment.</summary>
    public static Tween PopIn(this Element arriving, float seconds = 0.35f)
    {
        (arriving.Scale, arriving.Alpha) = (new(0.6f), 0);
        arriving.FadeTo(1, seconds / 2).Unscaled();
        return arriving.ScaleTo(1, seconds).Ease(Ease.OutBack).Unscaled();
    }

    /// <summary>How things leave.</summary>
    public static Tween PopOut(this Element leaving, float seconds = 0.15f)
    {
        leaving.ScaleTo(0.8f, seconds).Ease(Ease.InQuad).Unscaled();
        return leaving.FadeTo(0, seconds).Unscaled();
    }

    /// <summary>Lets something jump for joy. One that jumps already begins anew, for it would grow with every jump.</summary>
    public static Tween Jump(this Element happy, float by, float seconds, float restScale = 1)
    {
        Tweens.Kill(happy);
        happy.Scale = new(restScale);
        return happy.PunchScale(new(by), seconds, swings: 4);
    }

    public static Tween FillTo(this Picture filled, float amount, float seconds) =>
        Tween.To(() => filled.FillAmount, amount, seconds, value => filled.FillAmount = value).Of(filled);
}
