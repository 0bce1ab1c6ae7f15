using System.Security.Cryptography;
using System.Text;

namespace Oravine.Backend.Statistics;

/// <summary>A feature that makes up players, and knows how far they have come.</summary>
internal interface IMadeUpPlayers : IService
{
    /// <summary>The levels and league rounds that one of its players has won; null for anybody else.</summary>
    int? LevelOf(string hash);

    /// <summary>How often they have helped their team, if it keeps count.</summary>
    int? HelpsOf(string hash) => null;
}

/// <summary>Believable figures for a player who is made up. They follow from the id, and grow only with the level.</summary>
internal sealed class MadeUpStats(All<IMadeUpPlayers> features) : IService
{
    private const int LevelsOfTheRoad = 120;

    public int? LevelOf(string hash) => features.Select(feature => feature.LevelOf(hash)).FirstOrDefault(level => level != null);

    public Dictionary<string, Dictionary<string, int>> Of(string hash)
    {
        var dice = SHA256.HashData(Encoding.UTF8.GetBytes(hash));
        var level = LevelOf(hash) ?? Between(0, 20, LevelsOfTheRoad);
        var stats = new Dictionary<string, Dictionary<string, int>>
        {
            ["general"] = new()
            {
                ["maxWinStreak"] = Math.Min(level / 2, Between(1, 6, 30)),
                ["firstTryWins"] = level * Between(2, 50, 85) / 100,
                ["expertLevelWins"] = level * Between(3, 0, 5) / 100,
                ["collectionsCompleted"] = level / Between(4, 150, 400),
                ["expeditionsCompleted"] = level / Between(5, 90, 250),
                ["helpsMade"] = features.Select(feature => feature.HelpsOf(hash)).FirstOrDefault(helps => helps != null) ?? Math.Max(0, level - 24) * Between(6, 0, 120) / 100,
            },
        };
        if (level - LevelsOfTheRoad is > 0 and var rounds)
        {
            stats["egt"] = new()
            {
                ["brisenMasterWins"] = rounds / Between(7, 120, 600),
                ["maxRoundTrophies"] = Math.Min(rounds * CupsOfWin(), Between(8, 60, 900)),
                ["totalTrophies"] = rounds * CupsOfWin(),
            };
        }

        return stats;

        // A win pays up to 60 of them, by its streak.
        int CupsOfWin() => Between(9, 5, 25);

        int Between(int die, int least, int most) => least + dice[die] * (most - least) / byte.MaxValue;
    }
}
