/*
 * Sends one metric for each showing of a connection state, with a running count as its value. Each
 * instance has its own reason, source and counter, so it must be kept and reused for the count to
 * grow.
 */
using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Base.Realtime;

/// <summary>Reports that a state of the connection was shown, and how often it has been within five minutes.</summary>
public sealed class ConnectionStateMetrics(IMetricsReporter metrics, string reason, string source)
{
    public const string WeakConnection = "weak_connection";
    public const string LostConnection = "lost_connection";
    public const string TechnicalError = "technical_error";

    private const double MaxTimeframeInSeconds = 300;
    private const string MetricsTableName = "client_connection_state_changed_counter";

    private double _metricsBufferStartTime = Stage.Clock.RealTime;
    private int _signalCounts;

    public void Send()
    {
        // The window is fixed, not sliding. Sends 0, 100 and 299 seconds after its start report 1,
        // 2 and 3; one at 300 opens a new window and reports 1 again.
        if (Stage.Clock.RealTime - _metricsBufferStartTime >= MaxTimeframeInSeconds)
            (_metricsBufferStartTime, _signalCounts) = (Stage.Clock.RealTime, 0);

        var type = ConnectionType.IsLan() ? "wifi" : ConnectionType.IsDataCarrier() ? "cellular" : "none";
        metrics.Send(MetricsTableName, ++_signalCounts, [new("type", type), new("reason", reason), new("source", source)]);
    }
}
