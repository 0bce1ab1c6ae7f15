using System.Text.Json.Nodes;
using Oravine.Backend.Configuration;

namespace Oravine.Backend.Levels;

/// <summary>
/// Adds the league's rounds: without end, on the released boards that don't teach, in another order on each lap. The game calls each
/// fifth round hard, so that is where the boards stand that have a ladder.
/// </summary>
internal sealed class LeagueRounds(LevelListDocument list, GameConfigDocument config, TimeProvider time) : ILevelMessagePart
{
    private const int HardEvery = 5;

    public void AddTo(JsonObject message, string playerId, Progress progress)
    {
        // A player who is still far from the end needs none.
        var (levels, released) = (list.Value, CountReleased());
        var ahead = message["progressionLevels"]!.AsArray().Count;
        if (progress.Level + ahead < released)
            return;

        // The round just won comes too, for the game's screens still ask about it.
        var rounds = message["qiroMasterLevels"]!.AsArray();
        var first = Math.Max(progress.LeagueRound - 1, 0);
        var playable = levels.Levels.Take(released).Skip(levels.TeachingLevels).ToList();
        foreach (var lap in Enumerable.Range(first, ahead).GroupBy(round => round / playable.Count))
        {
            var order = OrderOf(lap.Key, playable);
            foreach (var round in lap)
                rounds.Add(order[round % playable.Count].ConfigAt(round));
        }
    }

    private static List<Level> OrderOf(int lap, List<Level> levels)
    {
        var shuffled = levels.ToArray();
        new Random(lap).Shuffle(shuffled);
        var hard = new Queue<Level>(shuffled.Where(IsHard));
        var easy = new Queue<Level>(shuffled.Where(level => !IsHard(level)));
        return [.. shuffled.Select((_, place) => easy.Count == 0 || (place % HardEvery == HardEvery - 1 && hard.Count > 0) ? hard.Dequeue() : easy.Dequeue())];
    }

    private static bool IsHard(Level level) => level.Balancing.Count > 0;

    // The league begins where the game's content ends: at the first pack that isn't released, or else at the last one.
    private int CountReleased()
    {
        var (levels, now) = (list.Value, time.GetUtcNow().ToUnixTimeMilliseconds());
        var packs = config.Value.Sections["contentPacks"]?.AsArray() ?? [];
        var end = packs.Where(pack => (long?)pack!["releaseTime"] > now).Min(pack => (int?)pack!["fromLevel"]) ?? packs.Max(pack => (int?)pack!["fromLevel"]);
        return Math.Clamp(end ?? levels.Levels.Count, levels.TeachingLevels + 1, levels.Levels.Count);
    }
}
