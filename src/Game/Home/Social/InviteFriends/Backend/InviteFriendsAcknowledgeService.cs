using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends.Backend;

/// <summary>Tells the backend what the player has seen of the invitations.</summary>
public interface IInviteFriendsAcknowledgeService
{
    void SendFacebookAcknowledge();

    void SendProgressAcknowledge();

    void SendWelcomeChallengeAcknowledge();
}

/// <summary>
/// Sends back the backend's own pending values, which may be more than was shown just now. Offline nothing leaves, so what was paid then
/// is acknowledged as soon as the backend tells that it doesn't know of it.
/// </summary>
public sealed class InviteFriendsAcknowledgeService(
    IWebsocketRequestService webSocketService, IInviteFriendsService inviteFriendsService, ILiveOpModelProvider<InviteFriendsLocalModel> dataProvider, ILogger logger)
    : IInviteFriendsAcknowledgeService, IListener
{
    internal const string Topic = "invite-service";

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<InviteFriendsCommonDataUpdatedSignal>(), AcknowledgeWhatWasPaidOffline);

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

    private void AcknowledgeWhatWasPaidOffline(InviteFriendsCommonData data)
    {
        var (paid, known) = (dataProvider.Load(data.PermanentEventId), data.InviteFriendsMergedInfo.Progress ?? new());
        if (paid.GetChallengeRewardsClaimed() && !known.ChallengeRewardsClaimed)
            SendWelcomeChallengeAcknowledge();
        // Only if nobody has joined since, for it would count as shown.
        if (known.PendingPoints > 0 && paid.GetCachedPoints() == known.Points + known.PendingPoints)
            SendProgressAcknowledge();
        if (inviteFriendsService.IsFacebookToggleActive() && known.PendingFbConnections is { Count: > 0 } connections && !connections.Except(paid.GetClaimedFacebookFriendConnections()).Any())
            SendFacebookAcknowledge();
    }

    private void Acknowledge(Func<InviteFriendsMergedInfo, object> describe)
    {
        if (inviteFriendsService.TryGetInviteFriendsData(out var data))
            webSocketService.Send(Topic, "acknowledge", describe(data.InviteFriendsMergedInfo));
        else
            logger.Error("Invite Friends tried sending acknowledge with null data!", InviteFriendsConst.InviteFriendsErrorTag);
    }
}
