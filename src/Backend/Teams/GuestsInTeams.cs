using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.States;

namespace Oravine.Backend.Teams;

/// <summary>
/// Gives what a guest has in the teams to the account. One without a team takes the guest's place there, and leads what the guest
/// has led; if it has a team, the guest leaves theirs as any member does.
/// </summary>
internal sealed class GuestsInTeams(TeamStore store, Memberships memberships, TeamLives lives, TeamNews news, StateStore states) : IGuestListener
{
    public void OnSignedIn(string guestId, string playerId)
    {
        var (guest, player) = (AccountStore.HashOf(guestId), AccountStore.HashOf(playerId));
        var place = store.MembershipOf(guest);
        if (place != null && store.MembershipOf(player) != null)
            memberships.Leave(guest, place.TeamId);
        else if (place != null)
            store.Add(place with { Hash = player });

        // The guest's game may not have acknowledged yet what it has collected.
        lives.Acknowledge(guest, ReceiptsIn("level", "life", "teamsCollectedIds"), ReceiptsIn("storeCoin", "teamHelpRewardIds"));
        store.HandOver(guest, player);
        foreach (var asked in store.WithdrawJoinRequests(guest).Concat(place == null ? [] : store.WithdrawJoinRequests(player)))
            news.Refresh(asked, "joinRequests");
        if (place != null)
            news.Refresh(place.TeamId, "team", "lives", "cards");

        List<string?> ReceiptsIn(string domain, params string[] path) =>
            [.. (JsonNode.Parse(states.Get(guestId, domain) ?? "null").Find(path) as JsonArray ?? []).Select(id => id.As<string>())];
    }
}
