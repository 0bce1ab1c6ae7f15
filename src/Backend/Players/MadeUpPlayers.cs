using Oravine.Backend.Statistics;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Players;

/// <summary>The players that the backend has made up. Each wins levels at a pace of their own, from the day they were made.</summary>
internal sealed class MadeUpPlayers(Database database, TimeProvider time) : IMadeUpPlayers
{
    private const int LevelsOfTheRoad = 120;

    /// <summary>Does nothing for a player who is there already.</summary>
    public void Add(PlayerProfile player) => database.Execute($"""
        INSERT OR IGNORE INTO made_up_players VALUES ({player.Hash}, {player.NickName}, {player.Avatar}, {player.Score}, {player.Pace}, {time.NowMs()})
        """);

    public bool Has(string hash) => database.Number($"SELECT 1 FROM made_up_players WHERE hash = {hash}") != null;

    public PlayerProfile? Find(string hash) =>
        database.Query($"SELECT name, avatar, first_score, pace, since FROM made_up_players WHERE hash = {hash}", row =>
        {
            var pace = row.GetInt32(3);
            var days = TimeSpan.FromMilliseconds(Math.Max(0, time.NowMs() - row.GetInt64(4))).TotalDays;
            var score = row.GetInt32(2) + (int)(pace * days);
            var level = Math.Min(score, LevelsOfTheRoad + 1);
            return new PlayerProfile(hash, row.GetString(0), level, score - level, pace, row.GetInt32(1));
        }).FirstOrDefault();

    public int? LevelOf(string hash) => Find(hash)?.Score - 1;
}

internal sealed class MadeUpPlayerTables : ITables
{
    public string Feature => "made-up players";

    public IReadOnlyList<string> Steps =>
    [
        """
        CREATE TABLE made_up_players (
            hash TEXT PRIMARY KEY, name TEXT NOT NULL, avatar INTEGER NOT NULL, first_score INTEGER NOT NULL, pace INTEGER NOT NULL, since INTEGER NOT NULL)
        """,
    ];
}
