using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Tutorials;

namespace Oravine.Game.Play.GameLoop;

/// <summary>A feature binds one to show something before the first move of a new attempt.</summary>
public interface ILevelStartStep
{
    /// <summary>None when it has nothing to show.</summary>
    IAction? CreateAction(int priority);
}

/// <summary>Queues what comes before the first move. The level's clock rests meanwhile.</summary>
public sealed class LevelOpening(
    IActionSequencerService sequencer, IInLevelTutorialFlowController tutorials, ILevelRecoveryModeStateProvider recovery,
    IReadOnlyList<ILevelStartStep> steps)
{
    private const int StepPriority = 10;

    /// <summary>The tutorial that the configuration places here, and what the features add; a restored attempt has seen theirs.</summary>
    public void AddGameSequences(GameState gameState)
    {
        var opening = Begin();
        foreach (var step in recovery.IsSnapshotLoaded ? [] : steps)
        {
            if (step.CreateAction(StepPriority) is { } action)
                opening.AddAction(action);
        }

        opening.AddAction(new LevelGameSequenceFinished(gameState, int.MaxValue));
        Queue(opening);
    }

    /// <summary>For the puzzle's own levels, whose features queue their lessons when the board stands.</summary>
    public void AddTutorialOnly() => Queue(Begin());

    private PrioritisedActionSequence Begin()
    {
        var opening = new PrioritisedActionSequence();
        tutorials.TryAddInLevelTutorialGameAction(triggerCount: 0, opening);
        return opening;
    }

    private void Queue(IAction opening) => sequencer.AddAction(SequenceKind.Level, LevelGameActionCreator.CreateLevelAction(opening));
}

/// <summary>Reports that all has been shown which comes before the first move.</summary>
public sealed class LevelGameSequenceFinished(GameState gameState, int priority) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        LevelAnalyticsService.Instance.SendLevelActionSequenceFinished(gameState);
        Complete();
    }
}
