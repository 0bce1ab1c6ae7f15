namespace Oravine.Game.Base.Analytics.FrameRate;

/// <summary>Samples every third frame, and reports the frame times of each phase every minute, or more often while the game is slow.</summary>
public sealed class AnalyticsFpsTracker(IAppCycleAnalyticsService analytics) : IFpsTrackerService, ITickable
{
    private const int FrameToSkip = 3;
    private const float LowFrameRateInMs = 66.666664f;

    private static readonly TimeSpan SendFpsToBackendForHighFrameRatesTimeSpan = TimeSpan.FromSeconds(60);
    private static readonly TimeSpan SendFpsToBackendForLowFrameRatesTimeSpan = TimeSpan.FromSeconds(15);

    // By phase.
    private readonly FrameData[] _totalFrameTimes = Array.ConvertAll(Enum.GetValues<GamePhase>(), _ => new FrameData());

    private GamePhase _gamePhase;
    private bool _pauseStatus;
    private int _frameCount;
    private int _numberOfSamples;
    private double _accumulatedFrameTime;
    private DateTime _lastTimeSentUtc;

    public void SetGamePhase(GamePhase gamePhase) => _gamePhase = gamePhase;

    public void OnApplicationPause(bool pauseStatus) => _pauseStatus = pauseStatus;

    public void Tick()
    {
        // While the window is minimised no time passes. The game's own delta would cut a hitch short.
        if (Stage.Clock.UnscaledDelta <= 0 || ++_frameCount < FrameToSkip)
            return;

        _frameCount = 0;
        LogFps(Stage.Clock.UnscaledDelta);
    }

    public void LogFps(float seconds)
    {
        var milliseconds = seconds * 1000;
        _totalFrameTimes[(int)_gamePhase].Add(milliseconds);
        _numberOfSamples++;
        _accumulatedFrameTime += milliseconds;

        var isSlow = _accumulatedFrameTime / _numberOfSamples >= LowFrameRateInMs;
        var interval = isSlow ? SendFpsToBackendForLowFrameRatesTimeSpan : SendFpsToBackendForHighFrameRatesTimeSpan;
        var now = Stage.Clock.UtcNow;
        if (_lastTimeSentUtc + interval > now)
            return;

        _lastTimeSentUtc = now;
        CalculateFrameTimesAndSend();
    }

    private void CalculateFrameTimesAndSend()
    {
        (_numberOfSamples, _accumulatedFrameTime) = (0, 0);
        foreach (var phase in Enum.GetValues<GamePhase>())
        {
            var frames = _totalFrameTimes[(int)phase];

            // The frames of the loading say nothing of how the game runs.
            if (phase != GamePhase.None && frames.Count is > 0 and var count)
            {
                var figures = new Dictionary<string, object?> { ["paused"] = _pauseStatus };
                frames.AddFigures(figures);
                analytics.SendFrameRateReport(new FpsReporter(phase, count, figures));
            }

            frames.Clear();
        }
    }
}
