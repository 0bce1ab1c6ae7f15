using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Tutorials;

/// <summary>Queues the tutorial that is due, ahead of all else that a level shows.</summary>
public interface IInLevelTutorialFlowController
{
    /// <param name="actionSequence">Without one, the tutorial joins the level's queue.</param>
    bool TryAddInLevelTutorialGameAction(int triggerCount, IActionSequence? actionSequence);
}

public sealed class InLevelTutorialFlowController(IInlevelTutorialFlowService flow, IActionSequencerService sequencer) : IInLevelTutorialFlowController
{
    private const int Priority = -1;

    private int _currentSplitNumber;

    public bool TryAddInLevelTutorialGameAction(int triggerCount, IActionSequence? actionSequence)
    {
        if (!flow.CanShowTutorial(_currentSplitNumber, triggerCount, out var tutorial))
            return false;

        var action = new StartInLevelTutorialGameAction(tutorial, Priority);
        flow.SetTutorialShown(tutorial.FeatureToggleName);
        if (actionSequence != null)
            actionSequence.AddAction(action);
        else
            sequencer.AddAction(SequenceKind.Level, action);
        return true;
    }

    public void OnLevelInitialized(LevelEntranceDetails details)
    {
        if (details.gameState == GameState.NORMALSEQUENCE)
            flow.ResetTutorialShown();
    }

    public void OnBoardChanged(int boardNumber) => _currentSplitNumber = boardNumber;

    public void OnSplitChangeAnimationCompleted() => TryAddInLevelTutorialGameAction(0, null);

    public void OnStackSizeChangedAfterHolderCalculation(int amount) => TryAddInLevelTutorialGameAction(amount, null);
}
