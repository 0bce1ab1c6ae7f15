namespace Oravine.Game.Base.Analytics;

/// <summary>Counts what players do in events that come and go.</summary>
public interface ILiveEventAnalyticsService
{
    /// <summary>A level needs a newer version of the game.</summary>
    void SendLevelCompatibilityPopupShownStat(string errorMessage, int boardId);

    void SendLevelCompatibilityPopupButtonClickedStat(int boardId);

    void SendLevelCompatibilityPopupClosedStat();

    void SendOnLobbyScreenLevelButtonDownStat();
}
