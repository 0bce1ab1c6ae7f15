/*
 * Names the two measurements of a request and sends both for one that
 * EngineWebRequestExceptionHandler reports as failed. HttpProxy uses the same names for its own
 * report of each finished exchange.
 */
using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network;

/// <summary>What is measured of each request to the backend.</summary>
internal static class HttpMetrics
{
    public const string Time = "client_http_request_time";
    public const string ResponseSize = "client_http_request_response_size";

    /// <param name="code">0 when there was no answer.</param>
    public static void SendFailure(IMetricsReporter metrics, long code, Uri address, string reason)
    {
        MetricDimension[] dimensions =
        [
            new("status-code", code.ToString(CultureInfo.InvariantCulture)),
            new("host", address.Host),
            new("path", address.AbsolutePath),
            new("reason", reason),
            new("status", "Error"),
        ];
        // Both values are 0, since the dimensions carry the news; the time of the failed exchange
        // is in HttpProxy's own report, which has no "reason".
        metrics.Send(Time, 0, dimensions);
        metrics.Send(ResponseSize, 0, dimensions);
    }
}
