using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Startup;

/// <summary>One host for everything that the game asks of its backend.</summary>
public sealed class BackendEnvironmentService : IBackendConfiguration
{
    static BackendEnvironmentService() => Stage.Closed += () => (Address, Starting) = (null, Task.CompletedTask);

    /// <summary>Set by the program; without an address the game can only be played offline.</summary>
    public static Uri? Address { get; set; }

    /// <summary>Ends when the program knows the address, or that there is none.</summary>
    public static Task Starting { get; set; } = Task.CompletedTask;

    public string? ApiGatewayHostName => Host;

    public string? CheatsApiGatewayHostName => Host;

    public string? StaticContentHostName => Host;

    public string? AnalyticsUrl => Address == null ? null : $"{Host}/api/v1/analytics";

    public string? WebSocketUrl => Address == null ? null : $"{(Address.Scheme == Uri.UriSchemeHttps ? "wss" : "ws")}://{Address.Authority}/ws";

    public string? BaseRemoteLoggerUrl => Host;

    private static string? Host => Address?.GetLeftPart(UriPartial.Authority);
}

[RootInstaller]
public sealed class BackendEnvironmentInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<BackendEnvironmentService>().AsInterfaces();
}
