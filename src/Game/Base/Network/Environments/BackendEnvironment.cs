using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Oravine.Game.Base.Network.Environments;

/// <summary>Which backend a build talks to.</summary>
public enum BackendEnvironmentKind
{
    Stage = 0,
    Prod = 2,
    ReleaseCandidate = 3,
}

/// <summary>The game's project at the service for remote values and analytics, on one platform.</summary>
public sealed record FirebaseConfig(string? AppId, string? ApiKey, string? ProjectId, string? StorageBucket, string? MessageSenderId);

/// <summary>All addresses of one backend. Bases don't end in a slash.</summary>
public sealed record BackendEnvironment
{
    public required BackendEnvironmentKind Type { get; init; }

    public string? AnalyticsUrl { get => BackendHost.Fill(field); init; }

    [JsonProperty]
    public string? BaseRemoteLoggerUrl { get => BackendHost.Fill(field); private set; }

    public string? RemoteLoggerUrl => BaseRemoteLoggerUrl is { } host ? $"{host}/api/v1/logger" : null;

    public string? MetricUrl => BaseRemoteLoggerUrl is { } host ? $"{host}/api/v1/metric" : null;

    /// <summary>The base of the older static files, among them the texts.</summary>
    public string? StaticUrl { get => BackendHost.Fill(field); init; }

    /// <summary>The base of boards, pictures and bundles.</summary>
    public string? StaticContentUrl { get => BackendHost.Fill(field); init; }

    [JsonProperty]
    public string? WebSocketUrl { get => BackendHost.Fill(field); private set; }

    [JsonProperty]
    public string? ApiGatewayUrl { get => BackendHost.Fill(field); private set; }

    public string? CheatsApiGatewayUrl { get => BackendHost.Fill(field); init; }

    public FirebaseConfig? FirebaseIOS { get; init; }

    public FirebaseConfig? FirebaseAndroid { get; init; }

    public FirebaseConfig? FirebaseConfig => FirebaseAndroid;

    /// <summary>Empty but in the copy for a test backend.</summary>
    public string OnDemandEnvironment { get; private init; } = "";

    /// <inheritdoc cref="OnDemandEnvironment"/>
    public string AdminName { get; private init; } = "";

    public void UpdateRemoteLoggerUrl(string? url)
    {
        if (!string.IsNullOrEmpty(url))
            BaseRemoteLoggerUrl = url;
    }

    public void UpdateWebSocketUrl(string? url)
    {
        if (!string.IsNullOrEmpty(url))
            WebSocketUrl = url;
    }

    public void UpdateApiGatewayUrl(string? url)
    {
        if (!string.IsNullOrEmpty(url))
            ApiGatewayUrl = url;
    }

    /// <summary>A copy that points at another game's backend.</summary>
    public BackendEnvironment ForGame(string gameName, string gamePattern) => Replacing(gamePattern, gameName);

    /// <summary>A copy that points at a test backend, and at an admin's own static files where there are any.</summary>
    public BackendEnvironment OnDemand(string onDemandName, string environmentPattern, string adminName, string adminStaticHost)
    {
        var copy = Replacing(environmentPattern, onDemandName) with { OnDemandEnvironment = onDemandName, AdminName = adminName };
        return adminStaticHost.Length == 0 ? copy : copy with { StaticUrl = $"https://{adminStaticHost}", StaticContentUrl = $"https://{adminStaticHost}" };
    }

    private BackendEnvironment Replacing(string pattern, string name)
    {
        return this with
        {
            AnalyticsUrl = In(AnalyticsUrl),
            BaseRemoteLoggerUrl = In(BaseRemoteLoggerUrl),
            StaticUrl = In(StaticUrl),
            StaticContentUrl = In(StaticContentUrl),
            WebSocketUrl = In(WebSocketUrl),
            ApiGatewayUrl = In(ApiGatewayUrl),
            CheatsApiGatewayUrl = In(CheatsApiGatewayUrl),
        };

        string? In(string? address) => address == null || pattern.Length == 0 || name.Length == 0 ? address : Regex.Replace(address, pattern, _ => name);
    }
}
