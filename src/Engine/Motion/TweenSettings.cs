namespace Oravine.Engine.Motion;

/// <summary>What a tween is told right after it was made, one call after the other.</summary>
public static class TweenSettings
{
    public static T Ease<T>(this T tween, Ease ease) where T : Tween
    {
        (tween.EaseKind, tween.EaseCurve) = (ease, null);
        return tween;
    }

    /// <summary>Eases by a drawn curve, which may overshoot.</summary>
    public static T Ease<T>(this T tween, Curve curve) where T : Tween
    {
        tween.EaseCurve = curve;
        return tween;
    }

    /// <summary>Waits once, before the first loop.</summary>
    public static T Delay<T>(this T tween, float seconds) where T : Tween
    {
        tween.DelaySeconds = seconds;
        return tween;
    }

    /// <summary>Plays several times; -1 for ever.</summary>
    public static T Loops<T>(this T tween, int count, LoopKind kind = LoopKind.Restart) where T : Tween
    {
        (tween.LoopCount, tween.LoopKind) = (count == 0 ? 1 : count, kind);
        return tween;
    }

    /// <summary>Runs by frame time, whatever the time scale.</summary>
    public static T Unscaled<T>(this T tween, bool unscaled = true) where T : Tween
    {
        tween.IsUnscaled = unscaled;
        return tween;
    }

    /// <summary>Moves after all late updates instead of before them.</summary>
    public static T Late<T>(this T tween) where T : Tween
    {
        tween.IsLate = true;
        return tween;
    }

    /// <summary>The tween is killed when this scene object or component is destroyed.</summary>
    public static T LinkTo<T>(this T tween, object? owner) where T : Tween
    {
        tween.Link = owner;
        return tween;
    }

    public static T For<T>(this T tween, object? target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Called when the delay is over and the start value has been read.</summary>
    public static T OnStart<T>(this T tween, Action callback) where T : Tween
    {
        tween.Started += callback;
        return tween;
    }

    /// <summary>Called at the end of each loop, the last one too.</summary>
    public static T OnLoop<T>(this T tween, Action callback) where T : Tween
    {
        tween.LoopEnded += callback;
        return tween;
    }

    public static T OnComplete<T>(this T tween, Action callback) where T : Tween
    {
        tween.Completed += callback;
        return tween;
    }

    /// <summary>Called at every end, after a completion too.</summary>
    public static T OnKill<T>(this T tween, Action callback) where T : Tween
    {
        tween.Killed += callback;
        return tween;
    }
}
