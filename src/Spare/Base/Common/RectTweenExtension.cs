namespace Oravine.Game.Base.Common;

/// <summary>Tweens of where an element lies on its parent.</summary>
public static class RectTweenExtension
{
    public static Tween TweenPivotValue(this Element target, Vector2 endValue, float duration) =>
        Tween.To(() => target.Pivot, endValue, duration, value => target.Pivot = value).Of(target);

    /// <param name="target">What moves.</param>
    /// <param name="endValue">Its offset from the anchors at the end.</param>
    /// <param name="duration">In seconds.</param>
    /// <param name="snapping">Whether it only stands on whole units.</param>
    public static Tween TweenAnchorPosValue(this Element target, Vector2 endValue, float duration, bool snapping = false) =>
        Tween.To(() => target.Offset, endValue, duration, value => target.Offset = snapping ? Vector2.Round(value) : value).Of(target);
}
