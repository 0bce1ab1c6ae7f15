/*
 * Hands raw progress values to the tweener, with a function that writes each of them against start
 * and target.
 */
namespace Oravine.Game.Base.Kits.Progress;

/// <summary>Shows progress as text; a change beyond the range takes as much longer.</summary>
public sealed class GenericTextProgressBar : ProgressBarComponent
{
    public GenericTextProgressTweener ProgressTweener { get; init; } = new();

    public ProgressBarTextFormat TextCustomizer { get; init; } = new();

    public override void SetProgress(float progress, float start, float target)
    {
        ThrowIfCancellationRequested();
        ProgressTweener.SetProgress(progress, value => Text(value, start, target));
    }

    /// <summary>
    /// The fraction is not clamped: from 0 to 150 on a range of 0 to 100 takes 1.5 times
    /// MaxDurationSeconds.
    /// </summary>
    public override Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target) =>
        ProgressTweener.StartProgressAsync(oldProgress, newProgress,
            DurationOf(Fraction(oldProgress, newProgress, target - start), oldProgress, newProgress),
            value => Text(value, start, target));

    protected override void OnDestroy() => ProgressTweener.Stop();

    /// <summary>
    /// The cast drops decimals, so a tween at 7.9 still shows 7.
    /// </summary>
    private string Text(float value, float start, float target) => TextCustomizer.ByCustomizationOptions((int)value, start, target);
}
