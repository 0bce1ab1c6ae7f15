using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>How urgent the clock looks.</summary>
public enum TimeBaseLevelTimerState
{
    Alert = 0,
    FastAlert = 1,

    /// <summary>Warns, but stands still.</summary>
    IdleAlert = 2,
    Infinity = 3,
    Idle = 4,
    ZeroAlert = 5,
    None = 6,
}

/// <summary>The clock over the board. Towards the end it turns yellow and beats, faster and faster.</summary>
public sealed class TimeBaseLevelTimerView : Element
{
    private const float AlertBeat = 1;
    private const float FastAlertBeat = 0.5f;

    private readonly Pill _pill = new("icons/clock", "") { Size = new(220, 72) };
    private readonly SecondsToDigitalWatchFormatHandler _digits;
    private BindableProperty<TimeSpan>? _timer;

    public TimeBaseLevelTimerView() : base("Timer")
    {
        Size = _pill.Size;
        Content = [_pill];
        _digits = new(Counter);
    }

    public Label Counter => _pill.Label;

    public TimeBaseLevelTimerState State { get; private set; } = TimeBaseLevelTimerState.None;

    /// <summary>Follows the time from now on; null leaves the last number standing.</summary>
    public void BindTimer(BindableProperty<TimeSpan>? timer)
    {
        _timer?.ValueChanged -= Show;
        _timer = timer;
        if (timer == null)
            return;

        timer.ValueChanged += Show;
        Show(timer.Value);
    }

    public void ShowSeconds(double seconds) => _digits.Update(seconds);

    /// <summary>Shows the player that this level has a clock.</summary>
    public void PlayIntroScenario()
    {
        Active = true;
        Enter(TimeBaseLevelTimerState.None);
        _pill.Scale = default;
        new Sequence().Of(_pill)
            .Insert(0.5f, _pill.ScaleTo(1.3f, 0.35f).Ease(Ease.OutBack))
            .Insert(1.3f, _pill.ScaleTo(1, 0.3f).Ease(Ease.InOutQuad))
            .Insert(0.85f, _pill.Icon.TurnBy(new(0, 0, 360), 0.7f).Ease(Ease.InOutQuad));
    }

    public void PlayAlertScenario() => Enter(TimeBaseLevelTimerState.Alert);

    public void PlayFastAlertScenario() => Enter(TimeBaseLevelTimerState.FastAlert);

    public void PlayIdleAlert() => Enter(TimeBaseLevelTimerState.IdleAlert);

    public void StopAlert() => Enter(TimeBaseLevelTimerState.Idle);

    public void PlayZeroAlert() => Enter(TimeBaseLevelTimerState.ZeroAlert);

    private void Show(TimeSpan time) => ShowSeconds(time.TotalSeconds);

    private void Enter(TimeBaseLevelTimerState state)
    {
        if (State == state)
            return;

        State = state;
        Tweens.Kill(_pill);
        _pill.Scale = Vector3.One;
        Counter.Color = state is TimeBaseLevelTimerState.Idle or TimeBaseLevelTimerState.None ? Color.White : Palette.Yellow;
        if (state is TimeBaseLevelTimerState.Alert or TimeBaseLevelTimerState.FastAlert)
            Beat(state == TimeBaseLevelTimerState.Alert ? AlertBeat : FastAlertBeat);
    }

    private void Beat(float seconds) => new Sequence().Of(_pill)
        .Append(_pill.ScaleTo(1.14f, seconds * 0.25f).Ease(Ease.OutQuad))
        .Append(_pill.ScaleTo(1, seconds * 0.75f).Ease(Ease.InOutQuad))
        .Loops(-1);
}
