namespace Oravine.Game.Base.Common;

/// <summary>Where the backend's services are; an address that is missing stays as it was.</summary>
public sealed record BackendEnvironmentDomainData(string? RemoteLoggerUrl, string? WebSocketUrl, string? ApiGatewayUrl);

/// <summary>The backend has moved, and its new addresses are saved.</summary>
public sealed class OnDomainsUpdatedSignal : Signal<BackendEnvironmentDomainData>;
