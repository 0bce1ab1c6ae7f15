using Newtonsoft.Json.Linq;

namespace Oravine.Game.Teams.Service.Http;

/// <summary>A team operation as an HTTP request.</summary>
public sealed class TeamsHttpRequest
{
    private TeamsHttpRequest(Uri uri, string method, JObject? payload) => (Uri, Method, Payload) = (uri, method, payload);

    public Uri Uri { get; }

    public string Method { get; }

    public JObject? Payload { get; }

    /// <param name="host">A path of its own is not kept.</param>
    public static TeamsHttpRequest Create(string host, string? pathPrefix, string? userId, string action, JObject? payload)
    {
        if (string.IsNullOrEmpty(userId))
            throw new ArgumentException("A signed-in player is required.", nameof(userId));

        var (method, segment) = action switch
        {
            TeamActions.GetMyTeam => ("GET", "get-my-team"),
            TeamActions.GetTeam => ("GET", TeamSegment(payload)),
            TeamActions.Create => ("POST", "create"),
            TeamActions.Join => ("POST", "join"),
            TeamActions.Leave => ("POST", "leave"),
            TeamActions.Kick => ("POST", "kick"),
            TeamActions.JoinRequest => ("POST", "join-request"),
            TeamActions.Approve => ("POST", "join-request/approve"),
            TeamActions.Deny => ("POST", "join-request/deny"),
            TeamActions.Switch => ("POST", "switch"),
            TeamActions.Discover => ("POST", "discover"),
            TeamActions.Edit => ("PUT", "edit"),
            _ => throw new ArgumentException("Unsupported Teams operation.", nameof(action)),
        };

        var prefix = pathPrefix?.Trim('/') is { Length: > 0 } trimmed ? $"/{trimmed}" : "";
        var address = new UriBuilder(host) { Path = $"{prefix}/users/{Uri.EscapeDataString(userId)}/teams/{segment}", Query = "", Fragment = "" };
        return new(address.Uri, method, method == "GET" ? null : payload);
    }

    private static string TeamSegment(JObject? payload) => payload?["teamId"] is JValue { Value: string teamId } && Guid.TryParse(teamId, out _)
        ? Uri.EscapeDataString(teamId)
        : throw new ArgumentException("A valid team is required.", nameof(payload));
}
