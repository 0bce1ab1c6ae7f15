namespace Oravine.Game.Events.League;

/// <summary>The league's leaderboards, as far as other events change what they show of the player.</summary>
public interface IQiroMasterLeaderboards
{
    /// <summary>Draws them up anew from what the backend sent last.</summary>
    void UpdateLeaderBoardWithoutWaitingResponse();
}
