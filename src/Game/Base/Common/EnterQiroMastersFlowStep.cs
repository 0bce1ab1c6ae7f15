namespace Oravine.Game.Base.Common;

/// <summary>The steps from the league's button to a place in it.</summary>
public enum EnterQiroMastersFlowStep
{
    LobbyButtonClicked = 0,
    PopupImpression = 1,
    PopupButtonClicked = 2,
    UpdateLeaderBoard = 3,
    SendJoinRequest = 4,
    Joined = 5,
    ReJoined = 6,
}
