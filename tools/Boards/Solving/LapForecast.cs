using Oravine.Game.Puzzle.Model.Treadmill;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Shooting;
using Oravine.Game.Puzzle.Rules.Treadmill;

namespace Oravine.Tools.Boards.Solving;

/// <summary>A shooter as the forecast sees it: the tick at which its lap begins (before 0 if it is under way), colour and bullets.</summary>
internal struct Rider(int startTick, int color, int bullets)
{
    /// <summary>The colour of a joker.</summary>
    public const int AnyColor = -1;

    public int StartTick = startTick;
    public int Color = color;
    public int Bullets = bullets;
    public int NextLine;
}

/// <summary>Lets shooters ride to the end of their laps on a sketch of the board.</summary>
internal sealed class LapForecast
{
    // Every column and row in the order in which a shooter passes it, with the tick of its lap.
    private readonly (int Tick, int Edge, int Line)[] _lines;
    private readonly bool[,] _hits;

    /// <summary>Foresees laps of the running level.</summary>
    public LapForecast(LevelRun run)
    {
        var colors = run.Layout.AvailableColors.Count;
        var matcher = run.Container.Resolve<VedevIvuveColorMatcherController>();
        _hits = new bool[colors, colors];
        for (var machine = 0; machine < colors; machine++)
            for (var cell = 0; cell < colors; cell++)
                _hits[machine, cell] = matcher.CanMachineShootCell(machine, cell);

        var track = run.Container.Resolve<TreadmillFiring>().Track;
        var (width, height, lapSeconds) = (run.State.GridWidth, run.State.GridHeight, run.State.CurrentLoopDuration);
        LapTicks = (int)MathF.Ceiling(lapSeconds * BoardClock.TicksPerSecond);
        var lines = new List<(int, int, int)>();
        foreach (var edge in (TreadmillEdge[])[TreadmillEdge.Bottom, TreadmillEdge.Right, TreadmillEdge.Top, TreadmillEdge.Left])
        {
            var count = edge is TreadmillEdge.Bottom or TreadmillEdge.Top ? width : height;
            var passed = 0;
            for (var tick = 0; tick <= LapTicks; tick++)
            {
                var progress = Math.Min(1f, tick / (float)LapTicks);
                if (track.EdgeAt(progress) != edge)
                    continue;
                for (var along = track.CellsAlong(edge, track.Path.EvaluatePosition(progress)); passed < count && passed <= along; passed++)
                    lines.Add((tick, (int)edge - 1, edge is TreadmillEdge.Bottom or TreadmillEdge.Right ? passed : count - 1 - passed));
            }
        }
        _lines = [.. lines];
    }

    public int LapTicks { get; }

    /// <summary>Rides all laps to their end. Afterwards the riders hold the bullets that they bring back.</summary>
    public void Ride(BoardSketch board, Span<Rider> riders)
    {
        foreach (ref var rider in riders)
        {
            rider.NextLine = 0;
            while (rider.NextLine < _lines.Length && rider.StartTick + _lines[rider.NextLine].Tick <= 0)
                rider.NextLine++;
        }

        while (true)
        {
            var next = -1;
            var soonest = int.MaxValue;
            for (var i = 0; i < riders.Length; i++)
            {
                ref var rider = ref riders[i];
                if (rider.Bullets <= 0 || rider.NextLine >= _lines.Length)
                    continue;
                var tick = rider.StartTick + _lines[rider.NextLine].Tick;
                if (tick < soonest)
                    (next, soonest) = (i, tick);
            }
            if (next < 0)
                return;

            ref var passing = ref riders[next];
            var (_, edge, line) = _lines[passing.NextLine++];
            if (board.FirstCell(edge, line) is >= 0 and var place && board.ColorAt(place) is >= 0 and var color
                && (passing.Color == Rider.AnyColor || _hits[passing.Color, color]))
            {
                board.Hit(place);
                passing.Bullets--;
            }
        }
    }
}
