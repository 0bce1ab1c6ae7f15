using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Wins the running level at once, for those who test the game.</summary>
public interface IVedevIvuveForceAllCellsClearedService
{
    void ForceClearAllCells();
}

public sealed class VedevIvuveForceAllCellsClearedService(IActionSequencerService? sequencer = null) : IVedevIvuveForceAllCellsClearedService
{
    public void ForceClearAllCells()
    {
        sequencer?.CancelActionsInSequence(SequenceKind.Level);
        sequencer?.CancelActionsInSequence(SequenceKind.Lobby);
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
    }
}
