namespace Oravine.Game.Interface.Widgets;

/// <summary>Shows how much of a whole is reached: by a fill, by "3/10", and by a tip that goes round a circular bar.</summary>
public sealed class CommonProgressBar : Component
{
    private Tween? _animation;

    public CommonSlicedFilledImage? StepProgressImage { get; init; }

    /// <summary>Any other filled picture, such as a ring.</summary>
    public Picture? ProgressImageAlternative { get; init; }

    /// <summary>The game's usual bar, whose fill is round at both ends.</summary>
    public ProgressBar? Bar { get; init; }

    public Label? ProgressCountText { get; init; }

    public SceneObject? ProgressBarTip { get; init; }

    /// <summary>Shapes the movement to a new ratio.</summary>
    public Curve AnimationCurve { get; init; } = Curve.Linear();

    /// <summary>The fill of an empty bar, where its first part is hidden.</summary>
    public float RemappedStartValue { get; init; }

    public float RemappedEndValue { get; init; } = 1;

    private float Fill => (StepProgressImage ?? ProgressImageAlternative)?.FillAmount ?? Bar?.Value ?? 0;

    public void SetRatio(float ratio) => Show(ratio, "");

    public void SetRatio(int current, int total) => SetRatio(current, total, RatioOf(current, total));

    public void SetRatio(int current, int total, float ratio) => Show(ratio, current == 0 && total == 0 ? default(Text) : $"{current}/{total}");

    /// <summary>Moves only the fill. The task takes as long as the movement does when nobody stops it.</summary>
    public Task PlayAnimation(float lastRatio, float duration) =>
        Play(Fill, lastRatio, duration, value => SetFill(AnimationCurve.Evaluate(value)));

    /// <summary>Counts from one value to another.</summary>
    public Task PlayAnimation(int previous, int next, int total, float duration)
    {
        Stop();
        SetRatio(previous, total);
        return Play(previous, next, duration, value => SetRatio((int)value, total, RatioOf(value, total)));
    }

    /// <summary>Runs empty in so many seconds of a total.</summary>
    public void PlayAnimationCountdown(float duration, float total)
    {
        Stop();
        SetRatio(RatioOf(duration, total));
        _animation = Tween.To(RatioOf(duration, total), 0, duration, SetRatio).Ease(Ease.Linear).LinkTo(this);
    }

    public void TogglePauseResumeCurrentAnimation(bool pause)
    {
        if (pause)
            _animation?.Pause();
        else
            _animation?.Play();
    }

    /// <summary>Empties the bar. Label and tip stay.</summary>
    public void Reset()
    {
        Stop();
        SetFill(0);
    }

    public void Activate() => Stop();

    public void Deactivate() => Stop();

    // Nothing of nothing is an empty bar, not a full one.
    private static float RatioOf(float current, float total) => total == 0 ? current > 0 ? 1 : 0 : current / total;

    private async Task Play(float from, float to, float duration, Action<float> show)
    {
        Stop();
        _animation = Tween.To(from, to, duration, show).LinkTo(this);
        await Wait.Seconds(duration, DestroyToken);
        // The last step of the movement belongs to this frame too, and must not undo what the caller does next.
        await Wait.LateUpdate(DestroyToken);
    }

    private void Show(float ratio, Text count)
    {
        var fill = RemappedStartValue + ratio * (RemappedEndValue - RemappedStartValue);
        SetFill(fill);
        if (ProgressBarTip.Exists())
            ProgressBarTip.EulerAngles = new Vector3(0, 0, -360 * fill);
        if (ProgressCountText.Exists())
            ProgressCountText.Text = count;
    }

    private void SetFill(float fill)
    {
        if (StepProgressImage.Exists())
            StepProgressImage.FillAmount = fill;
        if (ProgressImageAlternative.Exists())
            ProgressImageAlternative.FillAmount = fill;
        if (Bar.Exists())
            Bar.Value = fill;
    }

    private void Stop()
    {
        _animation?.Kill();
        _animation = null;
    }
}
