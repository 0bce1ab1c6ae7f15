using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Metrics;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>Gathers all metrics for the backend, and itself measures memory, frame rate and logged errors. Main thread only.</summary>
public sealed class MetricsTrackerManager(
    DefaultMetricDimensions defaultDimensions, IUserInfo userInfo, IBackendConfiguration backend, IMainThreadDispatcher mainThread) : ITickable, IDisposable
{
    private const int FrequentMetricsSendInterval = 10;
    private const string MetricPath = "/api/v1/metric";

    private readonly MetricsTracker _frequentMetricTracker = new();
    private readonly MetricsTracker _occasionalMetricTracker = new();
    private readonly OrderedDictionary<string, string?> _secrets = [];
    private readonly Subscriptions _subscriptions = new();
    private MetricModelRunnerWithImmediate? _occasionalSender;
    private MetricModelRunnerDestroyable? _frequentSender;
    private string? _host;
    private float _frequentMetricsSendTimer;
    private int _frameCounter;
    private bool _isInitialized;
    private bool _isRestarting;
    private bool _isCountingError;

    /// <summary>Begins to measure, and sends what was tracked so far as soon as the backend's address is known.</summary>
    public void Initialize()
    {
        _isInitialized = true;
        _subscriptions
            .On<LogLine>(add => Log.Received += add, remove => Log.Received -= remove, TrackLogMessageReceived)
            .On(add => Platform.LowMemory += add, remove => Platform.LowMemory -= remove, () => TrackMemory("low_memory"))
            .On<OnDomainsUpdatedSignal>(OnDomainsDataUpdated)
            .On<GameRestartSignal>(OnGameRestart);
        StartWhenBackendIsKnown();
    }

    public void Dispose()
    {
        _subscriptions.Clear();
        if (!_isRestarting)
            DestroyRunners();
    }

    public void Tick()
    {
        if (!_isInitialized)
            return;
        StartWhenBackendIsKnown();
        // While the window is minimised no time passes, and its frames say nothing.
        if (Stage.Clock.UnscaledDelta <= 0)
            return;
        _frameCounter++;
        _frequentMetricsSendTimer += Stage.Clock.Delta;
        if (_frequentMetricsSendTimer < FrequentMetricsSendInterval)
            return;
        Measure();
        _frameCounter = 0;
        _frequentMetricsSendTimer -= FrequentMetricsSendInterval;
    }

    /// <summary>The result takes the caller's own dimensions, now and not later.</summary>
    public SecureMetricWrapper TrackOccasionalMetric(string name, float value) => TrackMetrics(_occasionalMetricTracker, name, value);

    public SecureMetricWrapper TrackFrequentMetric(string name, float value) => TrackMetrics(_frequentMetricTracker, name, value);

    /// <summary>Sends the occasional metrics now.</summary>
    public void TrySendImmediately() => _occasionalSender?.TrySendImmediately();

    private SecureMetricWrapper TrackMetrics(MetricsTracker tracker, string metricName, float metricValue)
    {
        var metric = tracker.Track(metricName, metricValue);
        defaultDimensions.WriteTo(metric);

        // A login can change the ids at any time.
        _secrets["qiro_id"] = userInfo.QiroId;
        _secrets["device_id"] = userInfo.SystemDeviceId;
        _secrets["user_id"] = userInfo.UserId;
        return new(metric, _secrets);
    }

    private void Measure()
    {
        if (_occasionalSender == null)
        {
            // A game without a backend would gather metrics for ever.
            _occasionalMetricTracker.Return(_occasionalMetricTracker.Flush() ?? []);
            _frequentMetricTracker.Return(_frequentMetricTracker.Flush() ?? []);
            return;
        }

        TrackMemory("interval");
        TrackFrequentMetric("client_session_duration", (float)Stage.Clock.Time);
        TrackFrequentMetric("client_performance", _frameCounter / _frequentMetricsSendTimer);
    }

    private void TrackMemory(string reason)
    {
        Track("oravine", MemorySnapshotUtility.EngineReservedInMB);
        Track("heap", MemorySnapshotUtility.HeapInMB);
        Track("texture", MemorySnapshotUtility.TextureInMB);
        Track("total", Environment.WorkingSet >> 20);

        void Track(string type, long megabytes) => TrackFrequentMetric("client_memory", megabytes).Write("type", type).Write("reason", reason);
    }

    // Any thread may log.
    private void TrackLogMessageReceived(LogLine line)
    {
        if (line.Level is LogLevel.Error or LogLevel.Exception)
            CountError(line.Level);
    }

    private void CountError(LogLevel level) => mainThread.Dispatch(() =>
    {
        if (_isCountingError)
            return;
        _isCountingError = true;
        try
        {
            TrackOccasionalMetric("client_errors", 1).Write("type", $"{level}");
        }
        catch (Exception)
        {
            // To log this would be one more error to count.
        }
        finally
        {
            _isCountingError = false;
        }
    });

    // The program may still be starting its own backend when the game begins.
    private void StartWhenBackendIsKnown()
    {
        if (_occasionalSender != null || _isRestarting || backend.BaseRemoteLoggerUrl is not { Length: > 0 } host)
            return;
        StartRunners(host);
        TrySendImmediately();
    }

    // The document is not read here: it may lack the address, and only a production build follows it.
    private void OnDomainsDataUpdated()
    {
        if (backend.BaseRemoteLoggerUrl is not { Length: > 0 } host || host == _host)
            return;

        // This batch still goes to the former address; its sending needs nothing that ends with the runner.
        TrySendImmediately();
        DestroyRunners();
        StartRunners(host);
    }

    private void OnGameRestart()
    {
        _isRestarting = true;
        _occasionalSender?.TryFlushAndDestroy();
        _frequentSender?.TryFlushAndDestroy();
    }

    private void StartRunners(string host)
    {
        _host = host;
        _occasionalSender = Start(new MetricModelRunnerWithImmediate(_occasionalMetricTracker, new(host + MetricPath)));
        _frequentSender = Start(new MetricModelRunnerDestroyable(_frequentMetricTracker, new(host + MetricPath)));
    }

    private static T Start<T>(T runner) where T : MetricModelRunner
    {
        Stage.Scenes.Persistent.Add(new SceneObject(typeof(T).Name) { runner });
        return runner;
    }

    private void DestroyRunners()
    {
        _occasionalSender?.Owner.Destroy();
        _frequentSender?.Owner.Destroy();
    }
}
