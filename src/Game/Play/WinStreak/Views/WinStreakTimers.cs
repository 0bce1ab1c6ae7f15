using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>The time that is left of the default streak's period.</summary>
public class WinStreakTimer : Element
{
    private readonly Pill _pill = Pill.Timer();

    public WinStreakTimer() : base("Streak timer")
    {
        (Size, Active, Countdown) = (_pill.Size, false, new(_pill.Label));
        Content = [_pill, new EachFrame(Refresh)];
    }

    protected IWinStreakService Streak { get; private set; } = null!;

    protected SecondsToWatchFormatHandler Countdown { get; private set; }

    protected Label Label => _pill.Label;

    [Inject]
    public void Inject(IWinStreakService streak) => Streak = streak;

    public virtual void Activate()
    {
        // A countdown skips a time that it wrote last. A new one writes it again, over whatever text stands there now.
        (Active, Countdown) = (true, new(_pill.Label));
        Refresh();
    }

    public void Deactivate() => Active = false;

    protected virtual void Refresh()
    {
        _pill.Active = Streak.TryGetRemainingDurationAsSeconds(out var seconds);
        Countdown.Update(seconds);
    }

    private sealed class EachFrame(Action refresh) : Component, IUpdate
    {
        public void Update() => refresh();
    }
}

/// <summary>The time that is left of a streak's event, and then the word that it is over.</summary>
public sealed class CalendricWinStreakTimer : WinStreakTimer
{
    private ITimeProvider _time = null!;
    private DateTime _endDateTime;

    [Inject]
    public void Inject(ITimeProvider time) => _time = time;

    public override void Activate()
    {
        Streak.TryGetRemainingDurationAsSeconds(out var seconds);
        _endDateTime = _time.UtcNow.AddSeconds(seconds);
        base.Activate();
    }

    protected override void Refresh()
    {
        var seconds = (int)(_endDateTime - _time.UtcNow).TotalSeconds;
        if (seconds < 1)
            Label.Text = Text.Of("FINISHED");
        else
            Countdown.Update(seconds, WatchFormatType.NoSpace);
    }
}
