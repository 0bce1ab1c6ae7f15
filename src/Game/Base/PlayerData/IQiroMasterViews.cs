namespace Oravine.Game.Base.PlayerData;

/// <summary>Opens the league's small pop-ups. Each calls back when it is closed.</summary>
public interface IQiroMasterViews
{
    void DisplayAllLevelsCompletedPopup(Action? onComplete);

    void DisplayShouldUpdatePopup(Action? onComplete);

    void DisplayEnterQiroMasterPopup(Action? onComplete);

    void DisplayClaimQiroMasterPopup(Action? onComplete);

    /// <param name="errorMessage">Why the board can't be played.</param>
    void DisplayLevelIncompatiblePopup(string errorMessage, int boardId);
}
