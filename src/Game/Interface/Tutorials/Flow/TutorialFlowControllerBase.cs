using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Interface.Tutorials.Flow;

/// <summary>Keeps a tutorial of several canvases as one sequence, whose steps take their turn together and are cancelled together.</summary>
public abstract class TutorialFlowControllerBase(IActionSequencerService sequencer) : IService
{
    private ActionSequence _steps = new();

    public virtual bool IsSupportedInOfflineMode => false;

    protected IActionSequencerService Sequencer => sequencer;

    protected bool IsStepRunning => _steps.IsRunning;

    /// <summary>What the controller listens to, until the game ends.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    public Task InitializeAsync()
    {
        Subscriptions.On(SignalBus.Get<OfflineModeChangedSignal>(), OnOfflineModeChanged);
        Subscribe();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        Subscriptions.Clear();
        return Task.CompletedTask;
    }

    /// <param name="overridePriority">Below 1 the sequence keeps the priority that it has.</param>
    public void StartTutorialSequence(SequenceKind kind, IAction firstAction, int overridePriority)
    {
        _steps.AddAction(firstAction);
        if (overridePriority > 0)
            _steps.Priority = overridePriority;
        sequencer.AddAction(kind, _steps);
    }

    /// <summary>Puts a step behind those that wait; without any, the sequence is queued anew in this kind.</summary>
    public void AddTutorialAction(SequenceKind kind, IAction action)
    {
        if (IsSequenceEmpty())
            StartTutorialSequence(kind, action, overridePriority: 0);
        else
            _steps.AddAction(action);
    }

    public virtual void AbortTutorialSequence()
    {
        // Replaced first: a step that is interrupted may call back.
        (var aborted, _steps) = (_steps, new());
        aborted.Cancel();
    }

    /// <summary>Goes on in a sequence of the feature's own.</summary>
    public void InitializeTutorialSequence(ActionSequence sequence) => _steps = sequence;

    /// <summary>No step waits; one may still run.</summary>
    public bool IsSequenceEmpty() => !_steps.HasAnyActions;

    /// <summary>Adds the feature's own signals to <see cref="Subscriptions"/>.</summary>
    protected abstract void Subscribe();

    /// <summary>Shows the canvas of the running step. If it is refused, or goes while the step still waits for it, the chain ends.</summary>
    /// <param name="stepMayOutlast">The step may go on after the player has completed its canvas.</param>
    protected void ShowStepCanvas<T>(TutorialFlowController<T> flow, IAsset? asset, string tutorialId, bool stepMayOutlast = false)
        where T : class, ITutorialFlowService
    {
        var step = _steps.RunningAction;
        if (!flow.TryTriggerTutorial(asset, tutorialId, OnEnded))
            OnEnded(TutorialEnd.Failed);

        void OnEnded(TutorialEnd end)
        {
            if (step != null && step == _steps.RunningAction && !(stepMayOutlast && end == TutorialEnd.Completed))
                AbortTutorialSequence();
        }
    }

    private void OnOfflineModeChanged(GameplayMode mode)
    {
        if (mode == GameplayMode.Offline && !IsSupportedInOfflineMode)
            AbortTutorialSequence();
    }
}
