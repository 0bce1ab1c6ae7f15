using Microsoft.Data.Sqlite;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Teams;

internal sealed record Team(string Id, string Name, string Badge, string Description, bool IsClosed, int MinimumLevel, string Country);

internal sealed record TeamMember(string Hash, string TeamId, bool IsLeader, int Helps);

internal sealed record JoinRequest(string Id, string TeamId, string Hash, long CreatedAt);

/// <summary>All teams, who is in them and who wants to be. The rules are <see cref="Memberships"/>'.</summary>
internal sealed class TeamStore(Database database, TeamRules rules, TeamClock clock) : IService
{
    private long OldestRequest => clock.Now - rules.JoinRequestLifetime;

    /// <summary>The oldest first.</summary>
    public List<Team> All() => database.Query($"SELECT * FROM teams ORDER BY rowid", ReadTeam);

    public Team? Find(string teamId) => database.Query($"SELECT * FROM teams WHERE id = {teamId}", ReadTeam).FirstOrDefault();

    public Team Require(string teamId) => Find(teamId) ?? throw TeamRefusals.TeamNotFound;

    public void Save(Team team) => database.Execute($"""
        INSERT INTO teams (id, name, badge, description, is_closed, minimum_level, country)
        VALUES ({team.Id}, {team.Name}, {team.Badge}, {team.Description}, {team.IsClosed}, {team.MinimumLevel}, {team.Country})
        ON CONFLICT DO UPDATE SET
            badge = excluded.badge, description = excluded.description, is_closed = excluded.is_closed, minimum_level = excluded.minimum_level
        """);

    public void Delete(string teamId) => database.Execute($"DELETE FROM teams WHERE id = {teamId}");

    /// <summary>In the order in which they joined.</summary>
    public List<TeamMember> MembersOf(string teamId) => database.Query($"SELECT * FROM team_members WHERE team = {teamId} ORDER BY rowid", ReadMember);

    public TeamMember? MembershipOf(string hash) => database.Query($"SELECT * FROM team_members WHERE player = {hash}", ReadMember).FirstOrDefault();

    public TeamMember RequireMember(string hash, string? teamId) =>
        MembershipOf(hash) is { } member && member.TeamId == teamId ? member : throw TeamRefusals.NotInTeam;

    public void Add(TeamMember member) =>
        database.Execute($"INSERT OR IGNORE INTO team_members VALUES ({member.Hash}, {member.TeamId}, {member.IsLeader}, {member.Helps})");

    /// <summary>The member's requests for lives and cards go too.</summary>
    public void Remove(string hash) => database.Execute($"DELETE FROM team_members WHERE player = {hash}");

    /// <summary>All but the membership itself: requests, messages and waits, and the lives and coins that the guest's game has not collected yet.</summary>
    public void HandOver(string guest, string player)
    {
        database.Execute($"UPDATE team_lives_requests SET sender = {player} WHERE sender = {guest}");
        database.Execute($"UPDATE team_card_requests SET sender = {player} WHERE sender = {guest}");
        database.Execute($"UPDATE team_messages SET sender = {player} WHERE sender = {guest}");
        database.Execute($"UPDATE OR IGNORE team_waits SET player = {player} WHERE player = {guest}");
        database.Execute($"UPDATE OR IGNORE team_helps SET helper = {player} WHERE helper = {guest}");
        database.Execute($"UPDATE team_helps SET receiver = {player} WHERE receiver = {guest}");
        Remove(guest);
    }

    public void MakeLeader(string hash) => database.Execute($"UPDATE team_members SET is_leader = 1 WHERE player = {hash}");

    public void CountHelp(string hash) => database.Execute($"UPDATE team_members SET helps = helps + 1 WHERE player = {hash}");

    public void SetHelps(string hash, int helps) => database.Execute($"UPDATE team_members SET helps = {helps} WHERE player = {hash}");

    /// <summary>The requests that have not run out, the oldest first.</summary>
    public List<JoinRequest> JoinRequestsOf(string teamId) => database.Query(
        $"SELECT id, player, created_at FROM team_join_requests WHERE team = {teamId} AND created_at > {OldestRequest} ORDER BY rowid",
        row => new JoinRequest(row.GetString(0), teamId, row.GetString(1), row.GetInt64(2)));

    /// <summary>It replaces the player's request to the same team that has run out.</summary>
    public void Add(JoinRequest request) =>
        database.Execute($"REPLACE INTO team_join_requests VALUES ({request.Id}, {request.TeamId}, {request.Hash}, {request.CreatedAt})");

    public void Remove(JoinRequest request) => database.Execute($"DELETE FROM team_join_requests WHERE id = {request.Id}");

    /// <returns>The teams that the player had asked.</returns>
    public List<string> WithdrawJoinRequests(string hash) =>
        database.Query($"DELETE FROM team_join_requests WHERE player = {hash} RETURNING team", row => row.GetString(0));

    /// <summary>When a player may do a thing again; 0 if it was never put off. It holds through changes of team.</summary>
    public long WaitsUntil(string hash, string subject) => database.Number($"SELECT until FROM team_waits WHERE player = {hash} AND subject = {subject}") ?? 0;

    public bool Waits(string hash, string subject) => clock.Now < WaitsUntil(hash, subject);

    public void MakeWait(string hash, string subject, long duration) =>
        database.Execute($"REPLACE INTO team_waits VALUES ({hash}, {subject}, {clock.Now + duration})");

    private static Team ReadTeam(SqliteDataReader row) =>
        new(row.GetString(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetBoolean(4), row.GetInt32(5), row.GetString(6));

    private static TeamMember ReadMember(SqliteDataReader row) => new(row.GetString(0), row.GetString(1), row.GetBoolean(2), row.GetInt32(3));
}
