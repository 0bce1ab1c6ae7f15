/*
 * Registers the lobby chain classes as singles; LobbyReturnActions is also bound to its
 * interfaces, IListener among them.
 */
namespace Oravine.Game.Home.Lobby.Chains;

[RootInstaller]
public sealed class LobbyChainsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LobbyChainSteps>();
        bind.Single<LobbyReturnActions>().AsInterfacesAndSelf();
        bind.Single<LobbySessionStartWelcomingActions>();
    }
}
