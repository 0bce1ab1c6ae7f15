using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.SeasonPass.Views.Bars;

/// <summary>The fill of the bar above the path, which is heard while it moves.</summary>
public sealed class QiroPassProgressBar(GenericFloatProgressTweener progressTweener) : ProgressBarComponent
{
    private bool _useConstantTime;

    public ScenarioBase? StartSoundScenario { get; init; }

    public ScenarioBase? StopSoundScenario { get; init; }

    /// <summary>Whether every move lasts the full time, however short it is.</summary>
    public void SetUseConstantTime(bool useConstantTime) => _useConstantTime = useConstantTime;

    public void CancelProgressBarAnimation() => progressTweener.Stop();

    public override void SetProgress(float progress, float start, float target)
    {
        ThrowIfCancellationRequested();
        progressTweener.SetProgress(PartOf(progress, start, target));
    }

    public override async Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target)
    {
        StartSoundScenario.ExecuteSafe();
        var part = _useConstantTime && target != start ? 1 : Math.Clamp(Fraction(oldProgress, newProgress, target - start), 0, 1);
        await progressTweener.StartProgressAsync(PartOf(oldProgress, start, target), PartOf(newProgress, start, target), DurationOf(part, oldProgress, newProgress));
        StopSoundScenario.ExecuteSafe();
    }

    protected override void OnDestroy() => progressTweener.Stop();

    private static float PartOf(float progress, float start, float target) => target == start ? 0 : (progress - start) / (target - start);
}

/// <summary>The points on the bar above the path. A move beyond the mission's end takes as much longer.</summary>
public sealed class QiroPassTextProgressBar(GenericTextProgressTweener progressTweener) : ProgressBarComponent
{
    private bool _useConstantTime;

    public ProgressBarTextFormat TextCustomizer { get; init; } = new();

    public void SetUseConstantTime(bool useConstantTime) => _useConstantTime = useConstantTime;

    public void CancelProgressBarAnimation() => progressTweener.Stop();

    /// <summary>Nothing for a mission without a length.</summary>
    public string GetFormattedProgressText(float progress, float start, float target) =>
        target == start ? "" : TextCustomizer.ByCustomizationOptions(progress, start, target);

    public override void SetProgress(float progress, float start, float target)
    {
        ThrowIfCancellationRequested();
        progressTweener.SetProgress(progress, value => GetFormattedProgressText((int)value, start, target));
    }

    public override Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target) => progressTweener.StartProgressAsync(
        oldProgress, newProgress, DurationOf(_useConstantTime ? 1 : Fraction(oldProgress, newProgress, target - start), oldProgress, newProgress),
        value => GetFormattedProgressText((int)value, start, target));

    protected override void OnDestroy() => progressTweener.Stop();
}
