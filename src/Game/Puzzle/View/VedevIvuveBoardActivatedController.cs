using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View;

/// <summary>Brings each new board to life when its turn has come among all that a level shows at its start.</summary>
public sealed class VedevIvuveBoardActivatedController(IVedevIvuveController puzzle, IActionSequencerService sequencer) : IListener
{
    private const int Priority = 40;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<VedevIvuveLevelInitializedSignal>(), OnLevelInitialized, SignalCallbackPhase.Late);

    private void OnLevelInitialized()
    {
        if (puzzle.LevelView is not { } level)
            return;

        // Before the player has logged in there is nothing to wait for.
        if (sequencer.ActiveSequenceKind == SequenceKind.None)
            level.NotifyBoardActivated();
        else
            sequencer.AddAction(SequenceKind.Level, new VedevIvuveBoardActivatedAction(Priority, level));
    }
}
