using System.Text.Json.Nodes;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Invitations;

/// <summary>An event about inviting friends. The game looks for its activation's data inside one member.</summary>
internal abstract class InvitationKind(string eventType, string infoMember) : IEventKind
{
    public string EventType => eventType;

    public JsonObject ForActivation(JsonObject data) => data.ContainsKey(infoMember) ? data : new JsonObject { [infoMember] = data };
}

internal sealed class PermanentInvitationKind() : InvitationKind("invite_friends", "InviteFriendsInfo");

internal sealed class BonusInvitationKind() : InvitationKind("invite_friends_bonus", "BonusInviteFriendsInfo");
