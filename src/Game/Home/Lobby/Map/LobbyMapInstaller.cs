using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Home.Lobby.Map;

/// <summary>The names and numbers of the lobby's level map.</summary>
public static class LobbyMapConst
{
    public const string Tag = "LobbyMap";
    public const string Toggle = "vi_levels_map_lobby";
    public const string ToggleAnalytics = "vi_levels_map_lobby_analytics";

    /// <summary>The slots that count as seen. The fifth is only there to move up after a win.</summary>
    public const int PreviewItemsCount = 4;
}

/// <summary>The family of the boards' streamed pictures.</summary>
public sealed class RemoteSpriteConfigLobbyLevels : IRemoteSpriteConfig
{
    public string UniqueId => "LobbyLevels";

    public string AnalyticsContentType => "LobbyLevelPreviews";

    public bool UseAtlas => false;

    public bool UseSpriteAllocator => true;

    public int AtlasCellWidth => 250;

    public int AtlasCellHeight => 250;
}

[RootInstaller]
public sealed class LobbyMapInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<RemoteSpriteConfigLobbyLevels>().AsInterfacesAndSelf();
        bind.Single<LobbyMapAssetsController>().AsInterfacesAndSelf();
        bind.Single<LobbyMapAnalyticsController>().AsInterfaces();
    }
}
