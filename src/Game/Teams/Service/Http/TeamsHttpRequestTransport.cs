using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Teams.Service.Http;

/// <summary>Carries one team operation to the backend, and brings the payload of its answer.</summary>
public interface ITeamsRequestTransport
{
    Task<TeamOperationResult<JObject>> SendAsync(string action, JObject payload, CancellationToken cancellationToken);
}

/// <summary>Sends team operations over HTTP. An answer counts only if its envelope bears the id of the request.</summary>
public sealed class TeamsHttpRequestTransport(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo user, TeamsConfiguration configuration)
    : ITeamsRequestTransport
{
    private const string GenericMessage = "Teams is unavailable right now. Please try again.";

    private readonly TeamsHttpClient _http = new(proxies, backend, user, configuration);

    public static Dictionary<string, string> CreateHeaders(Guid requestId) =>
        new() { ["x-teams-response-mode"] = "http", ["x-teams-request-id"] = requestId.ToString() };

    public static TeamOperationResult<JObject> InvalidResponse() => Failed(TeamError.InvalidResponse, "The server returned an invalid team response.");

    public static TeamOperationResult<JObject> ParseResponse(JObject? reply, Guid requestId)
    {
        if (reply == null || TextOf(reply, "requestId") != requestId.ToString() || reply["statusCode"] is not { Type: JTokenType.Integer } statusCode)
            return InvalidResponse();

        var status = (long)statusCode;
        if (status >= 400)
            return ParseFailure(new BackendCommunicationException(status, null, reply.ToString(Formatting.None), requestId), requestId);

        return status is >= 200 and < 300 && reply["payload"] is JObject payload ? TeamOperationResult<JObject>.Succeeded(payload) : InvalidResponse();
    }

    /// <param name="requestId">Empty for the calls whose answers have no envelope.</param>
    public static TeamOperationResult<JObject> ParseFailure(Exception? failure, Guid requestId)
    {
        while (failure is AggregateException aggregate)
            failure = aggregate.InnerException;
        if (failure is not BackendCommunicationException exchange)
            return Failed(TeamError.Unknown, GenericMessage);

        var body = ReadBody(exchange.Details);
        if (requestId != Guid.Empty && body.ContainsKey("requestId") && TextOf(body, "requestId") != requestId.ToString())
            return InvalidResponse();

        var status = (int)exchange.StatusCode;
        var code = TextOf(body, "errorCode") ?? TextOf(body, "error");
        var text = TextOf(body, "message") ?? TextOf(body, "description");
        var error = string.IsNullOrEmpty(code) && status == 404 && "User not found".Equals(text, StringComparison.OrdinalIgnoreCase)
            ? TeamError.UserNotFound
            : TeamsResponseParser.ParseError(code);

        if (status == 504 || exchange.IsTimeout)
            return Failed(TeamError.Timeout, "The request timed out. Reconnect to refresh your team before trying again.");
        return status switch
        {
            0 => Failed(TeamError.Offline, "Check your internet connection and try again."),
            >= 500 => Failed(TeamError.InternalServerError, GenericMessage),
            _ => Failed(error == TeamError.Unknown && status >= 400 ? TeamError.InvalidRequest : error, string.IsNullOrEmpty(text) ? GenericMessage : text),
        };
    }

    public async Task<TeamOperationResult<JObject>> SendAsync(string action, JObject payload, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        if (string.IsNullOrEmpty(user.UserId))
            return Failed(TeamError.Offline, "Connect to the game to use Teams.");

        var request = TeamsHttpRequest.Create(_http.Host, configuration.ApiPathPrefix, user.UserId, action, payload);
        var id = TeamsHttpClient.RequestIdOf(payload);
        var reply = await TeamsHttpClient.Run(
            () => _http.Proxy.SendRequest<JObject>(HttpMethod.Parse(request.Method), request.Uri, request.Payload, id, CreateHeaders(id)),
            id,
            cancellationToken);
        return reply.Success ? ParseResponse(reply.Data, id) : reply;
    }

    private static TeamOperationResult<JObject> Failed(TeamError error, string message) => TeamOperationResult<JObject>.Failed(error, message);

    private static string? TextOf(JObject body, string key) => (string?)(body[key] as JValue);

    private static JObject ReadBody(string? details)
    {
        try
        {
            return Json.Tree(details ?? "") as JObject ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
