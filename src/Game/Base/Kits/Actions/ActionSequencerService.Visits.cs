using Oravine.Engine.Interface.Kit;

namespace Oravine.Game.Base.Kits.Actions;

// Who comes home is told what there is to tell, and no more than that. What a player has opened is never covered.
public sealed partial class ActionSequencerService
{
    /// <summary>So many windows that nobody has asked for open on one return to the lobby.</summary>
    private const int MostUninvited = 2;

    // Taken out of the lobby's queue until their time comes.
    private readonly List<IAction> _untilNextReturn = [];
    private readonly List<IAction> _untilHome = [];
    private bool _hasPlayed;
    private bool _isArriving;
    private int _uninvited;

    private bool IsInLobby => ActiveSequenceKind == SequenceKind.Lobby;

    /// <summary>Only the lobby offers many things at once; elsewhere each click has its place in a flow.</summary>
    private bool IsClickInLobby => IsInLobby && Button.Answering != null;

    /// <summary>Whoever closes something asks for nothing.</summary>
    private bool AnswersClick => IsClickInLobby && Button.Answering is not CloseButton;

    public void TakePlace() => _uninvited++;

    private static bool IsOver(IAction action) => action.IsCancelled || action.IsCompleted || action is IActionSequence { HasAnyActions: false, IsRunning: false };

    /// <summary>A prize that comes with the player's return opens a window of its own. What a page pays later belongs to that page.</summary>
    private bool OpensOnArrival(IAction action) => _isArriving && action is { Turn: Turn.Prize, ShouldBlockFlow: true, IsDue: true };

    // One that waits though it has begun was called back.
    private static bool IsUninvited(IAction action) => action.Turn is Turn.Notice or Turn.News or Turn.Lesson && (action.IsDue || action.IsRunning);

    private bool OpensUnasked(IAction action) => IsUninvited(action) || OpensOnArrival(action);

    /// <summary>Of a sequence each step that has something to tell opens its own.</summary>
    private static int WindowsOf(IAction action) =>
        action is IActionSequence { Turn: Turn.Notice } steps ? Math.Clamp(steps.PendingActions.Count(IsUninvited), 1, MostUninvited) : 1;

    /// <summary>A click that ends one thing may ask for the next, which comes before all that waits.</summary>
    private bool MustWait(IAction next) =>
        IsClickInLobby
        || IsInLobby && next.Turn != Turn.Answer
        && (lobby.HasWindow || IsAnswering && OpensUnasked(next) || !lobby.IsInMainScreen && _calledBack.ContainsKey(next));

    /// <summary>What will be put off shows nothing, so nobody needs to wait for it.</summary>
    private bool BlocksFlow(IAction action) => action.ShouldBlockFlow && !(IsInLobby && IsUninvited(action) && !HasPlaceFor(action));

    private bool HasPlaceFor(IAction action) => action.Turn switch
    {
        Turn.Lesson => _hasPlayed && _uninvited < MostUninvited && !Array.Exists(rushHours.Value, static hour => hour.IsOn),
        Turn.News => _uninvited + ActiveLayers.SelectMany(static queue => queue.PendingActions).Where(static other => other.Turn == Turn.Notice && other.IsDue).Sum(WindowsOf) < MostUninvited,
        _ => _uninvited + WindowsOf(action) <= MostUninvited,
    };

    private void CountVisit(SequenceKind next)
    {
        _isArriving = next == SequenceKind.Lobby;
        if (next == SequenceKind.Level)
            (_hasPlayed, _uninvited) = (true, 0);
        else if (next == SequenceKind.Lobby && _hasPlayed)
            Return(_untilNextReturn);
    }

    private void Return(List<IAction> waiting)
    {
        var due = waiting.FindAll(static action => !IsOver(action));
        waiting.Clear();
        due.ForEach(action => Add(SequenceKind.Lobby, action));
    }

    /// <summary>Takes an action that must not run now out of its queue.</summary>
    private bool Postpones(IActionSequence queue, IAction action)
    {
        if (!IsInLobby)
            return false;

        // It would open over the page to which the player has gone.
        if (!lobby.IsInMainScreen && OpensUnasked(action))
            return MoveTo(_untilHome);
        if (!IsUninvited(action))
            return false;
        if (HasPlaceFor(action))
        {
            _uninvited += WindowsOf(action);
            return false;
        }

        if (action.Turn != Turn.News || action.IsRunning)
            return MoveTo(_untilNextReturn);
        action.TryCancel();
        queue.Remove(action);
        return true;

        bool MoveTo(List<IAction> waiting)
        {
            queue.Remove(action);
            waiting.Add(action);
            return true;
        }
    }
}
