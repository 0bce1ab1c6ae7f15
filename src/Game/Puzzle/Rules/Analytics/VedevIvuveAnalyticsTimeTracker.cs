using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Analytics;

/// <summary>Measures how long a level is played, without the time in which something lies over it.</summary>
public sealed class VedevIvuveAnalyticsTimeTracker(BoardClock clock) : IVedevIvuveService, IBoardTickable
{
    private VedevIvuveLevelState? _state;
    private int _ticks;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        (_state, _ticks) = (state, 0);
        state.GameplayTimeElapsed = 0;
    }

    public void DeinitializeLevel() => _state = null;

    public void BoardTick()
    {
        if (_state != null && !clock.Has(VedevIvuvePauseReason.UiOverlay))
            _state.GameplayTimeElapsed = ++_ticks * BoardClock.TickSeconds;
    }
}
