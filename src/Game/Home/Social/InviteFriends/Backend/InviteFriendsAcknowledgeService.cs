using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Social.InviteFriends.Data;

namespace Oravine.Game.Home.Social.InviteFriends.Backend;

/// <summary>Tells the backend what the player has seen of the invitations.</summary>
public interface IInviteFriendsAcknowledgeService
{
    void SendFacebookAcknowledge();

    void SendProgressAcknowledge();

    void SendWelcomeChallengeAcknowledge();
}

/// <summary>Sends back the backend's own pending values, which may be more than was shown just now.</summary>
public sealed class InviteFriendsAcknowledgeService(IWebsocketRequestService webSocketService, IInviteFriendsService inviteFriendsService, ILogger logger)
    : IInviteFriendsAcknowledgeService
{
    internal const string Topic = "invite-service";

    public void SendFacebookAcknowledge() => Acknowledge(info => new
    {
        pendingFbConnections = inviteFriendsService.IsFacebookToggleActive() ? info.Progress?.PendingFbConnections ?? [] : [],
    });

    public void SendProgressAcknowledge() => Acknowledge(info => new
    {
        missionIndex = info.MergedMissions.PermanentAndBonusPairedData.LastOrDefault()?.MissionIndex ?? 0,
        pendingPoints = info.Progress?.PendingPoints ?? 0,
        pendingInvitees = info.Progress?.PendingInvitees ?? [],
    });

    public void SendWelcomeChallengeAcknowledge() => Acknowledge(_ => new { challengeRewardsClaimed = true });

    private void Acknowledge(Func<InviteFriendsMergedInfo, object> describe)
    {
        if (inviteFriendsService.TryGetInviteFriendsData(out var data))
            webSocketService.Send(Topic, "acknowledge", describe(data.InviteFriendsMergedInfo));
        else
            logger.Error("Invite Friends tried sending acknowledge with null data!", InviteFriendsConst.InviteFriendsErrorTag);
    }
}
