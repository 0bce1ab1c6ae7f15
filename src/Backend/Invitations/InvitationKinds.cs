using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Invitations;

/// <summary>An event about inviting friends. The answer to its activation carries only what concerns the invitations.</summary>
internal abstract class InvitationKind(string eventType, string infoMember) : IEventKind
{
    protected const string Invite = "invite";

    public string EventType => eventType;

    public abstract void Check(Member entry);

    public virtual void Complete(PlayerEvent playerEvent, JsonObject data)
    {
    }

    public JsonObject ForActivation(JsonObject data) => new() { [infoMember] = data[Invite]?.DeepClone() };

    protected static void CheckMissions(Member missions, bool havePoints)
    {
        var (index, points) = (0, 0);
        foreach (var mission in missions.Items())
        {
            mission["rewards"].Items().First();
            // The bonus is matched by these numbers.
            if (mission["missionIndex"].Whole() != ++index)
                throw mission["missionIndex"].Fault($"must be {index}");
            if (havePoints)
                points = mission["points"].Whole(least: points + 1);
        }

        if (index == 0)
            throw missions.Fault("must hold a mission");
    }
}

/// <summary>The event that always runs. Each player gets it with their own link and progress.</summary>
internal sealed class PermanentInvitationKind(InvitationStore store) : InvitationKind("invite_friends", "InviteFriendsInfo")
{
    public override void Check(Member entry)
    {
        var invite = entry["data"][Invite];
        invite["unlockLevel"].Whole(least: 1);
        invite["inviteeGoalLevel"].Whole(least: 1);
        CheckMissions(invite["missions"], havePoints: true);
    }

    public override void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        var (invite, progress) = (data[Invite]!.AsObject(), store.ProgressOf(playerEvent.PlayerId));
        invite["inviteUrl"] = store.LinkOf(playerEvent.PlayerId);
        invite["progress"] = new JsonObject
        {
            ["points"] = progress.Points, ["pendingPoints"] = progress.PendingPoints, ["challengeRewardsClaimed"] = progress.ChallengeClaimed,
            ["pendingInvitees"] = List(progress.PendingInvitees), ["pendingFbConnections"] = List(progress.PendingConnections),
        };

        // The game takes all missions before the last for complete.
        var missions = invite["missions"]!.AsArray();
        var reached = missions.Count(mission => (int)mission!["points"]! <= progress.Points + progress.PendingPoints);
        while (missions.Count > reached + 1)
            missions.RemoveAt(missions.Count - 1);

        if (store.InviterOf(playerEvent.PlayerId) == null)
            invite.Remove("inviteeChallenge");
        else
            invite["goalLevel"] = (int)invite["inviteeGoalLevel"]!;
    }

    private static JsonArray List(List<string> texts) => [.. texts.Select(text => (JsonNode)text)];
}

/// <summary>The event that adds rewards to the missions for a while.</summary>
internal sealed class BonusInvitationKind() : InvitationKind("invite_friends_bonus", "BonusInviteFriendsInfo")
{
    public override void Check(Member entry)
    {
        var invite = entry["data"][Invite];
        CheckMissions(invite["bonusMissions"], havePoints: false);
        invite["repeatLastMissions"].Whole(most: invite["bonusMissions"].Items().Count());
    }
}
