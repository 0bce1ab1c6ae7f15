using Oravine.Backend.Accounts;
using Oravine.Backend.Players;
using Oravine.Backend.Storage;
using Oravine.Backend.Teams.MadeUp;

namespace Oravine.Backend.Leaderboards;

/// <summary>The made-up players of the leaderboards: a population of its own, and the leaders of the made-up teams.</summary>
internal sealed class Climbers(Database database, MadeUpPlayers players, MadeUpTeamsDocument names) : IService
{
    private const int Count = 240;
    private const int HighestStart = 420;
    private const int Avatars = 12;

    private static readonly string[] Own = [.. Enumerable.Range(0, Count).Select(place => AccountStore.HashOf($"climber {place}"))];

    /// <summary>Makes them up when somebody first looks.</summary>
    public IEnumerable<string> Hashes()
    {
        if (!players.Has(Own[0]))
            MakeUp();
        return Own.Concat(database.Query($"SELECT player FROM team_members WHERE is_leader = 1 ORDER BY rowid", row => row.GetString(0)).Where(players.Has));
    }

    public bool IsCompatriot(string hash) => hash[0] < '4';

    // Many stand near the beginning, where a new player passes one with every few wins; a few are far ahead.
    private void MakeUp()
    {
        for (var place = 0; place < Count; place++)
        {
            var dice = new Dice(Own[place]);
            var score = 2 + (int)(HighestStart * Math.Pow(1 - (double)place / Count, 3)) + dice.Between(0, 2);
            var pace = Math.Clamp(score / 16 + dice.Between(0, 4), MadeUpTeams.SlowestPace, MadeUpTeams.FastestPace);
            players.Add(new(Own[place], NameAt(place), score, Rounds: 0, pace, dice.Between(0, Avatars - 1)));
        }
    }

    // No name comes twice: each round through the first words meets the second ones one step further on.
    private string NameAt(int place)
    {
        var (firsts, seconds) = (names.Value.Nicknames[0], names.Value.Nicknames[^1]);
        return firsts[place * 7 % firsts.Count] + seconds[(place * 7 + place / firsts.Count * 11) % seconds.Count];
    }
}
