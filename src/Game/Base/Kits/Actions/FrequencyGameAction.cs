namespace Oravine.Game.Base.Kits.Actions;

/// <summary>
/// Runs another action only on some of its own runs: first on attempt <c>firstRun</c>, then on every
/// <c>frequency</c>th, and no more than <c>capping</c> times (0: without limit). It counts across restarts, by its id.
/// </summary>
public class FrequencyGameAction : GameAction
{
    private const string ShownProperty = "_shown";
    private const string ShowAttemptProperty = "_showAttempt";

    private readonly string _id;
    private readonly IAction _actionToExecute;
    private readonly int _frequency;
    private readonly int _firstRun;
    private readonly int _capping;
    private Container? _container;
    private bool _actionToExecuteCancelled;

    public FrequencyGameAction(string id, IAction actionToExecute, int frequency, int firstRun, int capping, int priority)
        : base(priority)
    {
        _id = id;
        _actionToExecute = actionToExecute;
        _frequency = Math.Max(1, frequency);
        _firstRun = Math.Max(1, firstRun);
        _capping = Math.Max(0, capping);
        actionToExecute.Cancelled += _ => _actionToExecuteCancelled = true;
    }

    /// <summary>Called after the action has completed.</summary>
    public Action? OnCompleteActionCallback { get; set; }

    /// <summary>Whether the next run would show something.</summary>
    public override bool ShouldBlockFlow => !IsCapped() && CanShow(GetShowAttemptCount() + 1);

    public static int GetShownCount(string id) => Preferences.Current.GetInt(id + ShownProperty);

    [Inject]
    public void Inject(Container container) => _container = container;

    public bool IsCapped() => _capping > 0 && GetShownCount() >= _capping;

    public bool CanShow(int showAttempt) => showAttempt >= _firstRun && (showAttempt - _firstRun) % _frequency == 0;

    public int GetShowAttemptCount() => Preferences.Current.GetInt(_id + ShowAttemptProperty);

    public int GetShownCount() => GetShownCount(_id);

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        if (_actionToExecuteCancelled)
        {
            Logger?.Info("While executing FrequencyGameAction the target action was already cancelled. Therefor the frequency action is ignored.");
            Complete();
        }
        else if (IsCapped())
        {
            Complete();
        }
        else
        {
            Count(ShowAttemptProperty, 1);
            if (CanShow(GetShowAttemptCount()))
                Show();
            else
                Complete();
        }
    }

    public override void Complete()
    {
        base.Complete();
        OnCompleteActionCallback?.Invoke();
    }

    public override string ToString() =>
        $"[{GetType().Name}, priority: {Priority}, id: {_id}, frequency: {_frequency}, firstRun: {_firstRun}, capping {_capping}]";

    private void Show()
    {
        Count(ShownProperty, 1);
        try
        {
            _container?.Inject(_actionToExecute);
            _actionToExecute.Completed += OnActionEnded;
            _actionToExecute.Cancelled += OnActionEnded;
            _actionToExecute.Run();
        }
        catch (Exception e)
        {
            Logger?.Error($"Error while triggering frequency action. {e.Message}");
            if (IsOver)
                return;

            // It was not shown, so it may try again.
            Count(ShowAttemptProperty, -1);
            Count(ShownProperty, -1);
            OnActionEnded(_actionToExecute);
        }
    }

    private void OnActionEnded(IAction action)
    {
        action.Completed -= OnActionEnded;
        action.Cancelled -= OnActionEnded;
        Complete();
    }

    private void Count(string property, int change)
    {
        var preferences = Preferences.Current;
        preferences.Set(_id + property, preferences.GetInt(_id + property) + change);
        preferences.Flush();
    }
}
