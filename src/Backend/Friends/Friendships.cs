using Oravine.Backend.Accounts;
using Oravine.Backend.Players;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;
using Oravine.Backend.Teams;

namespace Oravine.Backend.Friends;

/// <summary>
/// Who is friends with whom, by the players' hashes. A friendship holds both ways, and a new one is told to both games at once.
/// </summary>
internal sealed class Friendships(Database database, AccountStore accounts, PlayerProfiles profiles, TeamStore teams, Pushes pushes) : IGuestListener
{
    /// <summary>The two met inside the game.</summary>
    public const string Inner = "INNER";

    private const string Topic = "getFriends";

    /// <summary>Does nothing for two players who are friends already.</summary>
    public void Add(string one, string other)
    {
        if (one == other || !Keep(one, other, Inner))
            return;

        foreach (var hash in (string[])[one, other])
        {
            if (accounts.PlayerWithHash(hash) is { } playerId)
                pushes.Send(playerId, Topic, ListOf(hash));
        }
    }

    public void OnSignedIn(string guestId, string playerId)
    {
        var (guest, player) = (AccountStore.HashOf(guestId), AccountStore.HashOf(playerId));
        foreach (var friend in Of(guest))
            Add(player, friend);
        database.Execute($"DELETE FROM friendships WHERE player = {guest} OR friend = {guest}");
    }

    /// <summary>The same without a word to their games; false when they were friends before.</summary>
    /// <param name="provider">How they know each other: the name by which the game knows a social network, or <see cref="Inner"/>.</param>
    public bool Keep(string one, string other, string provider) =>
        database.Execute($"INSERT OR IGNORE INTO friendships VALUES ({one}, {other}, {provider}), ({other}, {one}, {provider})") > 0;

    /// <summary>The oldest friend first.</summary>
    public List<string> Of(string hash) => database.Query($"SELECT friend FROM friendships WHERE player = {hash} ORDER BY rowid", row => row.GetString(0));

    public void SendTo(Connection connection) => pushes.Send(connection, Topic, ListOf(AccountStore.HashOf(connection.PlayerId)));

    private object ListOf(string hash) => new
    {
        myHashedUserId = hash,
        friends = database
            .Query($"SELECT friend, provider FROM friendships WHERE player = {hash} ORDER BY rowid", row => (Hash: row.GetString(0), Provider: row.GetString(1)))
            .ConvertAll(friend => new
            {
                userId = friend.Hash,
                isPlayer = false,
                data = new { friendshipProviders = new[] { friend.Provider }, user = ProfileOf(friend.Hash) },
            }),
    };

    private object ProfileOf(string hash)
    {
        var profile = profiles.Of(hash);
        return new
        {
            profile.NickName,
            // A profile's level is the one that the player stands before.
            totalScore = profile.Level - 1,
            frameIndex = profile.Frame,
            teamName = teams.MembershipOf(hash) is { } member ? teams.Require(member.TeamId).Name : null,
            profilePicture = profile.Picture,
            internalAvatar = profile.Avatar,
            avatarIconId = profile.IconId,
            avatarFrameId = profile.FrameId,
            avatarBadgeId = profile.BadgeId,
        };
    }
}

internal sealed class FriendshipTables : ITables
{
    public string Feature => "friendships";

    public IReadOnlyList<string> Steps =>
    [
        "CREATE TABLE friendships (player TEXT NOT NULL, friend TEXT NOT NULL, UNIQUE (player, friend))",
        "ALTER TABLE friendships ADD COLUMN provider TEXT NOT NULL DEFAULT 'INNER'",
    ];
}
