using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.Economy.Promotions.Offers;

/// <summary>A promotion's side of its milestone bar: used offers give points, and reached milestones are claimed.</summary>
public sealed class PromotionProgressBarController : IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private readonly IPromotionLiveOpModelDataProvider _promotionDataProvider;
    private readonly MilestoneProgressBarViewData _viewData;
    private readonly MilestoneBarRewardsController _rewardsController;
    private readonly PromotionProgressBarAnalyticsDispatcher _analyticsDispatcher;
    private readonly string _eventId;
    private PromotionLiveOpConfig _config;
    private MilestoneProgressBarView? _barView;
    private int _runningClaimAnimations;
    private bool _isDisposed;

    public PromotionProgressBarController(
        PromotionLiveOpConfig configData, MilestoneProgressBarViewData viewData, IClaimableClientRewardsService claimableClientRewardsService,
        IPromotionLiveOpModelDataProvider promotionDataProvider, IGenericRewardsDataFlowHandler genericRewardsDataFlowHandler)
    {
        (_config, _viewData, _promotionDataProvider, _eventId) = (configData, viewData, promotionDataProvider, viewData.ProgressBarEventData.EventId);
        _rewardsController = new(
            _eventId, new(configData.Type, configData.SubType, configData.EndDate, configData.Config?.RewardsExpirationDays ?? 0),
            viewData.MilestoneGoals.ConvertAll(milestone => milestone.Rewards ?? new([])), claimableClientRewardsService, viewData,
            AddMilestoneRewardAnalyticsData, genericRewardsDataFlowHandler);

        UpdateProgress();
        _analyticsDispatcher = new(configData, viewData, _rewardsController);
        _subscriptions
            .On(SignalBus.Get<MilestoneReachedTargetSignal>(), _eventId, OnMilestoneReachedTarget)
            .On(SignalBus.Get<MilestoneClaimedClickedSignal>(), _eventId, OnMilestoneClaimed)
            .On(SignalBus.Get<MilestoneCollectableAnimationFinishSignal>(), _eventId, OnMilestoneCollectableAnimationFinish)
            .On<GameRestartSignal>(Dispose);
    }

    public int Value => _viewData.Progress.Value;

    public bool AllMilestonesClaimed => _rewardsController.IsAllMilestonesClaimed();

    /// <summary>Ends when no claim plays any more.</summary>
    public Task GetPendingTask() => _runningClaimAnimations < 1 ? Task.CompletedTask : Wait.Until(() => _runningClaimAnimations < 1);

    public void InitializeBar(MilestoneProgressBarView barView)
    {
        _barView = barView;
        foreach (var (view, milestone) in barView.GetMilestonesHolderView().Zip(_viewData.MilestoneGoals).Where(pair => pair.Second.Target <= Value))
        {
            if (_rewardsController.IsMilestoneRewardAlreadyClaimed(milestone.Index))
                view.ExecuteAlreadyClaimedScenario();
            else
                view.ExecuteReachedTargetScenario();
        }
    }

    public void UpdateProgress()
    {
        var points = _config.Offers
            .Where(offer => _promotionDataProvider.GetPurchaseCounter(_eventId, offer.Id, offer.Index) >= offer.Limit.Max)
            .Sum(offer => offer.MilestonePoints);
        if (points != Value)
            _viewData.Progress.Value = points;
    }

    public void UpdateData(PromotionLiveOpConfig config) => _config = config;

    public List<GenericRewardsData> GetClaimableUnclaimedRewards() => _rewardsController.GetClaimableUnclaimedRewards();

    public List<int> GetClaimableUnclaimedMilestoneIndexes() => _rewardsController.GetClaimableUnclaimedMilestoneIndexes();

    public void Deinitialize()
    {
        _subscriptions.Clear();
        Dispose();
    }

    public void Dispose()
    {
        _analyticsDispatcher.Dispose();
        _isDisposed = true;
    }

    private void AddMilestoneRewardAnalyticsData(Dictionary<string, object?> fields) => fields.Add("is_challenge_ind", _config.HasMission);

    private void OnMilestoneReachedTarget(MilestoneData milestone)
    {
        if (!_barView.Exists())
            return;
        if (_viewData.AutoClaim)
            Count(() => _barView.ClaimMilestone(milestone.Index, isAutoClaim: true)).Forget(PromotionUtilities.LogTag);
        else
            _barView.MilestoneReachTarget(milestone.Index);
    }

    private void OnMilestoneClaimed(int index) => Count(() => ClaimMilestoneAsync(index)).Forget(PromotionUtilities.LogTag);

    private async Task ClaimMilestoneAsync(int index)
    {
        _rewardsController.ClaimMilestoneRewards(index);
        if (!_viewData.AutoClaim && _barView.Exists())
            await _barView.ClaimMilestone(index, isAutoClaim: false);
        if (!_isDisposed && AllMilestonesClaimed)
            SignalBus.Get<AllMilestonesClaimedSignal>().Invoke(_eventId);
    }

    // The promotion's end waits for the count, so a claim that fails must leave it too.
    private async Task Count(Func<Task> claim)
    {
        _runningClaimAnimations++;
        try
        {
            await claim();
        }
        finally
        {
            _runningClaimAnimations--;
        }
    }

    private void OnMilestoneCollectableAnimationFinish(MilestoneCollectableAnimationFinishPayload payload) =>
        _rewardsController.OnCollectableAnimationEnded(payload.GenericRewardsData.Rewards, payload.IsLastMilestone, payload.IsAutoClaim);
}
