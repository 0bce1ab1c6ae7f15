using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;

namespace Oravine.Game.Base.Network.Environments;

/// <summary>Gives the backend that is in use now.</summary>
public interface IBackendEnvironmentService
{
    BackendEnvironment Environment { get; }
}

/// <summary>Where the backend's files are.</summary>
public interface IAssetsBackendConfiguration
{
    string? LegacyStaticUrl { get; }

    string? StaticContentUrl { get; }
}

/// <summary>Asks the model at every read, so that each request goes where the backend is by then.</summary>
public sealed class BackendEnvironmentService(BackendEnvironmentModel model) : IBackendEnvironmentService, IBackendConfiguration, IAssetsBackendConfiguration
{
    public BackendEnvironment Environment => model.GetBackendEnvironment() ?? throw model.MissingEnvironment();

    public string? ApiGatewayHostName => Environment.ApiGatewayUrl;

    public string? CheatsApiGatewayHostName => Environment.CheatsApiGatewayUrl;

    public string? StaticContentHostName => Environment.StaticContentUrl;

    public string? AnalyticsUrl => Environment.AnalyticsUrl;

    public string? WebSocketUrl => Environment.WebSocketUrl;

    public string? BaseRemoteLoggerUrl => Environment.BaseRemoteLoggerUrl;

    public string? LegacyStaticUrl => Environment.StaticUrl;

    public string? StaticContentUrl => Environment.StaticContentUrl;
}

/// <summary>Makes the addresses known to the service locator, for a tool that runs without a container.</summary>
public sealed class BackendEnvironmentInitializeCommand : ICommand
{
    public Task ExecuteAsync()
    {
        ServiceLocator.Add<IBackendEnvironmentService>(new BackendEnvironmentService(BackendEnvironmentModel.Current));
        return Task.CompletedTask;
    }
}
