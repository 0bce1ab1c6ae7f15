using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Tools.Boards.Rating;

/// <summary>
/// Plays a board as people do: a tap about every second, at the shooter that finds most to hit right now. It never thinks
/// ahead. How often it wins tells how hard a board is.
/// </summary>
/// <param name="whim">The share of taps that are not thought about at all; 1 is a player who taps anything.</param>
internal sealed class Player(LevelRun run, double whim, int seed)
{
    private const float LongestGame = 900;

    /// <summary>The most shooters that stood in the holder in the last game.</summary>
    public int MostWaiting { get; private set; }

    public bool Wins(VedevIvuveLevelLayout layout)
    {
        var random = new Random(seed++);
        run.Start(layout);
        var moves = new Moves(run);
        var visible = new int[run.Layout.AvailableColors.Count];
        MostWaiting = 0;
        while (run.Result == LevelResult.Running && run.Time < LongestGame)
        {
            if (!run.State.IsInFastLoopAnimation.Value && Choose(moves.All().ToList(), visible, random) is { } tap)
                run.Tap(tap);
            run.RunUntil(run.Time + 0.7f + 0.6f * random.NextSingle());
            MostWaiting = Math.Max(MostWaiting, run.State.MachineHolder.Count);
        }
        return run.Result == LevelResult.Won;
    }

    private LevelTap? Choose(List<Move> moves, int[] visible, Random random)
    {
        if (moves.Count == 0)
            return null;
        if (random.NextDouble() < whim)
            return moves[random.Next(moves.Count)].Tap;

        BoardSketch.Of(run.State).CountVisible(visible);
        foreach (var rider in run.State.TreadmillMachines)
            Count(rider, visible, takesAway: true);
        var (best, promise) = moves.Select(move => (move, Promise(move, visible) + random.NextDouble())).MaxBy(choice => choice.Item2);
        if (promise > 1)
            return best.Tap;

        // Nobody finds anything to hit. Who already waits may ride on; somebody new only while there is room to come back to.
        var waiting = moves.FindAll(move => move.Tap.Place != 'q');
        var fresh = moves.FindAll(move => move.Tap.Place == 'q');
        var isRoomy = run.State.MachineHolder.Count + run.State.TreadmillMachineCount.Value < run.State.UsableHolderCapacity;
        var choices = isRoomy && fresh.Count > 0 ? fresh : waiting;
        return choices.Count > 0 ? choices[random.Next(choices.Count)].Tap
            : run.State.TreadmillMachineCount.Value > 0 ? null
            : moves[random.Next(moves.Count)].Tap;
    }

    // Bullets that find nothing speak against somebody new, who would have to wait with them.
    private double Promise(Move move, int[] visible)
    {
        var hits = move.Members.Sum(member => Count(member, visible, takesAway: false));
        var bullets = move.Members.Sum(member => run.State.World.GetEntity(member)!.GetComponent<ShooterComponent>().Amount.Value);
        return move.Tap.Place == 'q' ? hits - 0.5 * (bullets - hits) : hits;
    }

    private int Count(int machineId, int[] visible, bool takesAway)
    {
        if (run.State.World.GetEntity(machineId) is not { } machine
            || !machine.TryGetComponent<ColorComponent>(out var color)
            || !machine.TryGetComponent<ShooterComponent>(out var shooter))
            return 0;
        var hits = Math.Min(shooter.Amount.Value, Math.Max(0, visible[color.ColorIndex]));
        if (takesAway)
            visible[color.ColorIndex] -= shooter.Amount.Value;
        return hits;
    }
}
