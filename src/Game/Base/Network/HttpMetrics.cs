namespace Oravine.Game.Base.Network;

/// <summary>What is measured of each request to the backend.</summary>
internal static class HttpMetrics
{
    public const string Time = "client_http_request_time";
    public const string ResponseSize = "client_http_request_response_size";
}
