using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Economy.Milestones;

/// <summary>A milestone bar as its owner sees it: points fly to it, and then it fills from milestone to milestone.</summary>
public sealed class MilestoneProgressBarView : Component
{
    private readonly Queue<int> _progressQueue = [];
    private IObjectPool _poolService = null!;
    private ObjectPoolContext<AnimatingToTargetItemView>? _accumulationItemPoolController;
    private MilestoneProgressBarViewData _milestoneProgressBarViewData = null!;
    private int _itemsInFlight;

    // The points of an offer for money fly at the tap, and their total comes only when it is paid.
    private bool _isTotalOverdue;

    /// <summary>One bar for all milestones, or one for each.</summary>
    public required IReadOnlyList<MilestoneBarView> ProgressMilestoneBarHolders { get; init; }

    public PoolTemplate<AnimatingToTargetItemView>? AnimatingToTargetItemViewPrefab { get; init; }

    /// <summary>Where the points land.</summary>
    public SceneObject? AccumulationItemHolder { get; init; }

    public ScenarioBase? AccumulationScenarioOnStart { get; init; }

    public ScenarioBase? AccumulationScenarioOnReached { get; init; }

    public int AccumulationItemPoolSize { get; init; } = 10;

    private bool IsSingleBar => ProgressMilestoneBarHolders.Count == 1;

    private ProgressBarEventData EventData => _milestoneProgressBarViewData.ProgressBarEventData;

    private string PoolId => $"AccumulationItemPool_{EventData.EventId}";

    [Inject]
    public void Inject(IObjectPool poolService) => _poolService = poolService;

    public void Initialize(MilestoneProgressBarViewData? milestoneProgressBarViewData)
    {
        if (milestoneProgressBarViewData is not { } data)
            return;

        _milestoneProgressBarViewData = data;
        Subscriptions.Of(this)
            .OnSet(data.Progress, OnProgressAssigned)
            .On(SignalBus.Get<ProgressBarAccumulatedSignal>(), EventData.EventId, OnAccumulated);
        if (AnimatingToTargetItemViewPrefab is { } item)
        {
            _accumulationItemPoolController = _poolService.Register<AnimatingToTargetItemView>(new()
            {
                Id = PoolId, ActivateOnGet = true, PoolIsWarmOnStart = true, PoolElements = [new() { Template = item, InitialAmount = AccumulationItemPoolSize }],
            });
        }

        var milestones = data.MilestoneGoals;
        foreach (var (index, bar) in ProgressMilestoneBarHolders.Take(milestones.Count).Index())
        {
            var end = IsSingleBar ? milestones[^1] : milestones[index];
            var range = new MilestoneBarViewData(EventData, end.Index, end.Target, end.Target - (index == 0 ? 0 : milestones[index - 1].Target), data.AutoClaim);
            bar.Initialize(range, IsSingleBar ? milestones : [end], IsSingleBar && data.EvenSpacing);
            bar.UpdateProgress(data.Progress.Value);
        }
    }

    public List<MilestoneView> GetMilestonesHolderView() => [.. ProgressMilestoneBarHolders.SelectMany(bar => bar.Milestones)];

    public void MilestoneReachTarget(int milestoneIndex) => BarOf(milestoneIndex).MilestoneReachTarget(IsSingleBar ? milestoneIndex : 0);

    public Task ClaimMilestone(int milestoneIndex, bool isAutoClaim) => BarOf(milestoneIndex).ClaimMilestone(IsSingleBar ? milestoneIndex : 0, isAutoClaim);

    protected override void OnDestroy()
    {
        if (_accumulationItemPoolController != null)
            _poolService.Remove(PoolId);
    }

    private MilestoneBarView BarOf(int milestoneIndex) => ProgressMilestoneBarHolders[IsSingleBar ? 0 : milestoneIndex];

    private void OnProgressAssigned(int total)
    {
        if (_isTotalOverdue && _itemsInFlight == 0)
            UpdateProgress(total).Forget();
        else
            _progressQueue.Enqueue(total);
        _isTotalOverdue = false;
    }

    private void OnAccumulated(ProgressBarAccumulatedSignalPayload points)
    {
        if (AnimatingToTargetItemViewPrefab is not { } template || AccumulationItemHolder == null || Owner.Parent == null)
            return;
        if (points.Points > 0)
            SignalBus.Get<AccumulatedPointsReceivedAnalyticsSignal>().Invoke(new(points.Points, EventData, points.MissionIndex));
        if (points.Points == 0 || _accumulationItemPoolController?.Get(template.Name) is not { } item)
        {
            // Nothing lands that would take its total, and all later ones would come one landing too late.
            if (_progressQueue.TryDequeue(out var total))
                UpdateProgress(total).Forget();
            return;
        }

        item.Owner.SetParent(Owner.Parent);
        item.Owner.Scale = Vector3.One;
        item.SetDisplayText($"{points.Points}");
        item.AnimateItemToTarget(new(points.Source, 0), AccumulationItemHolder.WorldPosition, withScaleUpAndDown: true, _ => OnLanded(item));
        AccumulationScenarioOnStart.ExecuteSafe();
        _itemsInFlight++;
        SignalBus.Get<ProgressBarAnimatingAccumulationItem>().Invoke(EventData.EventId, false);
    }

    private void OnLanded(AnimatingToTargetItemView item)
    {
        _accumulationItemPoolController!.Return(item);
        AccumulationScenarioOnReached.ExecuteSafe();
        _itemsInFlight--;
        _isTotalOverdue = !_progressQueue.TryDequeue(out var total);
        if (!_isTotalOverdue)
            UpdateProgress(total).Forget();
        SignalBus.Get<ProgressBarAnimatingAccumulationItem>().Invoke(EventData.EventId, true);
    }

    private async Task UpdateProgress(int accumulatedProgress)
    {
        await Wait.Until(() => _itemsInFlight == 0, DestroyToken);
        SignalBus.Get<ProgressBarProgressMetricSignal>().Invoke(new(EventData));
        foreach (var (index, milestone) in _milestoneProgressBarViewData.MilestoneGoals.Index())
        {
            await BarOf(index).UpdateProgressAsync(Math.Min(milestone.Target, accumulatedProgress), IsSingleBar ? index : 0);
            if (IsDestroyed)
                return;
        }
    }
}
