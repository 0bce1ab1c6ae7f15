namespace Oravine.Game.Play.Levels.Timed;

public enum TimeBaseLevelTimerState
{
    Alert = 0,
    FastAlert = 1,

    /// <summary>Warns, but stands still.</summary>
    IdleAlert = 2,
    Idle = 4,
    ZeroAlert = 5,
    None = 6,
}

/// <summary>The clock over the board. Towards the end it turns red and beats, faster and faster.</summary>
public sealed class TimeBaseLevelTimerView : Element
{
    private const float AlertBeat = 1;
    private const float FastAlertBeat = 0.5f;

    private readonly Pill _pill = new("icons/clock", "") { Size = new(220, 72) };
    private TimeBaseLevelTimerState _state = TimeBaseLevelTimerState.None;

    public TimeBaseLevelTimerView() : base("Timer")
    {
        Size = _pill.Size;
        Content = [_pill];
    }

    public Label Counter => _pill.Label;

    public TimeBaseLevelTimerState State
    {
        get => _state;
        set
        {
            if (_state == value)
                return;
            _state = value;
            Rest();
            _pill.Label.Color = value is TimeBaseLevelTimerState.Idle or TimeBaseLevelTimerState.None ? Color.White : Palette.Yellow;
            if (value is TimeBaseLevelTimerState.Alert or TimeBaseLevelTimerState.FastAlert)
                Beat(value == TimeBaseLevelTimerState.Alert ? AlertBeat : FastAlertBeat);
        }
    }

    /// <summary>Shows the player that this level has a clock.</summary>
    public void PlayIntroScenario()
    {
        (Active, State) = (true, TimeBaseLevelTimerState.None);
        _pill.Scale = default;
        new Sequence().Of(_pill)
            .Insert(0.5f, _pill.ScaleTo(1.3f, 0.35f).Ease(Ease.OutBack))
            .Insert(1.3f, _pill.ScaleTo(1, 0.3f).Ease(Ease.InOutQuad))
            .Insert(0.85f, _pill.Icon.TurnBy(new(0, 0, 360), 0.7f).Ease(Ease.InOutQuad));
    }

    private void Beat(float seconds) => new Sequence().Of(_pill)
        .Append(_pill.ScaleTo(1.14f, seconds * 0.25f).Ease(Ease.OutQuad))
        .Append(_pill.ScaleTo(1, seconds * 0.75f).Ease(Ease.InOutQuad))
        .Loops(-1);

    private void Rest()
    {
        Tweens.Kill(_pill);
        _pill.Scale = System.Numerics.Vector3.One;
    }
}

/// <summary>Knows the clock of the play screen that is open.</summary>
public sealed class TimeBaseLevelViewProvider
{
    private TimeBaseLevelTimerView? _timerView;

    public TimeBaseLevelTimerView? TimerView => _timerView is { IsDestroyed: false } ? _timerView : null;

    public void RegisterTimer(TimeBaseLevelTimerView view) => _timerView = view;

    public void UnRegisterTimer(TimeBaseLevelTimerView view)
    {
        if (_timerView == view)
            _timerView = null;
    }
}
