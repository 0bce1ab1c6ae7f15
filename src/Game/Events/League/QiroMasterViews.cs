/*
 * Opens the league's pop-ups through the shared ScreenManager and reports some of them. The
 * qualified, join and claim cases share one screen and differ only in the type passed in its
 * arguments, along with the callback. The two cases with stats send them twice, to the league's
 * sender and to the live-event analytics, once OpenScreen has returned.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Reports;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.League;

/// <inheritdoc/>
public sealed class QiroMasterViews(QiroMasterStatSender stats) : IQiroMasterViews
{
    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    public void DisplayAllLevelsCompletedPopup(Action? onComplete)
    {
        Open(QiroMasterRoomsNotCompletedPopupType.Default, onComplete);
        stats.SendQiroMasterQualifiedPopUpStat();
        LiveEventAnalyticsService.Instance.SendYouHaveQualifiedPopupShownStat();
    }

    public void DisplayShouldUpdatePopup(Action? onComplete)
    {
        Screens.OpenScreen("UpdatePopUp", new ScreenArguments(onComplete));
        stats.SendUpdatePopUpShownStat();
        LiveEventAnalyticsService.Instance.SendUpdatePopupShownStat();
    }

    public void DisplayEnterQiroMasterPopup(Action? onComplete) => Open(QiroMasterRoomsNotCompletedPopupType.Join, onComplete);

    public void DisplayClaimQiroMasterPopup(Action? onComplete) => Open(QiroMasterRoomsNotCompletedPopupType.Claim, onComplete);

    public void DisplayLevelIncompatiblePopup(string errorMessage, int boardId)
    {
        // The message and board id don't travel in the arguments: the screen is opened first and
        // then looked up by the same name. If the lookup gives no LevelUpdatePopup, Initialize is
        // skipped without an error.
        Screens.OpenScreen("LevelUpdatePopup", new());
        (Screens.GetScreen("LevelUpdatePopup") as LevelUpdatePopup)?.Initialize(errorMessage, boardId);
    }

    private static void Open(QiroMasterRoomsNotCompletedPopupType type, Action? onComplete) =>
        Screens.OpenScreen(QiroMasterRoomsNotCompletedPopup.Name, new QiroMasterRoomsNotCompletedArguments(type, onComplete));
}
