/*
 * Writes events as JSON into the game's own log, each with an index that gives its place in the
 * order. DoSendEvent checks the log's switch and the event's name, then Track completes the
 * parameters and hands them to VRLog. Initialize loads the log's configuration before the base
 * class is told that the sink may start.
 */
using Oravine.Game.Base.Analytics.InHouse;
using Oravine.Game.Base.Foundation.Web;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Sinks;

/// <summary>The sink that feeds the game's own log of events.</summary>
public sealed class VelmAnalyticsWrapper : AnalyticsWrapperBase
{
    private const int MaxEventIndex = 90_000_000;

    private readonly VRLog _vrLog;
    private readonly AnalyticsWrapperUtil _util;
    private int _eventSequenceCounter;
    private long? _classLoadTimeInMilliseconds;

    public VelmAnalyticsWrapper(IBackendConfiguration backend, VRLog vrLog, AnalyticsWrapperUtil util)
    {
        (_vrLog, _util) = (vrLog, util);
        // The address is looked up through a function, so the reporter gets the backend's value at
        // the time it asks.
        vrLog.SetReporter(new LogReporter(() => backend.AnalyticsUrl));
    }

    public override AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.VelmAnalytics;

    public static bool ShouldSendAnalytic(string eventName) => !string.IsNullOrEmpty(eventName) && !VRLogConfig.IsIncludedInBlacklist(eventName);

    public override void Initialize()
    {
        VRLogConfigData.LoadData();
        base.Initialize();
    }

    /// <summary>
    /// Works on the dictionary it is given and uses up one index per call. Nulls go last, so empty
    /// default parameters are removed as well.
    /// </summary>
    public void Track(string eventName, IDictionary<string, object?> paramDict)
    {
        _util.AddDefaultParams(paramDict, SequenceCounter());
        AnalyticsWrapperUtil.NullsCleaner(paramDict);
        _vrLog.ReportAnalyticInternal(eventName, Json.Write(paramDict));
    }

    protected override void DoSendEvent(IAnalyticsEvent evt)
    {
        if (!VRLogConfig.UseVRLog || !ShouldSendAnalytic(evt.Name))
            return;
        Track(evt.Name, evt.AsDictionary());
        if (evt.FlushImmediately)
            _vrLog.Flush(flushImmediately: true);
    }

    /// <summary>The next index; as texts they sort in the order of sending.</summary>
    private string SequenceCounter()
    {
        // After 90,000,001 the count returns to 0 and a new time is taken, so the number stays
        // within its 8 digits and the later time sorts behind the earlier. The first index of a
        // run ends in _00000001.
        if (_eventSequenceCounter > MaxEventIndex)
            (_classLoadTimeInMilliseconds, _eventSequenceCounter) = (null, 0);
        else
            _eventSequenceCounter++;
        _classLoadTimeInMilliseconds ??= Stage.Clock.UtcNow.ToUnixTimeMilliseconds();
        return $"{_classLoadTimeInMilliseconds:D15}_{_eventSequenceCounter:D8}";
    }
}
