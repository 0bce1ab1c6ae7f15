using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Introduces a blocker, a booster or a rule when a level first has it. Waits for its turn while another one is shown.</summary>
public class VedevIvuveGenericTutorialAction(int priority, IAsset? tutorialAsset, string tutorialId)
    : LevelTutorialGameAction(priority, tutorialAsset, tutorialId)
{
    private IVedevIvuveLevelTutorialFlowService _flow = null!;
    private IVedevIvuveUILockService _inputLock = null!;

    [Inject]
    public void Inject(IVedevIvuveLevelTutorialFlowService flow, IVedevIvuveUILockService inputLock) => (_flow, _inputLock) = (flow, inputLock);

    protected override async Task<SceneObject?> Load()
    {
        while (_flow.IsRunningTutorial && !IsOver)
            await Wait.NextFrame();
        if (IsOver)
            return null;

        _inputLock.Lock(this);
        try
        {
            return await base.Load();
        }
        finally
        {
            _inputLock.Release(this);
        }
    }

    protected override void OnShown() => SignalBus.Get<VedevIvuveLevelTutorialStartedSignal>().Invoke();

    protected override void OnHidden() => SignalBus.Get<VedevIvuveLevelTutorialCompletedSignal>().Invoke();
}
