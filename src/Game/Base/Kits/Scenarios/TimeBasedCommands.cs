namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Scales its own values for as long as an execution lasts.</summary>
public abstract class BaseTimeBasedCommand : BaseCommand, ITimeScalableCommand
{
    private float _currentTimeScale = 1f;
    private int _playCounter;

    public virtual void SetTimeScale(float timeScale)
    {
        _playCounter++;
        if (timeScale <= 0f)
        {
            ApplyTimeScale(1f);
            return;
        }

        var factor = timeScale / _currentTimeScale;
        _currentTimeScale = timeScale;
        ApplyTimeScale(factor);
    }

    public virtual void ReleaseTimeScale()
    {
        if (_playCounter - 1 > 0)
        {
            _playCounter--;
            return;
        }

        // The counter rests at 1: from the second execution on the values stay scaled, and the next scale is applied as
        // the ratio to this one.
        var previous = _currentTimeScale;
        _currentTimeScale = 1f;
        ApplyTimeScale(1f / previous);
    }

    protected abstract void ApplyTimeScale(float factor);

    protected static float ScaleSpeed(float speed, float factor) => speed == 0f ? factor : speed * factor;
}

/// <summary>A faster scenario waits less.</summary>
public abstract class DelayBasedCommand : BaseTimeBasedCommand
{
    protected abstract float DelayValue { get; set; }

    protected override void ApplyTimeScale(float factor) => DelayValue /= factor;
}

public abstract class SpeedBasedCommand : BaseTimeBasedCommand
{
    protected abstract float SpeedValue { get; set; }

    protected override void ApplyTimeScale(float factor) => SpeedValue = ScaleSpeed(SpeedValue, factor);
}

public abstract class SpeedDelayBasedCommand : BaseTimeBasedCommand
{
    protected abstract float SpeedValue { get; set; }

    protected abstract float DelayValue { get; set; }

    protected override void ApplyTimeScale(float factor)
    {
        SpeedValue = ScaleSpeed(SpeedValue, factor);
        DelayValue /= factor;
    }
}
