using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Tools.Boards.Rating;

/// <summary>
/// Plays a board at the pace of people: a tap about every second, at the shooter whose next lap looks best, without a
/// thought about what comes after it.
/// </summary>
/// <param name="whim">The share of taps that are not thought about at all; 1 is a player who taps anything.</param>
internal sealed class Player(LevelRun run, FullStreak? streak, double whim, int seed)
{
    private const float LongestGame = 900;

    // People guess what a lap brings; they don't count.
    private static readonly Taste Guessing = new(Emptied: 8, Slot: 4, Outlook: 0, Patience: 0, Whim: 12);

    private readonly int _usualSkateboards = run.Container.Resolve<VedevIvuveConfiguration>().TreadmillTrayCountBase;

    public bool Wins(VedevIvuveLevelLayout layout)
    {
        var random = new Random(seed++);
        streak?.TakeAlong(seed);
        run.Start(layout);
        var moves = new Moves(run);
        var chooser = new Chooser(run, Guessing, random);
        var end = layout.Duration > 0 ? layout.Duration : LongestGame;
        while (run.Result == LevelResult.Running && run.Time < end)
        {
            if (!run.State.IsInFastLoopAnimation.Value && Choose(moves, chooser, random) is { } tap)
                run.Tap(tap);
            run.RunUntil(run.Time + 0.7f + 0.6f * random.NextSingle());
        }
        return run.Result == LevelResult.Won;
    }

    private LevelTap? Choose(Moves moves, Chooser chooser, Random random)
    {
        // A firework is good at any time.
        var fireworks = moves.Fireworks().ToList();
        if (random.NextDouble() >= whim && (fireworks.Count > 0 ? fireworks[0] : chooser.Choose()) is { } chosen)
            return chosen;

        // With no good move, wait for the shooters on the treadmill; if there are none, take a chance. An extra skateboard is no
        // reason to take one.
        var riding = run.State.TreadmillMachineCount.Value;
        if (whim < 1 && riding > 0 && (random.NextDouble() >= whim || riding >= _usualSkateboards))
            return null;
        List<LevelTap> all = [.. moves.All().Select(move => move.Tap), .. fireworks];
        return all.Count > 0 ? all[random.Next(all.Count)] : null;
    }
}
