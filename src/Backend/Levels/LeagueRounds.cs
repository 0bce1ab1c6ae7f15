using System.Text.Json.Nodes;

namespace Oravine.Backend.Levels;

/// <summary>
/// Adds the league's rounds: without end, on the boards that don't teach, in another order on each lap. The game calls each
/// fifth round hard, so that is where the boards stand that have a ladder.
/// </summary>
internal sealed class LeagueRounds(LevelListDocument list) : ILevelMessagePart
{
    private const int HardEvery = 5;

    public void AddTo(JsonObject message, string playerId, Progress progress)
    {
        // A player who is still far from the end needs none.
        var levels = list.Value;
        var ahead = message["progressionLevels"]!.AsArray().Count;
        if (progress.Level + ahead < levels.Levels.Count)
            return;

        // The round just won comes too, for the game's screens still ask about it.
        var rounds = message["qiroMasterLevels"]!.AsArray();
        var first = Math.Max(progress.LeagueRound - 1, 0);
        var size = levels.Levels.Count - levels.TeachingLevels;
        foreach (var lap in Enumerable.Range(first, ahead).GroupBy(round => round / size))
        {
            var order = OrderOf(lap.Key, levels);
            foreach (var round in lap)
                rounds.Add(order[round % size].ConfigAt(round));
        }
    }

    private static List<Level> OrderOf(int lap, LevelList levels)
    {
        var shuffled = levels.Levels.Skip(levels.TeachingLevels).ToArray();
        new Random(lap).Shuffle(shuffled);
        var hard = new Queue<Level>(shuffled.Where(IsHard));
        var easy = new Queue<Level>(shuffled.Where(level => !IsHard(level)));
        return [.. shuffled.Select((_, place) => easy.Count == 0 || (place % HardEvery == HardEvery - 1 && hard.Count > 0) ? hard.Dequeue() : easy.Dequeue())];
    }

    private static bool IsHard(Level level) => level.Balancing.Count > 0;
}
