using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Startup.Backgrounds;

[RootInstaller]
public sealed class ViBackgroundsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ViBackgroundsService>().AsInterfaces();
        bind.Single<ViBackgroundAssetsLoader>().AsInterfaces();
    }
}

/// <summary>Knows whether the backend wants another background in the lobby.</summary>
public interface IViBackgroundsService
{
    /// <summary>The path of the bundle that holds it; none while the built-in one is to be shown.</summary>
    string? GetLobbyAssetPath();
}

/// <summary>Follows the backend's latest document.</summary>
public sealed class ViBackgroundsService(IConfigDefaultsService configDefaults) : IViBackgroundsService, IService
{
    private const string Toggle = "vi_lobby_background";

    private readonly Subscriptions _subscriptions = new();
    private string? _lobbyAssetPath;

    public string? GetLobbyAssetPath() => _lobbyAssetPath;

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>(), OnConfigReceived);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _lobbyAssetPath = null;
        return Task.CompletedTask;
    }

    private void OnConfigReceived(GameConfig? gameConfig) =>
        _lobbyAssetPath = configDefaults.GetToggle(Toggle, false) ? gameConfig?.ViBackgroundsConfig?.Path : null;
}
