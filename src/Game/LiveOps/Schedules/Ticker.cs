using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.Schedules;

/// <summary>A countdown by the clock of the machine. It calls back once, up to a second early.</summary>
public sealed class Ticker : IDisposable
{
    private DateTime? _finishTime;

    public Ticker() => UpdateRunner.SecondsUpdate += Tick;

    public event Action? OnTimeUp;

    /// <summary>Takes the place of a running countdown; less than a second only cancels that.</summary>
    public void Start(long totalSeconds) => _finishTime = totalSeconds < 1 ? null : Stage.Clock.UtcNow.AddSeconds(totalSeconds);

    public void Dispose() => UpdateRunner.SecondsUpdate -= Tick;

    private void Tick()
    {
        if (_finishTime is not { } finish || (finish - Stage.Clock.UtcNow).TotalSeconds >= 1)
            return;
        _finishTime = null;
        OnTimeUp?.Invoke();
    }
}
