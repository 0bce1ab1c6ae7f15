using System.Net;

namespace Oravine.Game.Base.Network;

/// <summary>The one way in which a request to the backend fails.</summary>
/// <param name="statusCode">0 when no answer came.</param>
/// <param name="details">What the backend said, or a short reason; <see cref="HttpMigrationUtilities"/> reads it.</param>
/// <param name="requestId">The id that the caller gave to the request.</param>
public sealed class BackendCommunicationException(long statusCode, Exception? cause, string details, Guid requestId = default)
    : Exception("There was an error communicating with backend service.", cause)
{
    internal const string TimeoutDetails = "Request Timeout";

    public HttpStatusCode StatusCode => (HttpStatusCode)statusCode;

    public string Details => details;

    public Guid RequestId => requestId;

    public bool IsTimeout => StatusCode == HttpStatusCode.RequestTimeout || Details == TimeoutDetails;
}
