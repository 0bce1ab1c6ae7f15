using Oravine.Backend.Accounts;
using Oravine.Backend.Friends;
using Oravine.Backend.Http;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Teams;

/// <summary>The operations on teams. Each answer, a refusal too, is an envelope that bears the id of its request.</summary>
internal sealed class TeamCalls(
    Database database, TeamStore store, Memberships memberships, TeamViews views, TeamDirectory directory, Friendships friendships) : ICalls
{
    public const string Root = "users/{userId}/teams";

    public static string Caller(Call call) => AccountStore.HashOf(call.CallerId);

    public void Map(Routes routes)
    {
        routes.Get($"{Root}/get-my-team", Enveloped(GetMyTeam));
        routes.Get($"{Root}/{{teamId}}", Enveloped((call, caller) => views.Whole(store.Require(call.Route("teamId")), caller)));
        routes.PostRepeatable($"{Root}/discover", Enveloped((call, caller) => directory.Discover(caller, call.Read<TeamSearch>())));
        routes.Post($"{Root}/create", WithTeam((call, caller) => memberships.Create(caller, call.Read<Founding>().TeamName, call.Read<TeamSettings>())));
        routes.Put($"{Root}/edit", WithTeam((call, caller) => memberships.Edit(caller, TeamOf(call), call.Read<TeamSettings>())));
        routes.Post($"{Root}/join", WithTeam((call, caller) => memberships.Join(caller, TeamOf(call))));
        routes.Post($"{Root}/kick", WithTeam((call, caller) => memberships.Kick(caller, TeamOf(call), call.Read<Removal>().MemberToKick)));
        routes.Post($"{Root}/join-request", Enveloped(Ask));
        routes.Post($"{Root}/join-request/approve", WithTeam((call, caller) => memberships.Approve(caller, TeamOf(call), call.Read<Decision>().RequestId)));
        routes.Post($"{Root}/join-request/deny", Enveloped(Deny));
        routes.Post($"{Root}/leave", Enveloped(Leave));
        routes.Post($"{Root}/switch", Enveloped(Switch));

        // These two have no envelope.
        routes.PostRepeatable($"{Root}/friends", AddFriend);
        routes.PostRepeatable("api/v1/team-leaderboard/{country}", call => directory.Leaderboard(Caller(call), call.Route("country"), call.Read<TeamSearch>()));
    }

    private static string TeamOf(Call call) => call.Read<Target>().TeamId;

    private Func<Call, object> WithTeam(Func<Call, string, Team> operation) => Enveloped((call, caller) => views.Whole(operation(call, caller), caller));

    private Func<Call, object> Enveloped(Func<Call, string, object> operation) => call =>
    {
        var requestId = call.Header("x-teams-request-id");
        try
        {
            return new { requestId, statusCode = 200, payload = database.Transact(() => operation(call, Caller(call))) };
        }
        catch (Refusal refusal)
        {
            return new { requestId, statusCode = (int)refusal.Status, errorCode = refusal.Code, message = refusal.Message };
        }
    };

    private object GetMyTeam(Call call, string caller) => store.MembershipOf(caller) is { } member ? views.Whole(store.Require(member.TeamId), caller) : [];

    private object Ask(Call call, string caller) =>
        memberships.Ask(caller, TeamOf(call)) is { } joined ? views.Whole(joined, caller) : new { status = "success", teamId = TeamOf(call), pending = true };

    private object Deny(Call call, string caller)
    {
        var (teamId, requestId) = (TeamOf(call), call.Read<Decision>().RequestId);
        memberships.Deny(caller, teamId, requestId);
        return new { status = "success", teamId, requestId };
    }

    private object Leave(Call call, string caller)
    {
        memberships.Leave(caller, TeamOf(call));
        return new { status = "success", teamId = TeamOf(call) };
    }

    // If the new team refuses, the leaving is undone with it.
    private object Switch(Call call, string caller)
    {
        var (teamId, leftTeamId) = (TeamOf(call), store.MembershipOf(caller)?.TeamId);
        if (leftTeamId == teamId)
            throw TeamRefusals.AlreadyInTeam;
        if (leftTeamId != null)
            memberships.Leave(caller, leftTeamId);

        return memberships.Ask(caller, teamId) is { } joined
            ? new { teamId, pending = false, team = views.Whole(joined, caller) }
            : new { teamId, pending = true, leftTeamId };
    }

    private object AddFriend(Call call)
    {
        var (caller, friendId) = (Caller(call), call.Read<Friend>().FriendId);
        var own = store.MembershipOf(caller) ?? throw TeamRefusals.NotInTeam;
        if (friendId == caller || store.MembershipOf(friendId)?.TeamId != own.TeamId)
            throw TeamRefusals.UserNotInTeam;

        friendships.Add(caller, friendId);
        return new { added = true, friendId };
    }

    private sealed record Founding(string TeamName, string TeamBadge);

    private sealed record Target(string TeamId);

    private sealed record Removal(string MemberToKick);

    private sealed record Decision(string RequestId);

    private sealed record Friend(string FriendId);
}
