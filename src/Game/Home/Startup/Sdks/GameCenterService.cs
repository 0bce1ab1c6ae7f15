using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Home.Startup.Sdks;

[RootInstaller]
public sealed class GameCenterInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GameCenterService>().AsInterfacesAndSelf();
}

/// <summary>Knows whether and when the player is to be signed in to the platform's game services. This platform has none to sign in to.</summary>
public sealed class GameCenterService(IConfigDefaultsService configDefaults) : IListener
{
    public const string GameCenterAuthEnabledKey = "game_center_auth_enabled_220";
    public const string GameCenterAuthMinLevelKey = "game_center_auth_min_level";

    public bool IsGameCenterAuthEnabled => configDefaults.GetToggle(GameCenterAuthEnabledKey, false);

    public int GameCenterAuthMinLevel => configDefaults.GetClientDefault(GameCenterAuthMinLevelKey, 20);

    public void Listen(Subscriptions signals) => signals.On<LevelsDataFetchedSignal>(TryAuthenticate).On<ReturnToLobbySignal>(TryAuthenticate);

    // A platform with such services signs in here, and raises GameCenterAuthenticatedSignal.
    private static void TryAuthenticate()
    {
    }
}
