namespace Oravine.Game.Base.Common;

/// <summary>Which button led on. Stored by name.</summary>
public enum ButtonLocation
{
    AreYouSureScreenQuitButton = 0,
    FailScreenRestartButton = 1,
    NoLifesleftPopupScreenRestartButton = 2,
    FailScreenHomeButton = 3,
    SettingsScreenBaseHomeButton = 4,
    DailyBackToLobby = 5,
    Other = 6,
    DailyPuzzleLobbyScreen = 7,
}
