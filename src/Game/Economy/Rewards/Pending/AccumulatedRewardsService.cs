using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Economy.Rewards.Pending;

/// <summary>Keeps a claimed reward out of sight, also over a restart, until the backend has confirmed that it holds it no more.</summary>
public sealed class AccumulatedRewardsService(
    IWebsocketRequestService requests, ILogger logger, IPendingAcknowledgmentRewardsData unconfirmed, IMetricsReporter metrics,
    IStateReplicationLoop replicationLoop) : IAccumulatedRewardsService, IListener
{
    internal const string Topic = "reward-service";
    internal const string BaseErrorRequest = "The request failed, the reason: ";

    private const string AcknowledgeRewardsError = "acknowledge-rewards-request";

    private readonly OrderedDictionary<string, GenericRewardsPayloadData> _pendingRewards = [];
    private readonly HashSet<string> _acknowledgedRewardIdsThisSession = [];

    private IEnumerable<GenericRewardsPayloadData> Unclaimed => _pendingRewards.Values.Where(reward => !IsClaimed(reward.RewardId));

    private IEnumerable<GenericRewardsPayloadData> TopLevel => Unclaimed.Where(reward => string.IsNullOrEmpty(reward.ParentRewardId));

    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<OnGetRewardsStateSignal>(), UpdatePendingRewards).On<OnAuthenticationFinishedSignal>(AcknowledgeRewardsOnStart);

    public void AcknowledgeRewards(IReadOnlyList<GenericRewardsPayloadData> rewards)
    {
        foreach (var reward in rewards)
            MarkAsClaimed(reward);

        // The backend must hold the state with the granted gifts before it lets go of the rewards.
        var ids = rewards.Select(reward => reward.RewardId).ToList();
        replicationLoop.QueuePostStateReplication(() => AcknowledgeRewardsAsync(ids).Forget());
    }

    public void AcknowledgeReward(GenericRewardsPayloadData reward) => AcknowledgeRewards([reward]);

    public IReadOnlyList<GenericRewardsPayloadData> GetFilteredPendingRewardsListByMetaDataKey(string key) =>
        [.. TopLevel.Where(reward => reward.RewardData.MetaData?[key] is JValue { Value: not null })];

    public IReadOnlyList<GenericRewardsPayloadData> GetPendingRewardsBySource(string source) =>
        [.. TopLevel.Where(reward => reward.RewardData.RewardsSource == source)];

    public GenericRewardsPayloadData? GetPendingRewardByRewardId(string? rewardId) => Unclaimed.FirstOrDefault(reward => reward.RewardId == rewardId);

    private bool IsClaimed(string id) => _acknowledgedRewardIdsThisSession.Contains(id) || unconfirmed.IsRewardAcknowledged(id);

    private void UpdatePendingRewards(List<GenericRewardsPayloadData>? rewards)
    {
        if (rewards == null)
            return;

        _pendingRewards.Clear();
        foreach (var reward in rewards.Where(reward => !IsClaimed(reward.RewardId)))
        {
            _pendingRewards[reward.RewardId] = reward;
            Report("get_response_with_rewards", reward.RewardData.RewardsSource);
        }

        SignalBus.Get<PendingRewardsReceivedSignal>().Invoke();
    }

    private void MarkAsClaimed(GenericRewardsPayloadData reward)
    {
        Report("claim_rewards", reward.RewardData.RewardsSource);
        if (!_pendingRewards.ContainsKey(reward.RewardId))
        {
            logger.Error($"The rewardId of {reward.RewardId} does not exist in pending rewards. Can't acknowledge it", "AcknowledgeRewards");
            return;
        }

        Unclaimed.FirstOrDefault(child => child.ParentRewardId == reward.RewardId)?.ParentRewardId = null;
        unconfirmed.AddPendingAcknowledgmentReward(reward.RewardId);
    }

    private void AcknowledgeRewardsOnStart()
    {
        if (unconfirmed.GetPendingAcknowledgmentRewards() is { Count: > 0 } ids)
            AcknowledgeRewardsAsync([.. ids]).Forget();
    }

    private async Task AcknowledgeRewardsAsync(List<string> ids)
    {
        try
        {
            var result = await requests.Request<JToken>(Topic, "acknowledgeRewards", new { ids }, timeout: 5, retryCount: 3);
            if (!result.IsSuccess)
            {
                logger.Error($"Acknowledge rewards is failed: {result.Error}", AcknowledgeRewardsError);
                return;
            }

            RemoveAcknowledgedRewardsIds(ids);
            Report("acknowledge_rewards_success", source: null);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error(BaseErrorRequest + e.Message, AcknowledgeRewardsError);
        }
    }

    private void RemoveAcknowledgedRewardsIds(List<string> ids)
    {
        if (unconfirmed.GetPendingAcknowledgmentRewards() is not { Count: > 0 } waiting)
            return;

        _acknowledgedRewardIdsThisSession.UnionWith(ids);
        unconfirmed.SetPendingAcknowledgmentRewards([.. waiting.Where(id => !ids.Contains(id))]);
    }

    private void Report(string type, string? source) =>
        metrics.Send("client_pending_rewards_process", string.IsNullOrEmpty(source) ? [new("type", type)] : [new("type", type), new("reason", source)]);
}
