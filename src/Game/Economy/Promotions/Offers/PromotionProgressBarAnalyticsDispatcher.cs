using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Promotions.Reports;

namespace Oravine.Game.Economy.Promotions.Offers;

/// <summary>Tells the analytics of every change of a promotion's points, and of each milestone that it passes.</summary>
public sealed class PromotionProgressBarAnalyticsDispatcher : IDisposable
{
    private readonly PromotionLiveOpConfig _config;
    private readonly MilestoneProgressBarViewData _viewData;
    private readonly MilestoneBarRewardsController _rewardsController;
    private int _lastProgressValue;

    public PromotionProgressBarAnalyticsDispatcher(PromotionLiveOpConfig config, MilestoneProgressBarViewData viewData, MilestoneBarRewardsController rewardsController)
    {
        (_config, _viewData, _rewardsController, _lastProgressValue) = (config, viewData, rewardsController, viewData.Progress.Value);
        viewData.Progress.ValueChanged += OnProgressChanged;
    }

    public void Dispose() => _viewData.Progress.ValueChanged -= OnProgressChanged;

    private void OnProgressChanged(int value)
    {
        var (goals, extra, unclaimed) = (_viewData.MilestoneGoals, CreateExtraPayload(value), _rewardsController.GetClaimableUnclaimedMilestoneIndexes());
        if (goals.Find(milestone => milestone.Target > value) is { } next)
            SignalBus.Get<MilestoneProgressBarProgressAnalyticSignal>().Invoke(new(next, extra, unclaimed, goals));
        foreach (var passed in goals.Where(milestone => milestone.Target > _lastProgressValue && milestone.Target <= value))
            SignalBus.Get<MilestoneProgressBarMilestoneCompletedAnalyticSignal>().Invoke(new(passed, extra, unclaimed, goals));
        _lastProgressValue = value;
    }

    private Dictionary<string, object?> CreateExtraPayload(int value) => new()
    {
        ["event_id"] = _viewData.ProgressBarEventData.EventId,
        ["type"] = _config.Type,
        ["sub_type"] = _config.SubType,
        ["group_type"] = MultiLaneAnalyticUtilities.GroupTypeOf(_config),
        ["accumulated_points"] = value - _lastProgressValue,
        ["total_accumulated_points"] = value,
        ["reward_expiration_date"] = _rewardsController.RewardsTtl,
        ["total_event_points_required"] = _viewData.MilestoneGoals[^1].Target,
    };
}
