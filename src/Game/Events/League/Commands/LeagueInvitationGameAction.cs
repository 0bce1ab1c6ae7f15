/*
 * Offers the league or the rest popup as one action in the lobby's chain. LeagueInvitationStep
 * creates the action, and Run opens the popup that fits the lobby button's state, if it may be
 * shown at this moment. The popup receives Complete as its callback, which ends the action.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Chains;

namespace Oravine.Game.Events.League.Commands;

/// <summary>Tells a player who has won the last level what comes now: the league, or a rest until there are new levels.</summary>
public sealed class LeagueInvitationGameAction(int priority, RequestFrom requestFrom, QiroMasterController controller, QiroMasterService league)
    : GameAction(priority)
{
    /// <summary>
    /// Asks the same two questions as Run, anew at each reading, so the answer can change once Run
    /// has marked the popup as shown.
    /// </summary>
    public override bool ShouldBlockFlow => IsAllowed && Invitation != null;

    private bool IsSessionStart => requestFrom == RequestFrom.SessionStart;

    private bool IsAllowed => IsSessionStart ? league.PopUpVisibility.ShouldShowAtSessionStart() : league.PopUpVisibility.ShouldShowAtLobbyReturn();

    private Action<Action?>? Invitation => controller.GetLobbyButtonState() switch
    {
        LobbyButtonState.JoinMaster => league.QiroMasterViews.DisplayEnterQiroMasterPopup,
        LobbyButtonState.ComingSoon => league.QiroMasterViews.DisplayAllLevelsCompletedPopup,
        _ => null,
    };

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        // No popup will call back on this path, so the action has to complete itself.
        if (!IsAllowed || Invitation is not { } invite)
        {
            Complete();
            return;
        }

        if (IsSessionStart)
            league.PopUpVisibility.MarkShowedAtSessionStart();
        else
            league.PopUpVisibility.MarkShowedAtLobbyReturn();
        invite(Complete);
    }
}

internal sealed class LeagueInvitationStep(Lazy<QiroMasterController> controller, Lazy<QiroMasterService> league) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.LeagueIntroduction;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new LeagueInvitationGameAction(priority, requestFrom, controller.Value, league.Value);
}
