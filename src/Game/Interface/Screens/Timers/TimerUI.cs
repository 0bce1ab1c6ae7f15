namespace Oravine.Game.Interface.Screens.Timers;

/// <summary>A countdown that can be seen, with a clock beside it that may tick.</summary>
public abstract class TimerUI(ITextHolder counter, Animator? clockAnimation = null) : Component
{
    public ITextHolder Counter => counter;

    public abstract void UpdateRemainingSeconds(int seconds);

    public void Activate()
    {
        Owner.Active = true;
        clockAnimation?.Play("Clock");
    }

    public void Deactivate()
    {
        clockAnimation?.Play("Idle");
        Owner.Active = false;
    }
}

public class SecondsToWatchTimerUI(ITextHolder counter, WatchFormatType watchFormatType = WatchFormatType.Default, Animator? clockAnimation = null)
    : TimerUI(counter, clockAnimation)
{
    private readonly SecondsToWatchFormatHandler _handler = new(counter);

    public override void UpdateRemainingSeconds(int seconds) => _handler.Update(seconds, watchFormatType);
}

public sealed class SecondsToDurationTimerUI(ITextHolder counter, Animator? clockAnimation = null) : TimerUI(counter, clockAnimation)
{
    private readonly SecondsToDigitalWatchFormatHandler _handler = new(counter);

    public override void UpdateRemainingSeconds(int seconds) => _handler.Update(seconds);
}
