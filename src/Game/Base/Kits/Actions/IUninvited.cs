namespace Oravine.Game.Base.Kits.Actions;

/// <summary>
/// An action that may open a pop-up for which the player has not asked, and which brings nothing. On one visit to the lobby only
/// two such pop-ups open. The others are cancelled before they run, and come with another visit.
/// </summary>
public interface IUninvited
{
    /// <summary>Whether it would open one if it ran now.</summary>
    bool IsUninvited { get; }

    /// <summary>Off for what would never come again.</summary>
    bool CanWait => true;
}

/// <summary>
/// An action that teaches the player something in the lobby. It waits until a level has been played, for who has just come wants to
/// play; then it counts as one of the uninvited. It isn't cancelled meanwhile, so whoever has queued it need not ask again.
/// </summary>
public interface ILesson
{
    bool IsLesson => true;
}

/// <summary>Tells where in the lobby the player is.</summary>
public interface ILobbyFront
{
    /// <summary>Whether the lobby's own page shows, and none of those beside it.</summary>
    bool IsInMainScreen { get; }
}
