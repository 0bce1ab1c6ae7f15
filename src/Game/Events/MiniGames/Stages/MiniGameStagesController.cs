using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.MiniGames.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MiniGames.Stages;

/// <inheritdoc cref="IMiniGameStagesController"/>
public sealed class MiniGameStagesController(
    IClaimableClientRewardsService claimableClientRewardsService, IMiniGamesBalanceData miniGamesBalanceData,
    IGenericRewardsDataFlowHandler rewardsDataFlowHandler, UnclaimedClaim claim) : IMiniGameStagesController
{
    private readonly Subscriptions _subscriptions = new();
    private MiniGameLiveOpData _liveOpData = new();
    private MiniGameLiveOpDataModel _dataModel = new();
    private Action<Dictionary<string, object?>>? _addRewardAnalytics;
    private bool _isSubscribed;

    public int StageIndex => State.StageIndex;

    public int UnclaimedRewards => UnclaimedStages.Count();

    public List<int> UnclaimedStageIndexes => [.. UnclaimedStages.Select(stage => stage.Index + 1)];

    public bool IsCompletedAllStages => _liveOpData.Config?.GeneralSettings?.Stages is { } stages && StageIndex >= stages.Count;

    // A fetch of the player's state may have put a new record in place.
    private MiniGameLiveOpDataModel State => miniGamesBalanceData.GetState(EventId) ?? _dataModel;

    private List<MiniGameStageConfig> Stages => _liveOpData.Config?.GeneralSettings?.Stages ?? [];

    private IEnumerable<MiniGameStageConfig> UnclaimedStages => Stages.Where(stage => !MiniGameUtils.IsEmpty(stage.Rewards) && IsClaimable(stage));

    private string EventId => _liveOpData.EventId;

    public void Initialize(MiniGameLiveOpData liveOpData, MiniGameLiveOpDataModel dataModel)
    {
        (_liveOpData, _dataModel) = (liveOpData, dataModel);
        if (_isSubscribed)
            return;
        _isSubscribed = true;
        _subscriptions
            .On(SignalBus.Get<MiniGameStageClaimClickedSignal>(), EventId, OnClaimClicked)
            .On(SignalBus.Get<MiniGameStageClaimAnimationFinished>(), EventId, OnClaimAnimationFinished);
    }

    public void SetRewardAnalytics(Action<Dictionary<string, object?>>? addAnalytics) => _addRewardAnalytics = addAnalytics;

    public void Deinitialize()
    {
        _addRewardAnalytics = null;
        _subscriptions.Clear();
    }

    public MiniGameStagesViewData GetStagesViewData() => new([.. Stages.Select(stage => new MiniGameStageViewData
    {
        Index = stage.Index, Goal = stage.Goal, Rewards = stage.Rewards, EventId = EventId,
        IsCompleted = IsCompleted(stage), IsClaimed = IsClaimed(stage), IsCurrentStage = stage.Index == StageIndex,
    })]);

    public Dictionary<string, UnclaimedRewardsDataModel> GetPendingRewards() =>
        UnclaimedStages.ToDictionary(stage => RewardIdOf(stage.Index), stage => new UnclaimedRewardsDataModel(stage.Rewards));

    public void AddPoints(int points)
    {
        if (StageIndex >= Stages.Count)
            return;
        miniGamesBalanceData.SetPoints(EventId, State.Points + points);
        if (State.Points < Stages[StageIndex].Goal)
            return;

        SignalBus.Get<MiniGameReportStageCompletedSignal>().Invoke(EventId);
        miniGamesBalanceData.SetStageIndex(EventId, StageIndex + 1);
        miniGamesBalanceData.SetPoints(EventId, 0);
        SignalBus.Get<MiniGameStageCompletedSignal>().Invoke(EventId, new(StageIndex, IsCompletedAllStages));
        if (!IsCompletedAllStages)
            SignalBus.Get<MiniGameStageStartedSignal>().Invoke(EventId);
    }

    public async Task CollectPendingRewards()
    {
        var pending = GetPendingRewards();
        if (pending.Count == 0)
            return;
        await claim.Run(whenClaimed =>
        {
            var claimId = MiniGameUtils.GetEndClaimId(EventId, claimableClientRewardsService);
            var request = MiniGameUtils.GetUnclaimedRewardsPayloadData(_liveOpData, [.. pending.Values], claimId, StageIndex, whenClaimed, MarkAsClaimed)!;
            _addRewardAnalytics?.Invoke((Dictionary<string, object?>)request.ExtraInfo!);
            return request;
        });

        void MarkAsClaimed()
        {
            foreach (var id in pending.Keys)
                claimableClientRewardsService.AddClaimedReward(id, _liveOpData.RewardsExpiration, MiniGameConst.MiniGame);
        }
    }

    private bool IsCompleted(MiniGameStageConfig stage) => stage.Index < StageIndex || (stage.Index == StageIndex && State.Points >= stage.Goal);

    private bool IsClaimed(MiniGameStageConfig stage) => claimableClientRewardsService.IsRewardAlreadyClaimed(RewardIdOf(stage.Index));

    private bool IsClaimable(MiniGameStageConfig stage) => IsCompleted(stage) && !IsClaimed(stage);

    private string RewardIdOf(int stageIndex) => LiveOpsUtility.GetLiveOpsClientRewardsId(_liveOpData.EventType, _liveOpData.EventSubType, EventId, $"{stageIndex}");

    private void OnClaimClicked(MiniGameStageClaimClickedPayload clicked)
    {
        // A button can be pressed once more before it is gone.
        if (clicked.Rewards == null || !Stages.Exists(stage => stage.Index == clicked.StageIndex && IsClaimable(stage)))
            return;

        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.MiniGame);
        payload.AddExtraInfoStreaming("event_id", EventId);
        payload.AddExtraInfoStreaming("reason", _liveOpData.EventSubType);
        payload.AddExtraInfoStreaming("current_mission_index", StageIndex + 1);
        payload.AddExtraInfoStreaming("reward_mission", clicked.StageIndex + 1);
        foreach (var (key, value) in _liveOpData.Analytics ?? [])
            payload.AddExtraInfoStreaming(key, value);
        _addRewardAnalytics?.Invoke(payload.ExtraInfo);
        rewardsDataFlowHandler.ProcessClaimImmediateRewards(clicked.Rewards.Rewards, payload);
        claimableClientRewardsService.AddClaimedReward(RewardIdOf(clicked.StageIndex), _liveOpData.RewardsExpiration, EventId);
    }

    private void OnClaimAnimationFinished(List<IGenericRewardData> rewards) =>
        rewardsDataFlowHandler.PlayRewardsClaim(RewardsUtil.GetImmediatePlayableRewards(rewards, aggregate: true), claimChestSilently: true).Forget(MiniGameUtils.LogTag);
}
