using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Base.Kits.Progress;

/// <summary>Shows how far something has come on its way from a start to a target, and animates its changes.</summary>
public abstract class ProgressBarComponent : Component
{
    public ScenarioBase? PreProgressScenario { get; set; }

    public ScenarioBase? PostProgressScenario { get; set; }

    /// <summary>Seconds of a rise over the whole range.</summary>
    public float MaxDurationSeconds { get; set; } = 1f;

    /// <summary>Seconds of a fall over the whole range.</summary>
    public float MaxDownDurationSeconds { get; set; } = 1f;

    /// <summary>Shows the old value, then moves to the new one, with a scenario before and one after.</summary>
    public async Task ShowProgressAsync(float oldProgress, float newProgress, float start, float target)
    {
        ThrowIfCancellationRequested();
        SetProgress(oldProgress, start, target);
        await PreProgressScenario.ExecuteCommandsSafe();
        ThrowIfCancellationRequested();
        await UpdateProgressAsync(oldProgress, newProgress, start, target);
        ThrowIfCancellationRequested();
        await PostProgressScenario.ExecuteCommandsSafe();
    }

    /// <summary>Shows a value at once.</summary>
    public abstract void SetProgress(float progress, float start, float target);

    /// <summary>The animation alone.</summary>
    public abstract Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target);

    public void OverrideDuration(float upDuration, float downDuration) =>
        (MaxDurationSeconds, MaxDownDurationSeconds) = (upDuration, downDuration);

    protected void ThrowIfCancellationRequested()
    {
        if (IsDestroyed)
            throw new OperationCanceledException("The progress bar is gone");
    }

    /// <summary>The part of the range that lies between two values, always positive.</summary>
    protected static float Fraction(float oldProgress, float newProgress, float range) =>
        range == 0f ? 0f : MathF.Abs(newProgress - oldProgress) / range;

    protected float DurationOf(float fraction, float oldProgress, float newProgress) =>
        fraction * (newProgress > oldProgress ? MaxDurationSeconds : MaxDownDurationSeconds);
}

/// <summary>Bars that move together or one after another.</summary>
public sealed class ProgressBarComponents : ProgressBarComponent
{
    public IReadOnlyList<ProgressBarComponent?> BarComponents { get; set; } = [];

    public bool RunParallel { get; set; } = true;

    /// <summary>Gives the bars this one's durations.</summary>
    public bool OverrideChildTime { get; set; }

    private IEnumerable<ProgressBarComponent> Present => BarComponents.Where(bar => bar.Exists())!;

    public void OverridePreAndPostScenarios(ScenarioBase? preProgressScen, ScenarioBase? postProgressScen) =>
        (PreProgressScenario, PostProgressScenario) = (preProgressScen, postProgressScen);

    public override void SetProgress(float progress, float start, float target)
    {
        foreach (var bar in Present)
        {
            if (OverrideChildTime)
                bar.OverrideDuration(MaxDurationSeconds, MaxDownDurationSeconds);
            bar.SetProgress(progress, start, target);
        }
    }

    public override async Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target)
    {
        if (RunParallel)
        {
            await Task.WhenAll(Present.Select(bar => bar.ShowProgressAsync(oldProgress, newProgress, start, target)).ToList());
            return;
        }

        foreach (var bar in Present.ToList())
            await bar.ShowProgressAsync(oldProgress, newProgress, start, target);
    }
}
