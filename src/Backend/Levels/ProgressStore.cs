using Oravine.Backend.States;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Levels;

/// <summary>Where a player stands.</summary>
/// <param name="Level">The index of the next level, from 0.</param>
/// <param name="LeagueRound">The index of the next league level, from 0.</param>
/// <param name="Wins">How many won attempts the backend has heard of, of any progression.</param>
/// <param name="OpenAttempt">The id of the attempt that is being played.</param>
internal sealed record Progress(int Level = 0, int LeagueRound = 0, int Wins = 0, string? OpenAttempt = null);

/// <summary>The progress of each player. The game has the last word on it, for it is also played offline.</summary>
internal sealed class ProgressStore(Database database, StateStore states) : IService
{
    private const int KeptWins = 200;

    /// <summary>For a player who has sent no more than a state, it is the level in that state.</summary>
    public Progress Of(string playerId) =>
        database.Query(
            $"SELECT level, league_round, wins, open_attempt FROM progress WHERE player = {playerId}",
            row => new Progress(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetValue(3) as string)).FirstOrDefault()
        ?? new Progress(states.LevelOf(playerId));

    public void Save(string playerId, Progress progress) =>
        database.Execute($"REPLACE INTO progress VALUES ({playerId}, {progress.Level}, {progress.LeagueRound}, {progress.Wins}, {progress.OpenAttempt})");

    /// <summary>False when the attempt was won before: a game that is killed after a win may restore the level and win it again.</summary>
    public bool MarkWon(string playerId, string attemptId)
    {
        if (database.Execute($"INSERT OR IGNORE INTO won_attempts VALUES ({playerId}, {attemptId})") == 0)
            return false;

        database.Execute($"""
            DELETE FROM won_attempts WHERE rowid IN
                (SELECT rowid FROM won_attempts WHERE player = {playerId} ORDER BY rowid DESC LIMIT -1 OFFSET {KeptWins})
            """);
        return true;
    }
}

internal sealed class ProgressTables : ITables
{
    public string Feature => "progress";

    public IReadOnlyList<string> Steps =>
    [
        """
        CREATE TABLE progress (player TEXT PRIMARY KEY, level INTEGER NOT NULL, league_round INTEGER NOT NULL, wins INTEGER NOT NULL, open_attempt TEXT);
        CREATE TABLE won_attempts (player TEXT NOT NULL, attempt TEXT NOT NULL, UNIQUE (player, attempt));
        """,
    ];
}
