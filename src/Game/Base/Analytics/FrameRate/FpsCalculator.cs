namespace Oravine.Game.Base.Analytics.FrameRate;

/// <summary>Mean and lowest frame rate, and the number of slow frames, in windows of half a minute.</summary>
public sealed class FpsCalculator : ITickable, IStatReporter
{
    private const double WindowSeconds = 30;
    private const double SpikeFps = 20;
    private const double InitialMinFps = 100;

    private int _updateCount;
    private int _spikeCount;
    private double _avgFps;
    private double _minFps = InitialMinFps;
    private double _originTime = Stage.Clock.Time;

    public void Tick()
    {
        // A frame in which no time passed has no rate.
        if (Stage.Clock.UnscaledDelta <= 0)
            return;

        var fps = 1.0 / Stage.Clock.UnscaledDelta;
        _updateCount++;
        if (fps < SpikeFps)
            _spikeCount++;
        _minFps = Math.Min(_minFps, fps);
        _avgFps += (fps - _avgFps) / _updateCount;

        if (Stage.Clock.Time - _originTime > WindowSeconds)
            ResetFps();
    }

    public void ResetFps() => (_updateCount, _spikeCount, _avgFps, _minFps, _originTime) = (0, 0, 0, InitialMinFps, Stage.Clock.Time);

    public void AddStat(Dictionary<string, object?> dictionary)
    {
        dictionary.Add("avgFps", _avgFps);
        dictionary.Add("minFps", _minFps);
        dictionary.Add("spikeCount", _spikeCount);
    }
}
