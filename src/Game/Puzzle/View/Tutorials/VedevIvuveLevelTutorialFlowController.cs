using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Teaches the first two levels, at each of their starts, after everything else that they show.</summary>
public sealed class VedevIvuveLevelTutorialFlowController(
    IActionSequencerService sequencer, IPlayerProgress progress, IVedevIvuveTutorialController tutorials) : TutorialFlowControllerBase(sequencer)
{
    private const int Last = int.MaxValue;

    protected override void Subscribe() => Subscriptions.On(SignalBus.Get<VedevIvuveLevelStartedSignal>(), OnLevelStarted);

    private void OnLevelStarted(VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        // Without queues, as in tools, nobody is taught. Nor is whoever takes up a level in play: it may be lost, or have no shooter left.
        if (!tutorials.IsGameFtueEnabled || Sequencer.ActiveSequenceKind == SequenceKind.None || state.TotalShootersTapped > 0)
            return;
        if (progress.GetProgress() == 0)
            StartFirstLevelTutorial();
        else if (progress.GetProgress() == 1)
            StartSecondLevelTutorial();
    }

    private void StartFirstLevelTutorial() => StartTutorialSequence(
        SequenceKind.Level, new VedevIvuveFirstLevelTutorialGameAction(0, new AddressableAsset("VI_Tutorial_First_Level"), VedevIvuveTutorialConst.FirstLevelTutorialId), Last);

    private void StartSecondLevelTutorial() => StartTutorialSequence(
        SequenceKind.Level, new VedevIvuveSecondLevelTutorialGameAction(0, new AddressableAsset("VI_Tutorial_Second_Level"), VedevIvuveTutorialConst.SecondLevelTutorialId), Last);
}
