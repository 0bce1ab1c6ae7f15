using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Replays;

/// <summary>
/// The one way into a board. What the player and the rest of the game do to it comes in here, one after the other and never
/// in the middle of a tick, and is written down; so the same level can be played again.
/// </summary>
public sealed class BoardDoor(BoardClock clock) : IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Queue<(BoardInput Input, int Value)> _waiting = [];
    private VedevIvuveLevelState? _state;
    private IReadOnlyDictionary<string, JToken>? _formerTerms;
    private bool _isShut;

    /// <summary>Raised for each entry before it takes effect.</summary>
    public event Action<BoardEntry>? Written;

    /// <summary>Of the level that was begun last.</summary>
    public BoardJournal Journal { get; private set; } = new();

    /// <summary>False during a tick, and while something is coming in.</summary>
    public bool IsOpen => !_isShut;

    /// <summary>The level does what was done before. Nobody but the rules hears of it.</summary>
    public bool IsRepeating => _formerTerms != null;

    /// <summary>A new level asks for its terms from now on, or gets those of the level that it is to repeat.</summary>
    public void BeginJournal(BoardJournal? former) => (Journal, _formerTerms) = (new(), former?.Terms);

    /// <summary>From here on everything is new.</summary>
    public void EndRepeating() => _formerTerms = null;

    /// <summary>Takes something along that the level begins with. It must not change while the level lasts.</summary>
    public T Ask<T>(string name, Func<T> answer)
    {
        var value = _formerTerms != null && _formerTerms.TryGetValue(name, out var former) ? former.ToObject<T>()! : answer();
        Journal.Terms[name] = value == null ? JValue.CreateNull() : JToken.FromObject(value);
        return value;
    }

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        PauseBetween<SettingsPopupOpenedSignal, SettingsPopupClosedSignal>(VedevIvuvePauseReason.PauseButton);
        PauseBetween<ConnectionLostPopupOpenedSignal, ConnectionLostPopupClosedSignal>(VedevIvuvePauseReason.PauseButton);
        PauseBetween<VedevIvuvePauseMovementSignal, VedevIvuveResumeMovementSignal>(VedevIvuvePauseReason.MovementSignal);
        _subscriptions.On<VedevIvuveBoardClickedSignal>(() => Resume(VedevIvuvePauseReason.WaitingForFirstMove));
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _waiting.Clear();
        _state = null;
    }

    public void Pause(VedevIvuvePauseReason reason) => Enter(BoardInput.Pause, (int)reason);

    public void Resume(VedevIvuvePauseReason reason)
    {
        if (!IsOpen || clock.Has(reason))
            Enter(BoardInput.Resume, (int)reason);
    }

    /// <summary>Writes down how far the level was played, and how it stands.</summary>
    public void Look() => Enter(BoardInput.Look);

    public void Enter(BoardInput input, int value = 0)
    {
        _waiting.Enqueue((input, value));
        if (_isShut)
            return;
        Shut();
        Open();
    }

    internal void Shut() => _isShut = true;

    /// <summary>Lets everybody in who came meanwhile, and those whom they bring along.</summary>
    internal void Open()
    {
        try
        {
            while (_waiting.TryDequeue(out var next))
                LetIn(next.Input, next.Value);
        }
        finally
        {
            _isShut = false;
        }
    }

    private void LetIn(BoardInput input, int value)
    {
        if (_state != null)
        {
            if (input == BoardInput.Look)
                value = BoardFigure.Of(_state);
            var entry = new BoardEntry(clock.Level.Ticks, input, value);
            Journal.Entries.Add(entry);
            Written?.Invoke(entry);
        }

        switch (input)
        {
            case BoardInput.Tap:
                SignalBus.Get<VedevIvuveTryToPlaceMachineSignal>().Invoke(value);
                break;
            case BoardInput.Booster:
                SignalBus.Get<VedevIvuveBoosterRequestedSignal>().Invoke((BoosterType)value);
                break;
            case BoardInput.Regret:
                SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Invoke();
                break;
            case BoardInput.Loss:
                SignalBus.Get<VedevIvuveLevelFailedSignal>().Invoke();
                break;
            case BoardInput.PlayOn:
                SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Invoke();
                break;
            case BoardInput.DeadlockPlayOn:
                SignalBus.Get<VedevIvuveDeadlockPlayOnActivatedSignal>().Invoke();
                break;
            case BoardInput.Revive:
                SignalBus.Get<LevelReviveSignal>().Invoke();
                break;
            case BoardInput.Pause:
                clock.AddReason((VedevIvuvePauseReason)value);
                break;
            case BoardInput.Resume:
                clock.RemoveReason((VedevIvuvePauseReason)value);
                break;
        }
    }

    private void PauseBetween<TOpened, TClosed>(VedevIvuvePauseReason reason) where TOpened : class, ISignal, new() where TClosed : class, ISignal, new() =>
        _subscriptions.On<TOpened>(() => Pause(reason)).On<TClosed>(() => Resume(reason));
}
