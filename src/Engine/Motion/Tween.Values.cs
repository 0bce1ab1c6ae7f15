/*
 * Makes tweens that change a single value. The overloads with a fixed start wrap it in a function
 * and pass it to those that read their start late, which pair the setter with a blend for the
 * type. ValueTween reads the start once in Begin, then each Apply shapes the time, blends and
 * hands the result to the setter. Its constructor adds it to Tweens, so no further call is needed
 * to register it.
 */
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Motion;

public abstract partial class Tween
{
    /// <summary>Changes a value from one number to another.</summary>
    public static Tween To(float from, float to, float seconds, Action<float> set) => To(() => from, to, seconds, set);

    public static Tween To(int from, int to, float seconds, Action<int> set) => To(() => from, to, seconds, set);

    public static Tween To(long from, long to, float seconds, Action<long> set) => To(() => from, to, seconds, set);

    public static Tween To(Vector3 from, Vector3 to, float seconds, Action<Vector3> set) => To(() => from, to, seconds, set);

    public static Tween To(Color from, Color to, float seconds, Action<Color> set) => To(() => from, to, seconds, set);

    /// <summary>Changes a value from what it is when the tween begins.</summary>
    public static Tween To(Func<float> from, float to, float seconds, Action<float> set) =>
        new ValueTween<float>(from, to, seconds, set, static (a, b, t) => a + (b - a) * t);

    /// <summary>
    /// Blends in double, as b - a can overflow an int. Halves round to the even number: 0 to 5 at t
    /// = 0.5 gives 2.
    /// </summary>
    public static Tween To(Func<int> from, int to, float seconds, Action<int> set) =>
        new ValueTween<int>(from, to, seconds, set, static (a, b, t) => (int)Math.Round(a + ((double)b - a) * t));

    /// <summary>
    /// A double holds whole numbers exactly only up to 2^53, so b itself is returned at the end.
    /// This also cuts off an ease that overshoots 1.
    /// </summary>
    public static Tween To(Func<long> from, long to, float seconds, Action<long> set) =>
        new ValueTween<long>(from, to, seconds, set, static (a, b, t) => t >= 1f ? b : (long)Math.Round(a + ((double)b - a) * t));

    public static Tween To(Func<Vector2> from, Vector2 to, float seconds, Action<Vector2> set) =>
        new ValueTween<Vector2>(from, to, seconds, set, Vector2.Lerp);

    public static Tween To(Func<Vector3> from, Vector3 to, float seconds, Action<Vector3> set) =>
        new ValueTween<Vector3>(from, to, seconds, set, Vector3.Lerp);

    public static Tween To(Func<Quaternion> from, Quaternion to, float seconds, Action<Quaternion> set) =>
        new ValueTween<Quaternion>(from, to, seconds, set, Quaternion.Slerp);

    public static Tween To(Func<Color> from, Color to, float seconds, Action<Color> set) =>
        new ValueTween<Color>(from, to, seconds, set, Color.Lerp);

    /// <summary>Waits, then calls; without a callback it is a pause that can be frozen like any tween.</summary>
    public static Tween Call(float seconds, Action? callback = null)
    {
        // Start, blend and setter do nothing here; only the passing of the seconds counts.
        var tween = new ValueTween<float>(static () => 0f, 0f, seconds, static _ => { }, static (_, _, _) => 0f);
        return callback == null ? tween : tween.OnComplete(callback);
    }
}

internal sealed class ValueTween<T> : Tween
{
    private readonly Func<T> _getFrom;
    private readonly Action<T> _set;
    private readonly Func<T, T, float, T> _blend;
    private readonly T _to;
    private T _from;

    public ValueTween(Func<T> from, T to, float seconds, Action<T> set, Func<T, T, float, T> blend)
    {
        (_getFrom, _to, _set, _blend, Duration) = (from, to, set, blend, MathF.Max(0f, seconds));
        // Stands in until Begin, which Seek calls before the first Apply.
        _from = to;
        Tweens.Add(this);
    }

    public override float Duration { get; }

    /// <summary>
    /// Runs once per tween, so later loops start from the same value.
    /// </summary>
    protected override void Begin() => _from = _getFrom();

    /// <summary>
    /// Without a duration time is 0 too, and 0 / 0 would be NaN, so the end is shown instead.
    /// </summary>
    protected override void Apply(float time) => _set(_blend(_from, _to, Shape(Duration <= 0f ? 1f : time / Duration)));
}
