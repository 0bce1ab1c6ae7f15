using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>Shows the skateboards that a level has on top: won ones lie there from the start, the player's own come in their turn.</summary>
public sealed class ExtraSkateboards(LevelScenery scenery, IActionSequencerService sequencer) : IService
{
    private const int Priority = 10;

    public Task InitializeAsync()
    {
        SignalBus.Get<VedevIvuveExtraSkateboardsSignal>().Subscribe(Show);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<VedevIvuveExtraSkateboardsSignal>().Unsubscribe(Show);
        return Task.CompletedTask;
    }

    private void Show(int own, int won)
    {
        if (scenery.LevelView?.TreadmillView is not { } treadmill)
            return;

        // Without queues, as in tools, nothing has its turn.
        var hasTurns = sequencer.ActiveSequenceKind != SequenceKind.None;
        treadmill.RevealExtraSkateboards(hasTurns ? won : won + own);
        if (hasTurns && own > 0)
            sequencer.AddAction(SequenceKind.Level, new VedevIvuveSkateboardIntroAction(Priority, own, treadmill));
    }
}
