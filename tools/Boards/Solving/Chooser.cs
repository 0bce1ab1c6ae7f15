using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Tools.Boards.Solving;

/// <summary>Picks the next tap: it lets each shooter that could go ride on a sketch of the board and compares what comes of it.</summary>
internal sealed class Chooser
{
    // From the tap to the start of the lap, about.
    private const int JumpTicks = 20;
    private const int TicksBetweenGluedShooters = 8;

    private readonly LevelRun _run;
    private readonly Taste _taste;
    private readonly Random _random;
    private readonly LapForecast _forecast;
    private readonly Moves _moves;
    private readonly VedevIvuvePairedBlockerController _pairs;
    private readonly int[] _visible;

    public Chooser(LevelRun run, Taste taste, Random random)
    {
        (_run, _taste, _random) = (run, taste, random);
        _moves = new Moves(run);
        _pairs = run.Container.Resolve<VedevIvuvePairedBlockerController>();
        _visible = new int[run.Layout.AvailableColors.Count];
        _forecast = new LapForecast(run);
    }

    private VedevIvuveLevelState State => _run.State;

    /// <summary>Null when it is better to wait.</summary>
    public LevelTap? Choose()
    {
        var moves = _moves.All().ToList();
        if (moves.Count == 0)
            return null;

        var board = BoardSketch.Of(State);
        var nobodyRides = State.TreadmillMachineCount.Value == 0;
        LevelTap? best = null;
        var bestScore = nobodyRides ? double.MinValue : _taste.Patience;
        foreach (var move in moves)
            if (Judge(board, move) is { } score && score > bestScore)
                (best, bestScore) = (move.Tap, score);
        return best;
    }

    // Null when the shooter must not go.
    private double? Judge(BoardSketch board, Move move)
    {
        var (tap, machineId, members) = move;
        if (_pairs.TryFindPartner(machineId, out _))
            return 20;

        var riders = new Rider[State.TreadmillMachines.Count + members.Count];
        for (var i = 0; i < State.TreadmillMachines.Count; i++)
            riders[i] = RiderOf(State.TreadmillMachines[i], 0);
        var bullets = 0;
        for (var i = 0; i < members.Count; i++)
        {
            ref var rider = ref riders[State.TreadmillMachines.Count + i];
            rider = RiderOf(members[i], JumpTicks + i * TicksBetweenGluedShooters);
            bullets += rider.Bullets;
        }

        var after = board.Copy();
        _forecast.Ride(after, riders);

        // A half of a pair has no bullets and comes back all the same; so does a glued shooter with a friend that isn't empty.
        var left = 0;
        foreach (var rider in riders.AsSpan(State.TreadmillMachines.Count))
            left += rider.Bullets;
        var isPair = State.World.GetEntity(machineId)!.HasComponent<PairComponent>();
        var returning = left > 0 || isPair ? members.Count : 0;
        for (var i = 0; i < State.TreadmillMachines.Count; i++)
            if (riders[i].Bullets > 0)
                returning++;
        var staying = State.MachineHolder.Count - (tap.Place == 'h' ? members.Count(State.MachineHolder.Contains) : 0);
        var free = State.UsableHolderCapacity - staying - returning;
        var hits = bullets - left;
        if (free < 0 || hits == 0 && tap.Place != 'q')
            return null;

        var score = hits + _random.NextDouble() * _taste.Whim + Outlook(after, members);
        if (left == 0 && !isPair)
            score += _taste.Emptied;
        else if (tap.Place == 'q')
            score -= _taste.Slot / (free + 0.5);
        return isPair ? score - 2 : score;
    }

    private Rider RiderOf(int machineId, int startTick)
    {
        var machine = State.World.GetEntity(machineId)!;
        if (machine.TryGetComponent<TreadmillProgressComponent>(out var progress))
            startTick = progress.IsViewReady ? -(int)(progress.PathProgress.Value * _forecast.LapTicks) : JumpTicks / 2;
        return new Rider(startTick, machine.HasComponent<JokerComponent>() ? Rider.AnyColor : ColorOf(machine), machine.GetComponent<ShooterComponent>().Amount.Value);
    }

    // What whoever waits then could hit at once.
    private double Outlook(BoardSketch after, List<int> gone)
    {
        after.CountVisible(_visible);
        var sum = 0;
        foreach (var id in State.MachineHolder)
            sum += Prospects(id, gone);
        foreach (var column in State.MachineQueue)
            sum += Prospects(column.Find(id => !gone.Contains(id)), gone);
        return sum * _taste.Outlook;
    }

    private int Prospects(int machineId, List<int> gone)
        => !gone.Contains(machineId) && State.World.GetEntity(machineId) is { } machine && machine.TryGetComponent<ShooterComponent>(out var shooter)
            ? Math.Min(shooter.Amount.Value, _visible[ColorOf(machine)])
            : 0;

    private static int ColorOf(Entity machine) => machine.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : 0;
}
