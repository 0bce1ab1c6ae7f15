using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Announces the win, once, when no cell is left.</summary>
public sealed class VedevIvuveGoalController(BoardDoor door) : IVedevIvuveService, IBoardTickable
{
    private VedevIvuveLevelState? _state;
    private bool _winIsTriggered;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _winIsTriggered = false;
    }

    public void DeinitializeLevel() => _state = null;

    // Only a shot can bring the win.
    public bool IsStill => true;

    public void BoardTick()
    {
        // A win that was not counted any more is announced when the level goes on.
        if (_winIsTriggered || door.IsRepeating || _state is not { RemainingCells.Value: 0 })
            return;
        _winIsTriggered = true;
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
    }
}
