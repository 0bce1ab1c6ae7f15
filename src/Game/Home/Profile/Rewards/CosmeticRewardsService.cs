/*
 * Listens for rewards being processed, claims those that the cosmetics service recognises and
 * grants them. Rewards already handled elsewhere are left alone.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile.Rewards;

/// <summary>Takes over those rewards that are cosmetics and no currency.</summary>
public sealed class CosmeticRewardsService(ICosmeticsService cosmetics) : IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<DynamicRewardProcessingSignal>(), Process);

    private void Process(DynamicRewardProcessingPayload reward)
    {
        if (reward.IsHandled || !cosmetics.IsCosmeticReward(reward.Name))
            return;

        // Claimed before the amount is checked, so a cosmetic with amount 0 counts as handled but
        // grants nothing. An amount of 3 still leads to a single TryGrant.
        reward.MarkHandled();
        if (reward.Amount > 0)
        {
            var reason = reward.InventoryPayload?.Reason ?? reward.Reason;
            cosmetics.TryGrant(reward.Name, Extra(reward, "reward_id"), Extra(reward, "source") ?? reason.GetEnumMemberValue());
        }
    }

    /// <summary>
    /// The first non-null value wins, in the order listed: the reward's own ExtraInfo comes before
    /// both of its inventory payload's.
    /// </summary>
    private static string? Extra(DynamicRewardProcessingPayload reward, string name) =>
        new[] { reward.ExtraInfo, reward.InventoryPayload?.ExtraInfoStreaming, reward.InventoryPayload?.ExtraInfo }
            .Select(values => values?.GetValueOrDefault(name)?.ToString())
            .FirstOrDefault(value => value != null);
}
