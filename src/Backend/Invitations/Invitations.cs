using Oravine.Backend.Accounts;
using Oravine.Backend.Friends;
using Oravine.Backend.Levels;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.Invitations;

/// <summary>Links new players to those who have invited them, and counts them once they have come far enough.</summary>
internal sealed class Invitations(
    InvitationStore store, PlayerEvents events, CalendarDocument calendar, ProgressStore progress, Friendships friendships, Partners partners,
    OwnedStates states)
    : ITopics, IWinListener, IReconnectListener, IGuestListener
{
    private const string Topic = "invite-service";
    private const string EventType = "invite_friends";
    private const string Domain = "inviteFriend";

    /// <summary>The level that an invited friend must pass; null while nobody can be invited.</summary>
    private int? GoalLevel => (int?)calendar.Value.Values.FirstOrDefault(entry => entry.Type == EventType)?.Data["invite"]?["inviteeGoalLevel"];

    public void Map(Topics topics)
    {
        topics.Answer(Topic, "linkInvitee", Link);
        topics.Hear(Topic, "acknowledge", Acknowledge);
    }

    public void OnWin(Win win)
    {
        if (store.InviterOf(win.PlayerId) is { } inviter && progress.Of(win.PlayerId).Level >= GoalLevel && store.MarkArrived(win.PlayerId))
            SendState(inviter);
    }

    public void OnReconnected(Connection connection) => SendState(connection.PlayerId);

    public void OnSignedIn(string guestId, string playerId)
    {
        var isInvited = store.InviterOf(guestId) is { } inviter && GoalLevel is { } goalLevel && MayLink(playerId, inviter, goalLevel);
        if (isInvited)
            store.PutInPlaceOf(guestId, playerId);
        partners.Refresh(isInvited ? playerId : guestId);

        partners.MarkPaid(guestId);
        store.HandOver(guestId, playerId);
    }

    /// <summary>Tells the player's game how the invitations stand. One without the event gets all of it with its first listing.</summary>
    public void SendState(string playerId)
    {
        if (events.Listed(playerId).Find(listed => listed.Entry.Type == EventType) is { } listed)
            states.Send(playerId, Domain, new { invite = listed.Describe()["invite"]!.DeepClone() });
    }

    private object Link(Frame frame)
    {
        var invitee = frame.PlayerId;
        if (GoalLevel is not { } goalLevel || store.OwnerOf(frame.Read<Invitation>().InviteToken) is not { } inviter || !MayLink(invitee, inviter, goalLevel))
            return new { };

        store.TokenOf(invitee);
        store.Add(invitee, inviter);
        friendships.Add(AccountStore.HashOf(invitee), AccountStore.HashOf(inviter));
        partners.Refresh(invitee);
        SendState(invitee);
        return new { goalLevel };
    }

    // Two players can't bring each other, and who knows the game already was not brought by anybody.
    private bool MayLink(string invitee, string inviter, int goalLevel) =>
        invitee != inviter && store.InviterOf(invitee) == null && store.InviterOf(inviter) != invitee && progress.Of(invitee).Level < goalLevel;

    private void Acknowledge(Frame frame)
    {
        var seen = frame.Read<Acknowledgement>();
        if (seen.PendingPoints is { } points)
            store.Acknowledge(frame.PlayerId, Math.Max(points, 0), seen.PendingInvitees ?? []);
        if (seen.PendingFbConnections is { } connections)
            store.AcknowledgeConnections(frame.PlayerId, connections);
        if (seen.ChallengeRewardsClaimed == true)
            store.MarkChallengeClaimed(frame.PlayerId);
        SendState(frame.PlayerId);
    }

    private sealed record Invitation(string InviteToken);

    private sealed record Acknowledgement(
        int? MissionIndex = null, int? PendingPoints = null, string?[]? PendingInvitees = null, string?[]? PendingFbConnections = null, bool? ChallengeRewardsClaimed = null);
}
