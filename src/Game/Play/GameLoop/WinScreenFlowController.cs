using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Where the win screen leads.</summary>
public enum WinScreenAction
{
    ReturnToLobby = 0,
    ReturnToRoom = 1,
    GoToNextLevel = 2,
}

/// <summary>Lets beginners play on from level to level, and the others come by the lobby now and then.</summary>
public static class WinScreenFlowController
{
    public static WinScreenAction GetCurrentWinScreenAction(int totalProgress)
    {
        var config = BackToLobbyData.Config;
        if (totalProgress <= config.firstReturnToLobbyLevel)
            return WinScreenAction.GoToNextLevel;
        if (IsMultiple(totalProgress, config.returnToRoomPeriod))
            return WinScreenAction.ReturnToRoom;
        return IsMultiple(totalProgress, config.returnToLobbyPeriod) ? WinScreenAction.ReturnToLobby : WinScreenAction.GoToNextLevel;
    }

    private static bool IsMultiple(int progress, int period) => period != 0 && progress % period == 0;
}
