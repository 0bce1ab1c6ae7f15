using Oravine.Backend.Storage;

namespace Oravine.Backend.Friends;

/// <summary>Who has made friends with whom inside the game, by the players' hashes. A friendship holds both ways.</summary>
internal sealed class Friendships(Database database) : IService
{
    public void Add(string one, string other) => database.Execute($"INSERT OR IGNORE INTO friendships VALUES ({one}, {other}), ({other}, {one})");

    /// <summary>The oldest friend first.</summary>
    public List<string> Of(string hash) => database.Query($"SELECT friend FROM friendships WHERE player = {hash} ORDER BY rowid", row => row.GetString(0));
}

internal sealed class FriendshipTables : ITables
{
    public string Feature => "friendships";

    public IReadOnlyList<string> Steps => ["CREATE TABLE friendships (player TEXT NOT NULL, friend TEXT NOT NULL, UNIQUE (player, friend))"];
}
