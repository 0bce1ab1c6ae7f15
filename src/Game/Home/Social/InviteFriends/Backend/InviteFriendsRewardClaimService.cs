using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends.Backend;

/// <summary>Pays what an invited player has won.</summary>
public interface IInviteFriendsRewardClaimService
{
    /// <summary>Ends when the rewards have flown to their places. Never fails.</summary>
    Task ClaimRewardsQueuedForInviteeChallenge(string eventId, GenericRewardsData rewardsData);
}

/// <inheritdoc cref="IInviteFriendsRewardClaimService"/>
public sealed class InviteFriendsRewardClaimService(
    IGiftManager giftManager, IInviteFriendsAcknowledgeService acknowledgeService, ILogger logger, ILiveOpModelProvider<InviteFriendsLocalModel> localModelProvider)
    : IInviteFriendsRewardClaimService
{
    public async Task ClaimRewardsQueuedForInviteeChallenge(string eventId, GenericRewardsData rewardsData)
    {
        var local = localModelProvider.Load(eventId);
        local.SetChallengeRewardsClaimed(true);
        local.TriggerStateRefresh();
        try
        {
            var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.InviteFriendsWelcomeChallengeCompleted);
            foreach (var gift in RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewardsData))
                giftManager.QueueGiftData(gift, payload);
            acknowledgeService.SendWelcomeChallengeAcknowledge();
            await giftManager.ClaimPendingGifts();
        }
        catch (Exception e)
        {
            logger.Error($"Error while claiming invite friends rewards: {e}", InviteFriendsConst.InviteFriendsErrorTag);
        }
    }
}
