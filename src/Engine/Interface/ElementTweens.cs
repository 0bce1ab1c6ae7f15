using System.Numerics;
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

    public static Tween ResizeTo(this Element resized, Vector2 size, float seconds) =>
        Tween.To(() => resized.Size, size, seconds, value => resized.Size = value).Of(resized);

    public static Tween FillTo(this Picture filled, float amount, float seconds) =>
        Tween.To(() => filled.FillAmount, amount, seconds, value => filled.FillAmount = value).Of(filled);
}
