using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Teaches the first two levels, at each of their starts, after everything else that they show.</summary>
public sealed class VedevIvuveLevelTutorialFlowController(
    IActionSequencerService sequencer, IPlayerProgress progress, VedevIvuveTutorialController tutorials) : IService
{
    private const int Last = int.MaxValue;

    public Task InitializeAsync()
    {
        SignalBus.Get<VedevIvuveLevelStartedSignal>().Subscribe(OnLevelStarted);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<VedevIvuveLevelStartedSignal>().Unsubscribe(OnLevelStarted);
        return Task.CompletedTask;
    }

    private void OnLevelStarted(VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        // Without queues, as in tools, nobody is taught.
        if (!tutorials.IsGameFtueEnabled || sequencer.ActiveSequenceKind == SequenceKind.None)
            return;
        if (progress.GetProgress() == 0)
            sequencer.AddAction(SequenceKind.Level, new VedevIvuveFirstLevelTutorialGameAction(Last, new AddressableAsset("VI_Tutorial_First_Level"), "VedevIvuveFirstLevelTutorial"));
        else if (progress.GetProgress() == 1)
            sequencer.AddAction(SequenceKind.Level, new VedevIvuveSecondLevelTutorialGameAction(Last, new AddressableAsset("VI_Tutorial_Second_Level"), "VedevIvuveSecondLevelTutorial"));
    }
}
