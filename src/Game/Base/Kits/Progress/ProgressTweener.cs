/*
 * Runs a tween from one value to another and passes each step to a callback, which sets an
 * accessor or writes a text. The bars await the returned task and call Stop when they are
 * destroyed.
 */
namespace Oravine.Game.Base.Kits.Progress;

/// <summary>Moves a bar's value.</summary>
public abstract class ProgressTweener
{
    /// <summary>
    /// The tween started last, the one that Stop reaches; null before the first start, when Stop
    /// does nothing.
    /// </summary>
    private Tween? _tween;

    public Ease UpEase { get; init; } = Ease.Linear;

    public Ease DownEase { get; init; } = Ease.Linear;

    /// <summary>Stops where it is; who waits for the animation sees it cancelled.</summary>
    public void Stop() => _tween?.Kill();

    protected Task Start(float from, float to, float seconds, Action<float> show)
    {
        // Equal values count as a fall and take DownEase.
        _tween = Tween.To(from, to, seconds, show).Ease(from < to ? UpEase : DownEase);
        return _tween.Completion();
    }
}

public sealed class GenericFloatProgressTweener : ProgressTweener
{
    public GenericAccessor? Accessor { get; init; }

    /// <summary>
    /// Without an accessor nothing is shown, but an animation still lasts its full time.
    /// </summary>
    public void SetProgress(float progressNormalized)
    {
        if (Accessor != null)
            Accessor.Value = progressNormalized;
    }

    public Task StartProgressAsync(float fromProgressNormalized, float toProgressNormalized, float durationTimeSeconds) =>
        Start(fromProgressNormalized, toProgressNormalized, durationTimeSeconds, SetProgress);
}

public sealed class GenericTextProgressTweener : ProgressTweener
{
    public LocalizedText? Text { get; init; }

    public void SetProgress(float value, Func<float, string> format) => SetProgressComplete(format(value));

    public void SetProgressComplete(string completedText) => Text?.SetNonLocalizedText(completedText);

    /// <summary>
    /// Without a text the task is complete at once, so the caller does not wait out the duration.
    /// </summary>
    public Task StartProgressAsync(float startValue, float endValue, float durationSeconds, Func<float, string> format) =>
        Text == null ? Task.CompletedTask : Start(startValue, endValue, durationSeconds, value => SetProgress(value, format));
}
