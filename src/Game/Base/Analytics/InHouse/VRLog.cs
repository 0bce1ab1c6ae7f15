using System.Text;
using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Web;

namespace Oravine.Game.Base.Analytics.InHouse;

/// <summary>The game's own log of events: it sends them in batches, and keeps each on the disk until the backend has answered.</summary>
public sealed class VRLog(IKeyValueStorage localDataStorage) : IService, ITickable, ILateTickable
{
    public const string LocalDataStorageKey = "velmoraAnalytics";
    public const float DispatchIntervalSeconds = 30;

    private const double MostSecondsToWaitAtTheEnd = 2;

    private readonly ReportList _reports = new();
    private readonly OrderedDictionary<string, ReportItem> _diskFlushBuffer = [];
    private LogReporter? _logReporter;
    private Task _dispatch = Task.CompletedTask;
    private Task _diskWrite = Task.CompletedTask;
    private double _reportTime = DispatchIntervalSeconds;
    private bool _flushRequested;
    private bool _shouldSave;
    private bool _isInitializationCompleted;
    private bool _isEnding;

    /// <summary>The description of the machine, as JSON.</summary>
    public string DeviceInfoString { get; private set; } = "{}";

    public bool IsDispatching => !_dispatch.IsCompleted;

    public bool CanFlushInternal => _reports.Count > 0 && !IsDispatching && !_isEnding;

    public Task InitializeAsync()
    {
        LoadReportsDataFromStorage();
        DeviceInfoString = Json.Write(VRDeviceInfo.Describe());
        _isInitializationCompleted = true;
        return Task.CompletedTask;
    }

    /// <summary>Waits a little for a batch that is on its way, since the next start would send it again, and stores the rest.</summary>
    public async Task DeinitializeAsync()
    {
        // Other services may have a last event to report as they end.
        await Task.Yield();
        _isEnding = true;
        if (IsDispatching)
            await Task.WhenAny(_dispatch, Wait.RealSeconds(MostSecondsToWaitAtTheEnd));
        await _diskWrite;
        if (_isInitializationCompleted && _shouldSave)
            await StoreReportsToDisk();
    }

    public void Tick()
    {
        if (CanFlushInternal && (_flushRequested || _reportTime < Stage.Clock.RealTime))
        {
            _flushRequested = false;
            FlushInternal();
        }
    }

    public void LateTick()
    {
        if (_isInitializationCompleted && _shouldSave && _diskWrite.IsCompleted && !_isEnding)
            _diskWrite = StoreReportsToDisk();
    }

    public void SetReporter(LogReporter logReporter) => _logReporter = logReporter;

    /// <summary>Queues a report, unless too many wait already.</summary>
    /// <param name="message">The event's parameters as JSON.</param>
    public void ReportAnalyticInternal(string eventName, string message)
    {
        if (_reports.Count >= VRLogConfig.AnalyticsKeepCountLimit)
            return;
        _reports.Add(Guid.NewGuid().ToString(), new(message, eventName));
        StoreReports();
    }

    public void Track(string eventName, string logJSON) => ReportAnalyticInternal(eventName, logJSON);

    /// <summary>Sends now if that is wanted and possible, else with the first tick in which it is.</summary>
    public void Flush(bool flushImmediately)
    {
        if (flushImmediately && CanFlushInternal)
            FlushInternal();
        else
            _flushRequested = true;
    }

    /// <summary>Has the reports written to the disk at the end of the frame.</summary>
    public void StoreReports() => _shouldSave = true;

    public void SetNextDispatchTime() => _reportTime = Stage.Clock.RealTime + DispatchIntervalSeconds;

    private void FlushInternal()
    {
        SetNextDispatchTime();
        _dispatch = DispatchReports();
    }

    private async Task DispatchReports()
    {
        await DispatchReportsInternalSafe(_reports.Secure);
        await DispatchReportsInternalSafe(_reports.Insecure);
        await DispatchReportsInternalSafe(_reports.Legacy);
    }

    private async Task DispatchReportsInternalSafe(IEnumerable<KeyValuePair<string, ReportItem>> reports)
    {
        try
        {
            if (_isEnding || _logReporter is not { HasAddress: true } reporter)
                return;
            var batch = reports.Take(VRLogConfig.AnalyticsSendCountLimit).ToArray();
            if (batch.Length == 0)
                return;
            var device = DeviceInfoString;
            var body = await Wait.OnWorker(() => GetReportsBytes(device, batch.Select(report => report.Value)));
            if (!IsAcknowledgement(await reporter.ReportLog(body)))
                return;
            foreach (var (guid, _) in batch)
                _reports.Remove(guid);
            StoreReports();
        }
        catch (Exception e)
        {
            LogError(nameof(DispatchReportsInternalSafe), "Exception thrown while dispatching reports!", e);
        }
    }

    // The backend expects each report's line to end with a second closing brace.
    private static byte[] GetReportsBytes(string device, IEnumerable<ReportItem> batch)
    {
        var text = new StringBuilder($$"""{"event":"device_info","msg":{{device}}}""");
        foreach (var report in batch)
            text.Append('\n').Append(report).Append('}');
        return GZipUtil.Compress(text.ToString());
    }

    // Neither the status nor the code in the answer counts.
    private static bool IsAcknowledgement(NetworkResponse response)
    {
        try
        {
            return response.IsValid && Json.Read<DispatchResponce>(response.Response!) != null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private void LoadReportsDataFromStorage()
    {
        try
        {
            localDataStorage.GetValue(LocalDataStorageKey, out var text, "");
            if (text.Length > 0)
                _reports.UnionReportList(ReportList.FromJsonString(text));
        }
        catch (Exception e)
        {
            LogError(nameof(LoadReportsDataFromStorage), "Failed to get report list from jSON", e);
        }
    }

    private async Task StoreReportsToDisk()
    {
        try
        {
            _shouldSave = false;
            _reports.CopyTo(_diskFlushBuffer);
            await Writes.Run(() =>
            {
                localDataStorage.SetValue(LocalDataStorageKey, Json.Write(_diskFlushBuffer), save: true);
                return Task.FromResult(true);
            });
        }
        catch (Exception e)
        {
            LogError(nameof(StoreReportsToDisk), "Failed to store reports to disk", e);
        }
    }

    private static void LogError(string operation, string description, Exception error) =>
        CoreLogger.LogError($"VRLog => {operation}, Error : {description}, Meta data: {error}", ErrorTags.Analytics);

    private sealed record DispatchResponce(string code = "");
}
