using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Tools.Boards.Shaking;

/// <summary>What came of a changed board. Trouble is null when it was refused, or played to an end.</summary>
internal sealed record Shaken(string Change, bool WasAccepted, string? Trouble);

/// <summary>Changes a board at random and, if the loader takes it, plays it to its end.</summary>
internal sealed class Shaker(LevelRun run)
{
    // For so long nothing left the board or the queue, whatever was tapped.
    private const float StuckSeconds = 900;

    private const float JugglingSeconds = 40;

    // Wild taps lose early, and most dead ends lie late: the second game is played with some care.
    private static readonly double[] Whims = [1, 0.1];

    private static readonly Taste Careful = new(Emptied: 8, Slot: 4, Outlook: 0, Patience: 0, Whim: 2);

    public Shaken Shake(JObject board, int seed)
    {
        var random = new Random(seed);
        var changed = (JObject)board.DeepClone();
        var change = new BoardChanger(changed, random).Change();
        try
        {
            if (Accept(changed) is not { } layout)
                return new(change, WasAccepted: false, null);
            return new(change, WasAccepted: true, Array.TrueForAll(Whims, whim => Ends(layout, whim, random))
                ? null
                : $"it never ends, with {run.State.RemainingCells.Value} cells and {InQueue()} items of the queue left");
        }
        catch (Exception crash) when (crash is not OutOfMemoryException)
        {
            return new(change, WasAccepted: true, crash.ToString());
        }
    }

    private VedevIvuveLevelLayout? Accept(JObject document)
    {
        try
        {
            return BoardDocument.Read(document.ToString(Formatting.None), "", run.Container.Resolve<VedevIvuveConfiguration>());
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private bool Ends(VedevIvuveLevelLayout layout, double whim, Random random)
    {
        run.Start(layout);
        var (moves, chooser) = (new Moves(run), new Chooser(run, Careful, random));
        var (left, since) = (0, 0f);
        while (run.Result == LevelResult.Running && run.Time - since < StuckSeconds)
        {
            if (run.Time - since > JugglingSeconds)
                TapWithoutJuggling(moves, random);
            else if (!run.State.IsInFastLoopAnimation.Value)
                Tap(moves, chooser, isWild: random.NextDouble() < whim, random);
            run.RunUntil(run.Time + 1);
            if (run.State.RemainingCells.Value + InQueue() is var now && now != left)
                (left, since) = (now, run.Time);
        }
        return run.Result != LevelResult.Running;
    }

    private void Tap(Moves moves, Chooser chooser, bool isWild, Random random)
    {
        if (!isWild && chooser.Choose() is { } chosen)
            run.Tap(chosen);
        else if ((isWild || run.State.TreadmillMachineCount.Value == 0) && moves.All().ToList() is { Count: > 0 } all)
            run.Tap(all[random.Next(all.Count)].Tap);
    }

    // A player who keeps idle shooters on the treadmill puts the end off for ever, on any board.
    private void TapWithoutJuggling(Moves moves, Random random)
    {
        if (run.State.TreadmillMachineCount.Value == 0 && moves.All().ToList() is { Count: > 0 } all)
            run.Tap(all[random.Next(all.Count)].Tap);
    }

    private int InQueue() => run.State.MachineQueue.Sum(column => column.Count);
}
