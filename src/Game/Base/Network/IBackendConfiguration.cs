namespace Oravine.Game.Base.Network;

/// <summary>Where the backend is, asked anew for every request. All is null while the game has none.</summary>
public interface IBackendConfiguration
{
    string? ApiGatewayHostName { get; }

    string? CheatsApiGatewayHostName { get; }

    string? StaticContentHostName { get; }

    string? AnalyticsUrl { get; }

    string? WebSocketUrl { get; }

    string? BaseRemoteLoggerUrl { get; }
}
