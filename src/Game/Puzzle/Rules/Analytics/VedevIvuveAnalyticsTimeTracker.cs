using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Analytics;

/// <summary>Measures how long a level is played, without the time in which something lies over it.</summary>
public sealed class VedevIvuveAnalyticsTimeTracker(BoardClock clock) : IVedevIvuveService, IBoardTickable
{
    private VedevIvuveLevelState? _state;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        state.GameplayTimeElapsed = 0;
    }

    public void DeinitializeLevel() => _state = null;

    public bool IsStill => true;

    public void BoardTick()
    {
        if (_state != null)
            _state.GameplayTimeElapsed = clock.Bullets.Time;
    }
}
