using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.Tournaments.Rounds;
using Oravine.Game.Home.Lobby.Menu;

namespace Oravine.Game.Events.Tournaments.Flow;

/// <summary>Hands out the gift for joining.</summary>
public sealed class TournamentActivationRewardsController(
    IGenericRewardsDataFlowHandler rewardsFlow, IClaimableClientRewardsService claims, ILogger logger, IGameStateManager gameState,
    IMenuNavigationService menu, ITournamentStatesProvider states)
{
    public async Task GrantActivationRewards(
        string eventId, string eventType, string? eventSubType, string activationRewardsId, long rewardTtl, GenericRewardsData? activationRewards)
    {
        if (activationRewards is not { Rewards: { Count: > 0 } rewards })
            return;

        logger.Info($"Tournament: Granting {rewards.Count} activation rewards for {eventType}/{eventSubType}", TournamentLiveOpConst.Tournament);
        var payload = CreateInventoryPayload(eventId, activationRewardsId, activationRewards);
        claims.AddClaimedReward(activationRewardsId, rewardTtl, eventType);
        rewardsFlow.QueueRewards(rewards, payload);
        if (gameState.GameState is not (GameState.NORMALSEQUENCE or GameState.DAILYQUEST))
            await PlayRewardAnimation(activationRewards, payload);
    }

    private InventoryUpdatePayload CreateInventoryPayload(string eventId, string rewardId, GenericRewardsData rewardData)
    {
        var user = states.CurrentUserLeaderboardStateData ?? new();
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.ActivationReward);
        payload.ExtraInfo = new()
        {
            ["event_id"] = eventId, ["rank"] = user.Rank, ["index"] = user.Round, ["user_index"] = user.PlayedRounds, ["points_balance"] = user.Score,
            ["reward_id"] = $"{rewardId}_{rewardData.Rewards[0].Name}",
        };
        return payload;
    }

    private async Task PlayRewardAnimation(GenericRewardsData activationRewards, InventoryUpdatePayload payload)
    {
        menu.DisableSwipe();
        menu.DisableMenuItems();
        try
        {
            await rewardsFlow.PlayRewardsClaim(activationRewards.Rewards, payload);
        }
        finally
        {
            menu.EnableSwipe();
            menu.EnableMenuItems();
        }
    }
}
