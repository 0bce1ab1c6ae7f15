using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>Shows the skateboards that a level has on top: won ones lie there from the start, the player's own come in their turn.</summary>
public sealed class ExtraSkateboards(IVedevIvuveController puzzle, IActionSequencerService sequencer, IVedevIvuveExtraTrayPreBoosterController extraTrays) : IListener
{
    internal const int Priority = 10;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<VedevIvuveExtraSkateboardsSignal>(), Show);

    /// <summary>Draws the eye to the free skateboards and adds the player's own to them, unless the level ends meanwhile.</summary>
    public async Task PlayInventoryAnimationAndRevealAsync(int skateboardInventoryCount, Func<bool> isCancelled)
    {
        if (puzzle.LevelView?.TreadmillView is not { } treadmill)
            return;

        await treadmill.PlayExtraSkateboardAnimation();
        if (treadmill.Exists() && !isCancelled())
            RevealOwn(treadmill, skateboardInventoryCount);
    }

    private void RevealOwn(VedevIvuveTreadmillView treadmill, int count)
    {
        treadmill.RevealExtraSkateboards(count);
        extraTrays.ReportUses(count, PreBoosterSource.Inventory);
    }

    private void Show(int own, int won)
    {
        if (puzzle.LevelView?.TreadmillView is not { } treadmill)
            return;

        treadmill.RevealExtraSkateboards(won);

        // Without queues, as in tools, nothing has its turn.
        if (sequencer.ActiveSequenceKind == SequenceKind.None)
            RevealOwn(treadmill, own);
        else if (own > 0)
            sequencer.AddAction(SequenceKind.Level, new VedevIvuveSkateboardIntroAction(Priority, own, this));
    }
}
