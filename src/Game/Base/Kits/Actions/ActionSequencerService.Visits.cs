using Oravine.Engine.Interface.Kit;

namespace Oravine.Game.Base.Kits.Actions;

// What a player has tapped comes first. What nobody has asked for must be no wall of pop-ups on a return to the lobby.
public sealed partial class ActionSequencerService
{
    private const int UninvitedOnAVisit = 2;

    /// <summary>Takes the priority of what answers the player below all others. Several answers keep their own order.</summary>
    private const int Asked = -1_000_000_000;

    /// <summary>The priority of all that a level has brought.</summary>
    private const int Winnings = 40;

    // Taken out of the lobby's queue until their time comes.
    private readonly List<IAction> _untilPlayed = [];
    private readonly List<IAction> _untilHome = [];
    private bool _hasPlayed;
    private int _uninvited;

    /// <summary>Only the lobby offers many things at once; elsewhere each click has its place in a flow.</summary>
    private bool IsClickInLobby => ActiveSequenceKind == SequenceKind.Lobby && Button.Answering != null;

    /// <summary>Whoever closes something asks for nothing.</summary>
    private bool AnswersClick => IsClickInLobby && Button.Answering is not CloseButton;

    private static bool IsAsked(IAction action) => action.Priority < Asked / 2;

    /// <summary>Steps that follow each other are a lesson if the first of them is.</summary>
    private static bool IsLesson(IAction action) =>
        action is ILesson { IsLesson: true } || action is IActionSequence { PendingActions: [var first, ..] } && IsLesson(first);

    private static bool IsOver(IAction action) => action.IsCancelled || action.IsCompleted || action is IActionSequence { HasAnyActions: false };

    private static void PutFirst(IAction action)
    {
        if (!IsAsked(action))
            action.Priority += Asked;
    }

    /// <summary>Whoever comes from a level sees first what it has brought. News keeps its own order after that.</summary>
    private static void PutBehindWinnings(IAction action)
    {
        if (action is FrequencyGameAction { OpensByItself: true, Priority: >= 0 and <= Winnings })
            action.Priority += Winnings + 1;
    }

    /// <summary>What will be put off shows nothing, so nobody needs to wait for it.</summary>
    private bool BlocksFlow(IAction action) =>
        !IsPutOff(action) && (action is IActionSequence steps ? steps.PendingActions.Any(BlocksFlow) : action.ShouldBlockFlow);

    /// <summary>Whether its turn would not come on this visit.</summary>
    private bool IsPutOff(IAction action)
    {
        if (ActiveSequenceKind != SequenceKind.Lobby || IsAsked(action))
            return false;
        if (IsLesson(action))
            return !_hasPlayed || _uninvited >= UninvitedOnAVisit;
        // What can't wait has its place, even if it comes later.
        return action is IUninvited { IsUninvited: true, CanWait: true } && _uninvited + ActiveLayers.Sum(CountUrgent) >= UninvitedOnAVisit;
    }

    private static int CountUrgent(IAction action) =>
        action is IActionSequence steps ? steps.PendingActions.Sum(CountUrgent) : action is IUninvited { IsUninvited: true, CanWait: false } ? 1 : 0;

    private void CountVisit(SequenceKind next)
    {
        if (next == SequenceKind.Level)
            (_hasPlayed, _uninvited) = (true, 0);
        else if (next == SequenceKind.Lobby && _hasPlayed)
            Return(_untilPlayed);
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
        if (ActiveSequenceKind != SequenceKind.Lobby || IsAsked(action))
            return false;
        var (isLesson, pushy) = (IsLesson(action), action as IUninvited);
        if (!isLesson && pushy is not { IsUninvited: true })
        {
            // The steps of a greeting count one by one.
            (action as ActionSequence)?.Postpones = Postpones;
            return false;
        }

        // It would open over the page to which the player has gone.
        if (!lobby.IsInMainScreen)
            return MoveTo(_untilHome);
        if (!IsPutOff(action))
        {
            _uninvited++;
            return false;
        }

        if (isLesson)
            return MoveTo(_untilPlayed);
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
