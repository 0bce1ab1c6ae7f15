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
