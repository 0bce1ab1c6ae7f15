namespace Oravine.Game.Base.Common;

/// <summary>Where the play button that was pressed stood.</summary>
public enum PlayButtonOpenLocation
{
    None = 0,
    Lobby = 1,
    RoomDecoration = 2,
    WinStreak = 3,
    GoldenTilePopup = 4,
    NoRoomsLeftPopup = 5,
    NotEnoughLotusPopup = 6,
    Tournament = 7,
}
