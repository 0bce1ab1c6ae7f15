namespace Oravine.Game.Base.Common;

/// <summary>Which moment asks for an action.</summary>
public enum RequestFrom
{
    None = 0,
    SessionStart = 1,
    ReturnToLobby = 2,
    UserClick = 3,
    Cheat = 4,
}
