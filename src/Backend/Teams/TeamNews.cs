using Oravine.Backend.Accounts;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Teams;

/// <summary>A feature that acts on what happens in a team.</summary>
internal interface ITeamListener : IService
{
    void OnJoined(TeamMember member);

    /// <summary>Again for each waiting request when the team gets another leader.</summary>
    void OnJoinRequested(JoinRequest request);

    void OnLivesRequested(LivesRequest request);

    void OnCardRequested(CardRequest request);
}

/// <summary>Tells the games of a team's members, and the listeners, what has happened.</summary>
internal sealed class TeamNews(TeamStore store, TeamRules rules, AccountStore accounts, Pushes pushes, All<ITeamListener> listeners) : IService
{
    public void Tell(Action<ITeamListener> tell)
    {
        foreach (var listener in listeners)
            tell(listener);
    }

    /// <param name="scopes">What the games should read again: "team", "joinRequests", "lives" or "cards".</param>
    public void Refresh(string teamId, params string[] scopes) =>
        ToTeam(teamId, rules.Topic, new { action = "refresh", payload = new { scopes, teamId } });

    public void ChatChanged(string teamId) => ToTeam(teamId, rules.ChatTopic, new { channelId = teamId });

    public void ToPlayer(string hash, object notification)
    {
        if (accounts.PlayerWithHash(hash) is { } playerId)
            pushes.Send(playerId, rules.Topic, notification);
    }

    private void ToTeam(string teamId, string topic, object payload)
    {
        foreach (var playerId in pushes.ConnectedPlayers.Where(playerId => store.MembershipOf(AccountStore.HashOf(playerId))?.TeamId == teamId))
            pushes.Send(playerId, topic, payload);
    }
}
