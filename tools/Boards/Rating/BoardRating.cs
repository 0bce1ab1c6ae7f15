using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Tools.Boards.Rating;

/// <summary>How hard a board is: of a hundred games, those that each kind of player wins.</summary>
/// <param name="Casual">Somebody who looks what the next lap brings, but not always.</param>
/// <param name="Careless">Somebody who taps anything.</param>
internal sealed record BoardRating(int Casual, int Careless)
{
    private const double Whim = 0.25;

    /// <param name="streak">What the players begin each game with, if anything.</param>
    public static BoardRating Of(LevelRun run, VedevIvuveLevelLayout layout, int games, FullStreak? streak = null)
        => new(Rate(run, layout, games, streak, Whim), Rate(run, layout, games, streak, 1));

    private static int Rate(LevelRun run, VedevIvuveLevelLayout layout, int games, FullStreak? streak, double whim)
    {
        var player = new Player(run, streak, whim, seed: 1);
        var won = 0;
        for (var i = 0; i < games; i++)
            won += player.Wins(layout) ? 1 : 0;
        return won * 100 / games;
    }
}
