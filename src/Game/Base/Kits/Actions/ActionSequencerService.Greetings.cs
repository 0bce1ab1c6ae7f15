namespace Oravine.Game.Base.Kits.Actions;

// Who has pressed something in the lobby gets that, and nothing else opens before they are home again.
public sealed partial class ActionSequencerService
{
    /// <summary>So long it may take until what the player has pressed opens.</summary>
    private const double SecondsToAnswer = 1;

    private readonly Dictionary<IAction, Greeting> _calledBack = [];
    private Greeting? _greeting;
    private double _pressedAt = double.NegativeInfinity;

    internal bool IsLobbyCovered => lobby.HasWindow;

    /// <summary>What the player has pressed in the lobby may still be on its way.</summary>
    internal bool IsAnswering => Stage.Clock.UnscaledTime - _pressedAt < SecondsToAnswer;

    internal void OnCalledBack(Greeting greeting)
    {
        _calledBack[greeting.Action] = greeting;
        _uninvited--;
    }

    private bool Begin(ActionSequence queue, IAction action)
    {
        if (_calledBack.Remove(action, out var greeting))
        {
            _greeting = greeting;
            greeting.GoOn();
            return !IsOver(action);
        }

        if (!IsInLobby || !IsUninvited(action))
            return action.TryRun();
        _greeting = new(this, queue, action);
        return _greeting.Begin();
    }

    private void OnPressed(Button button)
    {
        var isComing = _greeting is { IsComing: true };
        if (!IsInLobby || lobby.HasWindow && !isComing)
            return;
        _pressedAt = Stage.Clock.UnscaledTime;
        if (isComing)
            _greeting!.CallBack();
    }
}
