using System.Net;
using System.Security.Authentication;
using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Base.Network.Messages;

/// <summary>Tells why a message did not arrive, as <see cref="EngineWebRequestExceptionHandler"/> does for requests.</summary>
public interface IHttpExceptionHandler
{
    /// <summary>Reports the failure; the caller throws the result.</summary>
    BackendCommunicationException HandleException(Exception e, Uri uri, Guid requestId);
}

public sealed class HttpExceptionHandler(IMetricsReporter metrics) : IHttpExceptionHandler
{
    private const string TimeoutReason = "enforced timeout";
    private const string AuthenticationReason = "Authentication problem";

    public BackendCommunicationException HandleException(Exception e, Uri uri, Guid requestId)
    {
        var networkReason = e.InnerException is WebException web ? $"{web.Status}" : "network problem";
        var (reason, details, status) = e switch
        {
            HttpRequestException => (networkReason, networkReason, 0),
            TimeoutException => (TimeoutReason, $"HttpProxy {TimeoutReason}", (int)HttpStatusCode.RequestTimeout),
            AuthenticationException => (AuthenticationReason, AuthenticationReason, 0),
            _ => ($"Unknown {e.GetType().FullName}", "Unhandled exception type", 0),
        };
        HttpMetrics.SendFailure(metrics, code: 0, uri, reason);
        return new(status, e, details, requestId);
    }
}
