using System.Security.Cryptography;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Invitations;

/// <summary>How far a player's invitations have come. Friends are named by their hashes.</summary>
/// <param name="Points">The points that the game has shown; pending are those that it hasn't.</param>
internal sealed record InvitationProgress(int Points, int PendingPoints, bool ChallengeClaimed, List<string> PendingInvitees, List<string> PendingConnections);

/// <summary>A friend who has come by a player's link.</summary>
/// <param name="Paid">The prizes for this friend that a guest had collected before signing in to the player's account.</param>
internal sealed record Invitee(string Hash, string[] Paid);

/// <summary>The players' links, and who has come by whose.</summary>
internal sealed class InvitationStore(Database database) : IService
{
    private const int TokenBytes = 12;

    public string? OwnerOf(string token) =>
        database.Text($"SELECT player FROM invite_links WHERE token = {token} UNION SELECT player FROM former_invite_links WHERE token = {token}");

    /// <summary>What the player sends to friends. The game takes it as it starts.</summary>
    public string LinkOf(string playerId) => $"oravine://invite?deep_link_sub1={TokenOf(playerId)}";

    /// <summary>The same for ever. It tells nothing of the player.</summary>
    public string TokenOf(string playerId)
    {
        if (database.Text($"SELECT token FROM invite_links WHERE player = {playerId}") is { } known)
            return known;
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(TokenBytes));
        database.Execute($"INSERT INTO invite_links (player, token) VALUES ({playerId}, {token})");
        return token;
    }

    public string? InviterOf(string playerId) => database.Text($"SELECT inviter FROM invitees WHERE player = {playerId}");

    /// <summary>All who have come by the player's link, in that order. Those of a guest who has signed in follow the account's own.</summary>
    public List<Invitee> InviteesOf(string playerId) => database.Query(
        $"SELECT hash, paid FROM invitees JOIN players ON id = player WHERE inviter = {playerId} ORDER BY invitees.rowid",
        row => new Invitee(row.GetString(0), row.GetString(1).Split('\n', StringSplitOptions.RemoveEmptyEntries)));

    public void MarkPaid(string invitee, IEnumerable<string> prizes) =>
        database.Execute($"UPDATE invitees SET paid = {string.Join('\n', prizes)} WHERE player = (SELECT id FROM players WHERE hash = {invitee})");

    public void Add(string playerId, string inviter) => database.Execute($"INSERT INTO invitees (player, inviter) VALUES ({playerId}, {inviter})");

    /// <summary>The account was invited instead of the guest: it counts only if the guest has not come far enough yet, and has the guest's gift if that was claimed.</summary>
    public void PutInPlaceOf(string guestId, string playerId)
    {
        database.Execute($"UPDATE invitees SET player = {playerId} WHERE player = {guestId}");
        if (ProgressOf(guestId).ChallengeClaimed)
            database.Execute($"UPDATE invite_links SET challenge_claimed = 1 WHERE token = {TokenOf(playerId)}");
    }

    /// <summary>
    /// The guest's link goes on inviting, for the account, and whom it has brought counts there. Both have been paid for their first friends,
    /// up to where the one with more of them had come; the friends beyond that are shown to the account as new ones.
    /// </summary>
    public void HandOver(string guestId, string playerId)
    {
        if (database.Text($"SELECT token FROM invite_links WHERE player = {guestId}") is not { } token)
            return;

        var (own, unpaid) = (TokenOf(playerId), Math.Min(ProgressOf(playerId).Points, ProgressOf(guestId).Points));
        database.Execute($"""
            UPDATE invite_links SET points = max(invite_links.points, guest.points), pending_points = invite_links.pending_points + guest.pending_points + {unpaid}
            FROM invite_links AS guest WHERE invite_links.token = {own} AND guest.token = {token}
            """);
        database.Execute($"""
            UPDATE invitees SET standing = {Standing.Arrived}
            WHERE rowid IN (SELECT rowid FROM invitees WHERE inviter = {guestId} AND standing = {Standing.Shown} ORDER BY rowid DESC LIMIT {unpaid})
            """);
        database.Execute($"DELETE FROM invite_links WHERE token = {token}");
        database.Execute($"INSERT INTO former_invite_links VALUES ({token}, {playerId})");
        database.Execute($"UPDATE former_invite_links SET player = {playerId} WHERE player = {guestId}");
        database.Execute($"""
            REPLACE INTO invitees SELECT player, {playerId}, standing, is_connection_shown, paid FROM invitees
            WHERE inviter = {guestId} AND player <> {playerId} ORDER BY rowid
            """);
    }

    /// <summary>The player has come far enough to count; false when that was so before.</summary>
    public bool MarkArrived(string playerId)
    {
        if (database.Execute($"UPDATE invitees SET standing = {Standing.Arrived} WHERE player = {playerId} AND standing = {Standing.OnTheWay}") == 0)
            return false;
        database.Execute($"UPDATE invite_links SET pending_points = pending_points + 1 WHERE player = {InviterOf(playerId)}");
        return true;
    }

    public InvitationProgress ProgressOf(string playerId) =>
        database.Query(
            $"SELECT points, pending_points, challenge_claimed FROM invite_links WHERE player = {playerId}",
            row => new InvitationProgress(row.GetInt32(0), row.GetInt32(1), row.GetBoolean(2), PendingInvitees(playerId), PendingConnections(playerId))).FirstOrDefault()
        ?? new(0, 0, false, [], []);

    /// <summary>The game has shown these.</summary>
    public void Acknowledge(string playerId, int points, IReadOnlyList<string?> invitees)
    {
        database.Execute($"""
            UPDATE invite_links SET points = points + min(pending_points, {points}), pending_points = pending_points - min(pending_points, {points})
            WHERE player = {playerId}
            """);
        foreach (var hash in invitees)
        {
            database.Execute($"""
                UPDATE invitees SET standing = {Standing.Shown}
                WHERE inviter = {playerId} AND standing = {Standing.Arrived} AND player = (SELECT id FROM players WHERE hash = {hash})
                """);
        }
    }

    public void AcknowledgeConnections(string playerId, IReadOnlyList<string?> connections)
    {
        foreach (var hash in connections)
            database.Execute($"UPDATE invitees SET is_connection_shown = 1 WHERE inviter = {playerId} AND player = (SELECT id FROM players WHERE hash = {hash})");
    }

    public void MarkChallengeClaimed(string playerId) => database.Execute($"UPDATE invite_links SET challenge_claimed = 1 WHERE player = {playerId}");

    private List<string> PendingInvitees(string playerId) => database.Query(
        $"SELECT hash FROM invitees JOIN players ON id = player WHERE inviter = {playerId} AND standing = {Standing.Arrived} ORDER BY invitees.rowid", row => row.GetString(0));

    private List<string> PendingConnections(string playerId) => database.Query(
        $"""
        SELECT hash FROM invitees JOIN players ON players.id = invitees.player
        WHERE inviter = {playerId} AND NOT is_connection_shown
            AND EXISTS (SELECT 1 FROM social_ids WHERE social_ids.player = invitees.player AND provider = 'facebook' COLLATE NOCASE)
        ORDER BY invitees.rowid
        """,
        row => row.GetString(0));

    /// <summary>Where an invited player stands with the one who has invited them. The numbers are stored.</summary>
    private enum Standing { OnTheWay = 0, Arrived = 1, Shown = 2 }
}

internal sealed class InvitationTables : ITables
{
    public string Feature => "invitations";

    public IReadOnlyList<string> Steps =>
    [
        """
        CREATE TABLE invite_links (
            player TEXT PRIMARY KEY, token TEXT NOT NULL UNIQUE, points INTEGER NOT NULL DEFAULT 0, pending_points INTEGER NOT NULL DEFAULT 0,
            challenge_claimed INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE invitees (player TEXT PRIMARY KEY, inviter TEXT NOT NULL, standing INTEGER NOT NULL DEFAULT 0, is_connection_shown INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX invitees_by_inviter ON invitees (inviter);
        """,
        "CREATE TABLE former_invite_links (token TEXT PRIMARY KEY, player TEXT NOT NULL)",
        "ALTER TABLE invitees ADD COLUMN paid TEXT NOT NULL DEFAULT ''",
    ];
}
