using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;

namespace Oravine.Engine.Motion;

/// <summary>Tweens of colours.</summary>
public static class ColorTweens
{
    public static Tween ColorTo(this Picture painted, Color to, float seconds) =>
        Tween.To(() => painted.Color, to, seconds, value => painted.Color = value).Of(painted);

    public static Tween ColorTo(this Label painted, Color to, float seconds) =>
        Tween.To(() => painted.Color, to, seconds, value => painted.Color = value).Of(painted);

    public static Tween ColorTo(this SpriteRenderer painted, Color to, float seconds) =>
        Tween.To(() => painted.Color, to, seconds, value => painted.Color = value).Of(painted);

    public static Tween FadeTo(this SpriteRenderer faded, float alpha, float seconds) =>
        Tween.To(() => faded.Color.A, alpha, seconds, value => faded.Color = faded.Color.WithAlpha(value)).Of(faded);
}
