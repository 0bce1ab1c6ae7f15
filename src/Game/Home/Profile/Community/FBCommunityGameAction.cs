/*
 * Runs the invitation as one step of the lobby's chain. CommunityChainStep makes an action for
 * each request, and Run asks the service about that occasion, records the showing and opens the
 * pop-up. Complete travels along as the pop-up's completion callback, so the action lasts as long
 * as the invitation; when none is due it completes at once.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Profile.Community;

/// <summary>Invites the player to the group when that is due, and waits until the invitation is closed.</summary>
public sealed class FBCommunityGameAction(int priority, RequestFrom requestFrom, ICommunityService community)
    : GameAction(priority)
{
    // Also at the session's start: the question for that occasion counts the cooldown down.
    public override bool ShouldBlockFlow => community.ShouldShowAtLobbyReturn();

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        switch (requestFrom)
        {
            // The question is asked after the occasion matches, so a return to the lobby doesn't
            // touch the cooldown.
            case RequestFrom.ReturnToLobby when community.ShouldShowAtLobbyReturn():
                // Saved before opening, so the totals that the pop-up reports include this
                // showing.
                community.SaveAtLobbyReturn();
                Open(CommunityPopUpOpenLocation.LobbyReturn);
                break;
            case RequestFrom.SessionStart when community.ShouldShowAtSessionStart():
                community.SaveAtSessionStart();
                Open(CommunityPopUpOpenLocation.SessionStart);
                break;
            default:
                Complete();
                break;
        }
    }

    private void Open(CommunityPopUpOpenLocation location) =>
        UIContainer.Instance!.ScreenManager.OpenScreen(FBCommunityPopUp.Name, new FBCommunityPopUpArguments(location, Complete));
}

internal sealed class CommunityChainStep(ICommunityService community) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.Community;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new FBCommunityGameAction(priority, requestFrom, community);
}

[RootInstaller]
public sealed class CommunityInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // One shared instance matters: the service remembers in memory what session start decided
        // for the later return to the lobby.
        bind.Single<CommunityService>().AsInterfaces();
        bind.Single<CommunityChainStep>().AsInterfaces();
    }
}
