/*
 * Rescales progress to a fraction of the way from start to target and hands it to the tweener, at
 * once or animated.
 */
namespace Oravine.Game.Base.Kits.Progress;

/// <summary>Shows progress as a number from 0 to 1 that an accessor turns into something to see.</summary>
public sealed class GenericFloatProgressBar : ProgressBarComponent
{
    public GenericFloatProgressTweener ProgressTweener { get; init; } = new();

    public override void SetProgress(float progress, float start, float target)
    {
        ThrowIfCancellationRequested();
        ProgressTweener.SetProgress(Normalize(progress, start, target));
    }

    /// <summary>
    /// Only the duration is clamped: from 0 to 150 on a range of 0 to 100 takes one full duration,
    /// yet the value runs to 1.5.
    /// </summary>
    public override Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target) =>
        ProgressTweener.StartProgressAsync(Normalize(oldProgress, start, target), Normalize(newProgress, start, target),
            DurationOf(Math.Clamp(Fraction(oldProgress, newProgress, target - start), 0f, 1f), oldProgress, newProgress));

    protected override void OnDestroy() => ProgressTweener.Stop();

    /// <summary>
    /// An empty range gives 0 instead of a division by zero.
    /// </summary>
    private static float Normalize(float progress, float start, float target) =>
        target == start ? 0f : (progress - start) / (target - start);
}
