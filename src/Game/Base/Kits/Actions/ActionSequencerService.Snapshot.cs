using System.Text;

namespace Oravine.Game.Base.Kits.Actions;

// Read for every analytics event, so it fills one object and makes texts only when there is something to tell.
public sealed partial class ActionSequencerService
{
    private const int MaxPendingActionNamesInSnapshot = 5;

    private readonly ActionSequencerSnapshot _snapshot = new();
    private readonly StringBuilder _names = new(128);
    private DateTime? _lastActionFinishedTimeUtc;

    public string? RunningActionName => Innermost(ReportedSequence?.RunningAction)?.GetType().Name;

    private IActionSequence? ReportedSequence =>
        Array.Find(ActiveLayers, static sequence => sequence.RunningAction != null) ?? ActiveLayers.FirstOrDefault();

    public ActionSequencerSnapshot GetSnapshot()
    {
        var reported = ReportedSequence;
        var running = reported?.RunningAction;
        _snapshot.ActiveSequence = ActiveSequenceKind.ToString();
        _snapshot.IsPaused = _pauseRegisteredObjects.Count > 0;
        _snapshot.SecondsSinceLastActionFinished = _lastActionFinishedTimeUtc is { } finished ? SecondsSince(finished) : -1;
        _snapshot.RunningAction = Innermost(running)?.GetType().Name;
        _snapshot.RunningActionPath = PathOf(running);
        _snapshot.RunningActionElapsedSeconds = running == null ? 0 : SecondsSince(reported!.RunningActionStartTimeUtc);
        _snapshot.PendingActionsCount = reported?.PendingActions.Count ?? 0;
        _snapshot.PendingActions = reported == null ? null : NamesOf(reported.PendingActions);
        return _snapshot;
    }

    private static float SecondsSince(DateTime time) => (float)(Stage.Clock.UtcNow - time).TotalSeconds;

    private static IAction? Innermost(IAction? action)
    {
        while (action is IActionSequence { RunningAction: { } inner })
            action = inner;
        return action;
    }

    private string? PathOf(IAction? action)
    {
        if (action is not IActionSequence { RunningAction: { } inner })
            return action?.GetType().Name;

        _names.Clear().Append(action.GetType().Name);
        for (IAction? next = inner; next != null; next = (next as IActionSequence)?.RunningAction)
            _names.Append('>').Append(next.GetType().Name);
        return _names.ToString();
    }

    private string? NamesOf(IReadOnlyList<IAction> actions)
    {
        if (actions.Count == 0)
            return null;

        _names.Clear();
        for (var i = 0; i < Math.Min(actions.Count, MaxPendingActionNamesInSnapshot); i++)
            _names.Append(i == 0 ? "" : ",").Append(actions[i].GetType().Name);
        if (actions.Count > MaxPendingActionNamesInSnapshot)
            _names.Append('+').Append(actions.Count - MaxPendingActionNamesInSnapshot);
        return _names.ToString();
    }
}
