namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Runs several actions at once and is done when the last of them is.</summary>
public sealed class ParallelRunningGameAction : GameAction
{
    private readonly List<IAction> _actions;
    private int _runningCount;
    private int _finalizedCount;

    public ParallelRunningGameAction(List<IAction>? actions, int priority) : base(priority)
    {
        _actions = actions ?? [];
        foreach (var action in _actions)
            action.Cancelled += OnActionEnded;
    }

    public override bool IsRunning => _runningCount >= 1 && _finalizedCount < _runningCount;

    [Inject]
    public void InjectActions(Container container)
    {
        foreach (var action in _actions)
            container.Inject(action);
    }

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        if (_actions.Count == 0)
        {
            Complete();
            return;
        }

        _runningCount = _actions.Count;
        foreach (var action in LastToFirst())
        {
            action.Completed += OnActionEnded;
            if (!action.TryRun())
                OnActionEnded(action);
        }
    }

    public override void Cancel()
    {
        if (IsRunning)
        {
            foreach (var action in LastToFirst())
            {
                if (!action.TryCancel())
                    OnActionEnded(action);
            }

            return;
        }

        foreach (var action in _actions)
        {
            action.Cancelled -= OnActionEnded;
            action.TryCancel();
        }

        base.Cancel();
    }

    // Actions leave the list when they end, which may happen as soon as they are started.
    private IEnumerable<IAction> LastToFirst()
    {
        for (var i = _actions.Count - 1; i >= 0; i--)
        {
            if (i < _actions.Count)
                yield return _actions[i];
        }
    }

    private void OnActionEnded(IAction action)
    {
        if (!_actions.Remove(action))
            return;

        action.Completed -= OnActionEnded;
        action.Cancelled -= OnActionEnded;
        // Before the batch runs, a cancelled action only leaves it.
        if (_runningCount == 0)
            return;

        _finalizedCount++;
        if (!IsRunning)
            Complete();
    }
}
