using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Tools.Boards.Solving;

/// <summary>
/// Finds taps that win a board without boosters. It plays the real rules from the start again and again: each time it
/// sends the shooter whose lap promises most, and later tries begin in the middle of the best ones before them.
/// </summary>
internal sealed class Solver(LevelRun run, VedevIvuveLevelLayout layout, int seed)
{
    private const float LongestGame = 3000f;
    private const int PoolSize = 12;

    private readonly Random _random = new(seed);
    private readonly List<Attempt> _best = [];

    /// <summary>The tries so far.</summary>
    public int Tries { get; private set; }

    /// <summary>The fewest cells that any try has left.</summary>
    public int FewestCellsLeft => _best.Count == 0 ? int.MaxValue : _best[0].CellsLeft;

    /// <summary>The winning taps, or null when the time is over.</summary>
    public List<LevelTap>? Solve(TimeSpan patience)
    {
        var started = Environment.TickCount64;
        while (Environment.TickCount64 - started < patience.TotalMilliseconds)
        {
            var attempt = Play(ChooseBeginning(), Tries == 0 ? Taste.Default : Taste.Any(_random));
            Tries++;
            if (run.Result == LevelResult.Won)
                return attempt.Taps;
            Keep(attempt);
        }
        return null;
    }

    // Every fourth try is all new; the others change the later part of a good one.
    private List<LevelTap> ChooseBeginning()
    {
        if (_best.Count == 0 || Tries % 4 == 0)
            return [];
        var taps = _best[_random.Next(_best.Count)].Taps;
        return taps[..(int)(taps.Count * (1 - Math.Pow(_random.NextDouble(), 2)))];
    }

    private void Keep(Attempt attempt)
    {
        if (_best.Exists(other => other.CellsLeft == attempt.CellsLeft && other.Taps.Count == attempt.Taps.Count))
            return;
        _best.Add(attempt);
        _best.Sort((one, other) => one.CellsLeft.CompareTo(other.CellsLeft));
        if (_best.Count > PoolSize)
            _best.RemoveAt(PoolSize);
    }

    private Attempt Play(List<LevelTap> beginning, Taste taste)
    {
        run.Start(layout);
        var taps = new List<LevelTap>(beginning);
        if (taps.Count > 0)
            run.Play(taps, taps[^1].Time);

        var chooser = new Chooser(run, taste, _random);
        var lastMove = run.Time;
        while (run.Result == LevelResult.Running && run.Time < LongestGame)
        {
            if (!run.State.IsInFastLoopAnimation.Value && chooser.Choose() is { } tap)
            {
                if (run.Tap(tap))
                    taps.Add(tap);
                lastMove = run.Time;
                run.RunUntil(run.Time + 0.1f);
            }
            else if (!WaitForChange() && run.Time - lastMove > 30)
                break;
        }
        return new Attempt(taps, run.State.RemainingCells.Value);
    }

    // Until a shooter comes or goes, but not for ever.
    private bool WaitForChange()
    {
        var state = run.State;
        var before = (state.TreadmillMachines.Count, state.MachineHolder.Count, state.TotalMachinesRemaining.Value);
        var end = run.Time + 1;
        while (run.Result == LevelResult.Running && run.Time < end)
        {
            run.Step();
            if ((state.TreadmillMachines.Count, state.MachineHolder.Count, state.TotalMachinesRemaining.Value) != before)
                return true;
        }
        return false;
    }

    private sealed record Attempt(List<LevelTap> Taps, int CellsLeft);
}
