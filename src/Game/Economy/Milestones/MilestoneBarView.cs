using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Economy.Milestones;

/// <summary>One bar: shows a total as a fill and a text, and tells of the milestones that the moving fill comes to.</summary>
public sealed class MilestoneBarView : Component
{
    private Container _diContainer = null!;
    private MilestoneBarViewData _data = null!;
    private List<MilestoneData> _milestonesData = [];
    private int _currentProgress;
    private float _currentEvenlyDividedVisualProgress;
    private bool _evenSpacing;

    /// <summary>The views that the template has placed; without any they are made from the templates below.</summary>
    public List<MilestoneView> Milestones { get; init; } = [];

    public Func<MilestoneView>? MilestoneViewPrefab { get; init; }

    public Func<MilestoneView>? FirstMilestoneViewPrefab { get; init; }

    public Func<MilestoneView>? LastMilestoneViewPrefab { get; init; }

    public Element? LastMilestoneHolder { get; init; }

    /// <summary>As wide as the bar is long.</summary>
    public Element? MilestoneViewParent { get; init; }

    public CollectablesView? CollectablesView { get; init; }

    public GenericFloatProgressBar? FloatProgressBar { get; init; }

    public GenericTextProgressBar? TextProgressBar { get; init; }

    private float Fill => _evenSpacing ? _currentEvenlyDividedVisualProgress : _currentProgress;

    [Inject]
    public void Inject(Container container) => _diContainer = container;

    public void Initialize(MilestoneBarViewData data, List<MilestoneData> milestonesData, bool evenSpacing)
    {
        (_data, _milestonesData, _evenSpacing) = (data, milestonesData, evenSpacing);
        if (Milestones.Count == 0)
            GenerateDynamicMilestones();
        foreach (var (view, milestone) in Milestones.Zip(milestonesData))
            view.Initialize(data.ProgressBarEventData, milestone, CollectablesView);
    }

    /// <summary>Shows a total at once.</summary>
    public void UpdateProgress(int progress)
    {
        var (target, start, current) = CalculateVisualProgress(progress);
        FloatProgressBar?.SetProgress(Fill, start, target);
        TextProgressBar?.SetProgress(current, start, target);
    }

    /// <summary>Moves up to a total, and tells when that has passed the given milestone.</summary>
    public async Task UpdateProgressAsync(int progress, int milestoneIndex)
    {
        if (_currentProgress >= progress)
            return;

        var (old, oldFill) = (_currentProgress, Fill);
        var (target, start, current) = CalculateVisualProgress(progress);
        try
        {
            await Task.WhenAll(
                FloatProgressBar?.ShowProgressAsync(oldFill, Fill, start, target) ?? Task.CompletedTask,
                TextProgressBar?.ShowProgressAsync(old - start, current - start, 0, target - start) ?? Task.CompletedTask).WaitAsync(DestroyToken);
        }
        catch (OperationCanceledException)
        {
            return;
        }

        var milestone = _milestonesData[milestoneIndex];
        if (old >= milestone.Target || progress < milestone.Target)
            return;
        SignalBus.Get<ProgressBarReachMilestoneMetricSignal>().Invoke(new(_data.ProgressBarEventData, milestoneIndex, _data.AutoClaim));
        SignalBus.Get<MilestoneReachedTargetSignal>().Invoke(_data.ProgressBarEventData.EventId, milestone);
    }

    public Task ClaimMilestone(int milestoneIndex, bool isAutoClaim) =>
        Milestones[milestoneIndex].ExecuteClaimScenario(isAutoClaim, isLastMilestone: milestoneIndex + 1 == Milestones.Count);

    public void MilestoneReachTarget(int milestoneIndex) => Milestones[milestoneIndex].ExecuteReachTargetScenario();

    private VisualProgress CalculateVisualProgress(int progress)
    {
        var start = _data.Target - _data.Length;
        _currentProgress = Math.Min(Math.Max(progress, start), _data.Target);
        if (_evenSpacing)
            _currentEvenlyDividedVisualProgress = CalculateVisualProgressPercentageForEvenBar(progress) * _data.Target;
        return new(_data.Target, start, _currentProgress);
    }

    // Each milestone has an equal share of the bar, which fills in proportion on the way to it.
    private float CalculateVisualProgressPercentageForEvenBar(int progress)
    {
        var previous = 0;
        foreach (var (index, milestone) in _milestonesData.Index())
        {
            if (progress < milestone.Target)
                return (index + (float)(progress - previous) / (milestone.Target - previous)) / _milestonesData.Count;
            previous = milestone.Target;
        }

        return _milestonesData.Count > 0 ? 1 : 0;
    }

    private void GenerateDynamicMilestones()
    {
        var count = _milestonesData.Count;
        if (MilestoneViewPrefab == null || LastMilestoneViewPrefab == null || LastMilestoneHolder == null || MilestoneViewParent is not { } along)
            throw new InvalidOperationException($"MilestoneViewPrefab or LastMilestoneViewPrefab or LastMilestoneHolder is not set but milestonesData count is {count}");

        foreach (var (index, milestone) in _milestonesData.Index())
        {
            if (index == 0 && FirstMilestoneViewPrefab != null)
                Generate(FirstMilestoneViewPrefab, along);
            else if (index == count - 1)
                Generate(LastMilestoneViewPrefab, LastMilestoneHolder);
            else
                Place(Generate(MilestoneViewPrefab, along), _evenSpacing ? (milestone.Index + 1f) / count : (float)milestone.Target / _milestonesData[^1].Target);
        }

        void Place(Element mark, float part) => (mark.Anchor, mark.Offset) = (mark.Anchor with { X = 0 }, mark.Offset with { X = part * along.Rect.Width });
    }

    private Element Generate(Func<MilestoneView> template, Element parent)
    {
        var view = template();
        _diContainer.InjectTree(view.Owner);
        parent.Add(view.Owner);
        Milestones.Add(view);
        return (Element)view.Owner;
    }
}
