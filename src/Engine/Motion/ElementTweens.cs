using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;

namespace Oravine.Engine.Motion;

/// <summary>Tweens of interface elements and of what draws in the world.</summary>
public static class ElementTweens
{
    /// <summary>Moves an element relative to its anchors.</summary>
    public static Tween OffsetTo(this Element moved, Vector2 to, float seconds) =>
        Tween.To(() => moved.Offset, to, seconds, value => moved.Offset = value).Of(moved);

    public static Tween SizeTo(this Element sized, Vector2 to, float seconds) =>
        Tween.To(() => sized.Size, to, seconds, value => sized.Size = value).Of(sized);

    /// <summary>Fades an element with all that it holds.</summary>
    public static Tween FadeTo(this Element faded, float alpha, float seconds) =>
        Tween.To(() => faded.Alpha, alpha, seconds, value => faded.Alpha = value).Of(faded);

    public static Tween ColorTo(this Picture painted, Color to, float seconds) =>
        Tween.To(() => painted.Color, to, seconds, value => painted.Color = value).Of(painted);

    public static Tween ColorTo(this Label painted, Color to, float seconds) =>
        Tween.To(() => painted.Color, to, seconds, value => painted.Color = value).Of(painted);

    public static Tween ColorTo(this SpriteRenderer painted, Color to, float seconds) =>
        Tween.To(() => painted.Color, to, seconds, value => painted.Color = value).Of(painted);

    public static Tween FadeTo(this SpriteRenderer faded, float alpha, float seconds) =>
        Tween.To(() => faded.Color.A, alpha, seconds, value => faded.Color = faded.Color.WithAlpha(value)).Of(faded);
}
