using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Interactions;

/// <summary>Pays what interactions bring: a part at once, the rest when the player is out of the expedition.</summary>
public interface IExpeditionRewardsCollectionManager
{
    /// <summary>Grants or keeps the rewards of an interaction that was paid for, once.</summary>
    void QueueRewardsFromInteraction(InteractionExecutionData interaction, bool isActivityObstacleItem);

    Task PlayRewardsClaim(InteractionExecutionData? interaction);

    /// <summary>Has the lobby show and grant what was kept. A second call waits for the first.</summary>
    Task CollectPendingInteractionRewards();
}

public sealed class ExpeditionRewardsCollectionManager(
    IExpeditionDataProvider data, IExpeditionAnalyticsDataProvider analyticsData, IGenericRewardsDataFlowHandler flow,
    IClaimableClientRewardsService claims, IGameShutdownCancellationTokenProvider game, IReadOnlyList<IImmediateExpeditionRewardProvider> immediateRewards)
    : ExpeditionUiController, IExpeditionRewardsCollectionManager
{
    private const string ClaimSource = "expedition";

    private Task _collection = Task.CompletedTask;

    public void QueueRewardsFromInteraction(InteractionExecutionData interaction, bool isActivityObstacleItem)
    {
        if (interaction.Rewards?.Rewards is not { } rewards)
            return;

        var key = data.GetRewardKey(interaction.InteractionId);
        if (claims.IsRewardAlreadyClaimed(key))
            return;

        var isAllAtOnce = IsAnimatedInteraction(rewards) || isActivityObstacleItem;
        var atOnce = rewards.FindAll(reward => isAllAtOnce || IsImmediateReward(reward));
        var rest = rewards.FindAll(reward => !isAllAtOnce && !IsImmediateReward(reward));
        if (atOnce.Count > 0)
            flow.QueueRewards(atOnce, GetInventoryUpdatePayload(interaction.InteractionId));

        // What is kept is marked as claimed when it is collected.
        if (rest.Count > 0)
            data.AddPendingInteractionRewards(interaction.InteractionId, rest);
        else
            claims.AddClaimedReward(key, data.EventDataTtl, ClaimSource);
    }

    public Task PlayRewardsClaim(InteractionExecutionData? interaction)
    {
        if (interaction?.Rewards?.Rewards is not { } rewards)
            return Task.CompletedTask;

        var payload = GetInventoryUpdatePayload(interaction.InteractionId);
        return IsAnimatedInteraction(rewards) ? flow.PlayRewardsClaim(rewards, payload) : PlayAnimationThenClaim(rewards, payload);
    }

    public Task PlayAnimationThenClaim(List<IGenericRewardData> rewards, InventoryUpdatePayload payload) =>
        UiHolder?.PlayTreasureRewardFlyUpScenario(new([.. rewards])) ?? Task.CompletedTask;

    public async Task CollectPendingInteractionRewards()
    {
        while (!_collection.IsCompleted)
            await _collection;
        await (_collection = Collect());
    }

    private async Task Collect()
    {
        var pending = data.GetPendingInteractionRewards().ToList();
        if (pending.Count == 0)
            return;

        // The lobby may show them when the next event runs already, in which the same interactions are yet to be done.
        var (eventId, endTime) = (data.EventId, data.EventEndTime);
        var keys = pending.ConvertAll(entry => data.GetRewardKey(entry.Key));
        var queued = new TaskCompletionSource();
        await using var end = game.Token.Register(() => queued.TrySetCanceled());
        SignalBus.Get<ShowUnclaimedRewardsSignal>().Invoke(new(
            new(eventId, data.EventType, data.EventSubType, endTime, data.ExpeditionLiveOpKeys),
            InventoryUpdateReason.Expedition,
            eventId + Guid.NewGuid(),
            [.. pending.Select(entry => new UnclaimedRewardsDataModel(new([.. entry.Value])))],
            SequenceKind.Lobby,
            OnComplete: () => queued.TrySetResult(), // A grant that failed must not hold up the next collection.
            OnRewardsQueued: () =>
            {
                MarkInteractionsClaimed(keys, endTime);
                if (data.EventId == eventId)
                    data.RemovePendingInteractionRewards(pending.Select(entry => entry.Key));
                queued.TrySetResult();
            }));
        await queued.Task;
    }

    private void MarkInteractionsClaimed(List<string> rewardKeys, long endTime)
    {
        foreach (var key in rewardKeys)
            claims.AddClaimedReward(key, endTime, ClaimSource);
    }

    private bool IsAnimatedInteraction(List<IGenericRewardData> rewards) => rewards is [{ Name: { } first }, ..] && data.AnimatedCurrencies.Contains(first);

    private bool IsImmediateReward(IGenericRewardData reward) => immediateRewards.Any(provider => provider.ImmediateRewardNames.Contains(reward.Name));

    private InventoryUpdatePayload GetInventoryUpdatePayload(string interactionId) =>
        analyticsData.EnrichInventoryUpdatePayload(interactionId, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Expedition));
}
