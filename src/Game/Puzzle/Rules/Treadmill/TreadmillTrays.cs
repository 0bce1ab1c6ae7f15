using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Puzzle.Rules.Treadmill;

/// <summary>
/// Counts the places on the treadmill that a tap can have. One that has just come free can be held back for a moment,
/// so that a tap which was meant to be refused doesn't catch it.
/// </summary>
public sealed class TreadmillTrays(BoardClock clock, BoardDoor door, IConfigDefaultsService configDefaults) : IVedevIvuveService
{
    private VedevIvuveLevelState _state = null!;
    private int _formerCount;
    private int _pending;
    private int _returnDelayMs;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        (_formerCount, _pending) = (0, 0);
        _returnDelayMs = door.Ask("tray_return_delay", () => configDefaults.GetToggle("skateboard_return_delay_enabled", false)
            ? configDefaults.GetClientDefault("skateboard_return_delay_ms", 140)
            : 0);
        state.TreadmillMachineCount.OnValueChanged += OnCountChanged;
    }

    public void DeinitializeLevel()
    {
        _state.TreadmillMachineCount.OnValueChanged -= OnCountChanged;
        _state = null!;
    }

    public bool HasAvailable(int count)
    {
        // Nobody taps in the fast loop at the end.
        var pending = _state.IsInFastLoopAnimation.Value ? 0 : _pending;
        return _state.TreadmillMachineCount.Value + pending + count <= _state.MaxTreadmillMachines;
    }

    private void OnCountChanged(int count)
    {
        var returned = _formerCount - count;
        _formerCount = count;
        if (returned <= 0 || _returnDelayMs <= 0)
            return;
        _pending += returned;
        clock.Board.After(_returnDelayMs / 1000f, () => _pending -= returned);
    }
}
