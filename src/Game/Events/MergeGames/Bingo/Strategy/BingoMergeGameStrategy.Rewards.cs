using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;

namespace Oravine.Game.Events.MergeGames.Bingo.Strategy;

/// <content>
/// What the cards have earned. The event's own energy is granted at once, all else when the pop-up closes. Nothing is ever taken
/// off the list: whoever grants keeps the ids, and so pays each part once.
/// </content>
public sealed partial class BingoMergeGameStrategy
{
    public event Action<string, GenericRewardsData>? ImmediateRewardReady;

    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GetCollectableRewardsData() => GetPendingRewards(includeImmediate: false);

    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GeUnclaimedRewardsData() => GetPendingRewards(includeImmediate: true);

    /// <summary>Offers all energy that was ever earned, for the game may have been closed before it was granted.</summary>
    public void ReplayPendingImmediateRewards()
    {
        if (!_isInitialized)
            return;
        foreach (var (id, rewards) in _stateData!.PendingRewards.ToList())
            EmitImmediateRewards(id, rewards);
    }

    private void EmitImmediateRewards(string rewardId, GenericRewardsData? rewards)
    {
        if (SplitRewards(rewards, immediate: true) is not { } part)
            return;
        try
        {
            ImmediateRewardReady?.Invoke($"{rewardId}_immediate", part);
        }
        catch (Exception e)
        {
            _logger.Error($"Failed to claim Bingo reward {rewardId}: {e}", MergeChainLiveOpConst.Tag);
        }
    }

    private Dictionary<string, UnclaimedRewardsDataModel> GetPendingRewards(bool includeImmediate)
    {
        Dictionary<string, UnclaimedRewardsDataModel> pending = [];
        foreach (var (id, rewards) in _stateData?.PendingRewards ?? [])
        {
            if (SplitRewards(rewards, immediate: false) is { } deferred)
                pending[$"{id}_deferred"] = new(deferred);
            if (includeImmediate && SplitRewards(rewards, immediate: true) is { } immediate)
                pending[$"{id}_immediate"] = new(immediate);
        }

        return pending;
    }

    private GenericRewardsData? SplitRewards(GenericRewardsData? rewards, bool immediate)
    {
        var kept = rewards?.Rewards?.Where(reward => reward != null && IsEnergy(reward) == immediate).Select(ToGrantable).ToList();
        return kept is { Count: > 0 } ? new(kept) : null;
    }

    // The event's own data, for an event that is only paid has no running currency.
    private bool IsEnergy(IGenericRewardData reward) =>
        (string.Equals(reward.Type, RewardTypes.Dynamic, StringComparison.OrdinalIgnoreCase) || string.Equals(reward.Type, RewardTypes.DynamicCurrency, StringComparison.OrdinalIgnoreCase))
        && reward.Name == _liveOpData.Config?.GeneralSettings?.DynamicCurrencyName;

    // A currency that is only known by name can be neither shown nor granted.
    private static IGenericRewardData ToGrantable(IGenericRewardData reward) => reward is GenericDynamicCurrencyReward currency
        ? new GenericRewardConfigData(RewardTypes.Dynamic, currency.Name, 0, 0, currency.Amount, currency.Amount, currency.Amount)
        : reward;

    private void OnCellSubmitted(string cellId)
    {
        if (!_stateData!.IsCompleted && _boardController!.IsFilled(cellId))
            ReplayPendingImmediateRewards();
    }

    private void OnBoardOpened()
    {
        if (_isInitialized && _stateData!.IsCompleted)
            OnBoardCompleted(_boardController!.CurrentLevel.LevelId, isFinal: true);
    }

    private void OnBoardCompleted(string levelId, bool isFinal)
    {
        ReplayPendingImmediateRewards();
        if (!isFinal || _completionFlowDispatched || _progressionController.StageIndex > 0)
            return;
        _progressionController.AddPoints(1);
        _completionFlowDispatched = true;
        SignalBus.Get<MergeEventCompletedFlowStartedSignal>().Invoke(_eventId);
        SignalBus.Get<MergeEventCompletedFlowEndedSignal>().Invoke(_eventId);
    }
}
