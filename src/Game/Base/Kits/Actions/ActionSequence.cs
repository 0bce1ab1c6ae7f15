using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Runs its actions in the order in which they were added.</summary>
public class ActionSequence : IActionSequence
{
    private readonly List<IAction> _sequence = [];
    private bool _isPaused;
    private bool _isBeingCancelled;

    public event Action<IAction>? Completed;

    public event Action<IAction>? Cancelled;

    public event Action<IAction>? SingleActionCompleted;

    public event Action<IAction>? SingleActionCancelled;

    public int Priority { get; set; }

    public bool IsAskedFor { get; set; }

    public bool OutlastsLevel { get; set; }

    public bool RequiresOnlineConnection { get; set; }

    public bool CancelOnPaused { get; set; }

    /// <summary>Chooses what begins next; without it, the first. Whoever chooses none runs the queue again later.</summary>
    public Func<List<IAction>, IAction?>? Choose { get; init; }

    /// <summary>A click has asked for something that waits here. What stands behind something that runs holds nobody up, for that may wait for the others.</summary>
    public bool IsAskedToGoOn => RunningAction == null && _sequence.Exists(static action => action.IsAskedFor);

    public Layer Layer => Layer.BaseLayer;

    public bool ShouldBlockFlow => _sequence.Exists(static action => action.ShouldBlockFlow);

    public bool IsRunning => RunningAction != null;

    public bool IsCancelled => false;

    public bool IsCompleted => false;

    public bool HasAnyActions => _sequence.Count > 0;

    public IReadOnlyList<IAction> PendingActions => _sequence;

    public IAction? RunningAction { get; private set; }

    public DateTime RunningActionStartTimeUtc { get; private set; }

    private static bool IsOffline => Container.Root?.TryResolve<IOfflineService>()?.IsOffline == true;

    private static bool WaitsForRunningAction =>
        Container.Root?.TryResolve<IConfigDefaultsService>()?.GetToggle("cancel_running_action_toggle", false) == true;

    [Inject]
    public void Inject(Container container)
    {
        foreach (var action in _sequence)
            container.Inject(action);
    }

    public bool Contains(IAction action) => RunningAction == action || _sequence.Contains(action);

    public void AddAction(IAction action)
    {
        if (_sequence.Contains(action))
            return;

        Container.Root?.Inject(action);
        OnAddAction(_sequence, action);
        action.Cancelled += OnActionCancelled;
    }

    public void Remove(IAction action)
    {
        if (_sequence.Remove(action))
            LetGo(action);
    }

    public void Run()
    {
        if (RunningAction == null)
            Continue();
    }

    /// <summary>Cancels what waits and interrupts what runs. What somebody queues in answer to that stays, and begins when the queue is run again.</summary>
    public void Cancel() => Cancel(static _ => true);

    /// <summary>The same, but what waits and isn't chosen stays.</summary>
    public void Cancel(Predicate<IAction> choice)
    {
        // A step that is interrupted may cancel its queue once more.
        var wasBeingCancelled = _isBeingCancelled;
        _isBeingCancelled = true;
        try
        {
            CancelActions(choice);
        }
        finally
        {
            _isBeingCancelled = wasBeingCancelled;
        }

        if (RunningAction == null || !WaitsForRunningAction)
            Cancelled?.Invoke(this);
    }

    public void Pause()
    {
        _isPaused = true;
        if (RunningAction is IActionSequence { CancelOnPaused: true } nested)
            nested.TryCancel();
    }

    public void Unpause() => _isPaused = false;

    /// <summary>Begins nothing more, here or in the sequence that runs.</summary>
    public void Stop()
    {
        _isPaused = true;
        (RunningAction as ActionSequence)?.Stop();
    }

    public override string ToString() => _sequence.Count == 0
        ? $"[{GetType().Name} with no actions in it.]"
        : $"[{GetType().Name} that contains {_sequence.Count} actions : \n{string.Join(",\n", _sequence)}]";

    /// <summary>Lets a new action join those that wait.</summary>
    protected virtual void OnAddAction(List<IAction> sequence, IAction action) => sequence.Add(action);

    private void CancelActions(Predicate<IAction> choice)
    {
        foreach (var action in _sequence.ToArray().Reverse())
        {
            if (!_sequence.Contains(action) || !choice(action))
                continue;
            Remove(action);
            action.TryCancel();
        }

        if (RunningAction is { } running && !running.TryCancel())
            OnActionCompleted(running);
    }

    private void Continue()
    {
        if (_sequence.Count == 0)
        {
            // It may be queued again, by nobody's click.
            IsAskedFor = false;
            Completed?.Invoke(this);
        }
        else if (!_isPaused && !_isBeingCancelled && (Choose == null ? _sequence[0] : Choose(_sequence)) is { } next)
            Begin(next);
    }

    private void Begin(IAction action)
    {
        _sequence.Remove(action);
        (RunningAction, RunningActionStartTimeUtc) = (action, Stage.Clock.UtcNow);
        action.Completed += OnActionCompleted;
        if (action.RequiresOnlineConnection && IsOffline)
            Skip(action);
        else if (!action.TryRun())
            OnActionCompleted(action);
    }

    // Whoever has queued it waits for its end too.
    private void Skip(IAction action)
    {
        if (action is GameAction { IsCompleted: false, IsCancelled: false } skipped)
            skipped.Complete();
        OnActionCompleted(action);
    }

    private void OnActionCompleted(IAction action)
    {
        // An action that told its end before it failed has left the sequence already, and the next one may run.
        if (action != RunningAction)
            return;

        LetGo(action);
        RunningAction = null;
        SingleActionCompleted?.Invoke(action);
        Run();
    }

    private void OnActionCancelled(IAction action)
    {
        LetGo(action);
        _sequence.Remove(action);
        SingleActionCancelled?.Invoke(action);
        if (action != RunningAction)
            return;

        RunningAction = null;
        Continue();
    }

    private void LetGo(IAction action)
    {
        action.Completed -= OnActionCompleted;
        action.Cancelled -= OnActionCancelled;
    }
}

/// <summary>Runs actions of lower priority numbers first, equal ones in the order in which they were added.</summary>
public sealed class PrioritisedActionSequence : ActionSequence
{
    private readonly IAddToSequenceStrategy _sequenceAddStrategy = new LowValueFirstAddStrategy();

    protected override void OnAddAction(List<IAction> sequence, IAction action) => _sequenceAddStrategy.AddToSequence(sequence, action);
}
