/*
 * Raises the treadmill's limit for one level and announces the added skateboards once the level is
 * initialized. StartLevel must come before Activate, which needs the state, and Activate before
 * the initialized signal, which reads the two counts. DeinitializeLevel clears all of it for the
 * next level.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>More skateboards: the treadmill carries more shooters at once.</summary>
public sealed class VedevIvuveExtraTrayPreBoosterController : IVedevIvuveExtraTrayPreBoosterController, IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new();
    private VedevIvuveLevelState? _state;
    private int _own;
    private int _won;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelInitializedSignal>(), Announce);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        (_state, _own, _won) = (null, 0, 0);
    }

    public void Activate(int inventoryCount, int winStreakCount)
    {
        if (_state is not { } state)
            return;
        (_own, _won) = (inventoryCount, winStreakCount);
        // Adds to the present limit: 5 with one owned and two won becomes 8. A second call in the
        // same level would add again, while the stored counts are replaced.
        state.SetMaxTreadmillMachines(state.MaxTreadmillMachines + inventoryCount + winStreakCount);
    }

    public void ReportUses(int count, PreBoosterSource source)
    {
        for (var i = 0; i < count; i++)
            SignalBus.Get<VedevIvuvePreBoosterUsedSignal>().Invoke(new() { Type = "ExtraSkateboard", Source = source });
    }

    // Before, there is nobody to show them.
    private void Announce()
    {
        if (_own + _won == 0)
            return;
        // Just the won ones are reported here; for the owned ones ReportUses is left to a caller.
        ReportUses(_won, PreBoosterSource.LevelWinStreak);
        SignalBus.Get<VedevIvuveExtraSkateboardsSignal>().Invoke(_own, _won);
    }
}
