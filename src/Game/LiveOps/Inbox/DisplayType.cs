namespace Oravine.Game.LiveOps.Inbox;

/// <summary>Why the inbox is shown.</summary>
public enum DisplayType
{
    /// <summary>The player has pressed its button.</summary>
    None = 0,
    SessionStart = 1,
    LobbyReturn = 2,
}
