namespace Oravine.Game.Events.SeasonPass.Views.Bars;

/// <summary>The small bar on the pass's badge. The last call wins: each animation ends the one before.</summary>
/// <param name="count">Shows "3/10" on the bar, where there is room for it.</param>
public sealed class QiroProgressBar(ProgressBar bar, Label? count = null) : Component
{
    private Tween? _animation;

    /// <summary>The fill at nothing, which may lie behind a picture at the bar's beginning.</summary>
    public float RemappedStartValue { get; init; }

    public float RemappedEndValue { get; init; } = 1;

    /// <summary>Turns the moving value of <see cref="PlayAnimation(float, float)"/> into the fill.</summary>
    public Curve AnimationCurve { get; init; } = Curve.Linear();

    public void SetRatio(int current, int total) => SetRatio(current, total, Part(current, total));

    public void SetRatio(int current, int total, float ratio)
    {
        SetRatio(ratio);
        count?.Text = current == 0 && total == 0 ? default(Text) : $"{current}/{total}";
    }

    public void SetRatio(float ratio)
    {
        bar.Value = RemappedStartValue + ratio * (RemappedEndValue - RemappedStartValue);
        count?.Text = "";
    }

    public async Task PlayAnimation(int previous, int next, int total, float duration)
    {
        Deactivate();
        SetRatio(previous, total);
        _animation = Tween.To(previous, next, duration, value => SetRatio((int)value, total, Part(value, total))).Of(this);
        await Wait.Seconds(duration, DestroyToken);
    }

    /// <summary>Moves on from where the bar stands.</summary>
    public async Task PlayAnimation(float lastRatio, float duration)
    {
        Deactivate();
        _animation = Tween.To(bar.Value, lastRatio, duration, value => bar.Value = AnimationCurve.Evaluate(value)).Of(this);
        await Wait.Seconds(duration, DestroyToken);
    }

    public void Activate() => _animation?.Kill();

    public void Deactivate() => _animation?.Kill();

    public void Reset()
    {
        Deactivate();
        bar.Value = 0;
    }

    // The first mission of a pass may have no length.
    private static float Part(float points, int total) => total == 0 ? 0 : points / total;
}
