/*
 * Drives a ProgressBar from progress given as absolute values between a start and a target. Part
 * turns them into the bar's fill and Write into its text, both counted from the start, whether the
 * bar jumps or moves.
 */
using Oravine.Game.Base.Kits.Progress;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>Moves a bar of the kit and writes its count on it: 3/5.</summary>
public sealed class CountedProgressBar : ProgressBarComponent
{
    private const float StepSeconds = 0.5f;

    private readonly ProgressBar _bar;

    public CountedProgressBar(ProgressBar bar) => (_bar = bar).Add(this);

    public override void SetProgress(float progress, float start, float target)
    {
        _bar.Value = Part(progress, start, target);
        Write(progress, start, target);
    }

    /// <summary>
    /// The text changes a quarter of a second in, halfway through the bar's movement; the task ends
    /// with the sequence.
    /// </summary>
    public override Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target) => new Sequence()
        .Append(_bar.ProgressTo(Part(newProgress, start, target), StepSeconds).Ease(Ease.InOutCubic))
        .InsertCallback(StepSeconds / 2, () => Write(newProgress, start, target))
        .Unscaled().Of(this).Finished();

    /// <summary>
    /// Progress 13 between 10 and 15 gives 0.6, and the text reads 3/5. An empty range gives 0
    /// instead of a division by zero.
    /// </summary>
    private static float Part(float progress, float start, float target) => target == start ? 0 : (progress - start) / (target - start);

    private void Write(float progress, float start, float target) => _bar.Text = $"{(int)(progress - start)}/{(int)(target - start)}";
}
