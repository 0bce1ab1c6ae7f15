namespace Oravine.Game.Base.Kits.Actions;

/// <summary>
/// What the lobby shows, class by class, in the order in which it comes. Within a class the priority decides. Only an answer opens over
/// a window; all others wait until the player is home, with none open.
/// </summary>
public enum Turn
{
    /// <summary>The player has asked for it by a tap, or it explains what they have opened.</summary>
    Answer,

    /// <summary>What levels and events have brought: prizes, results, what flies to the counters. It comes in any number, and holds whatever names no other class.</summary>
    Prize,

    /// <summary>A window that nobody has asked for and that is told only once, such as the end of a season. Where two have opened on a visit, it waits for the next.</summary>
    Notice,

    /// <summary>Invitations, offers and announcements. They take the places that notices leave; the others are cancelled, and come with another visit.</summary>
    News,

    /// <summary>Lets the lobby take taps again.</summary>
    Handover,

    /// <summary>What teaches the player something. It waits until a level has been played, for who has just come wants to play, and takes a place like a notice.</summary>
    Lesson,
}

/// <summary>Bound by what runs against the clock. Meanwhile no lesson takes the player's time.</summary>
public interface IRushHour
{
    bool IsOn { get; }
}

/// <summary>Tells where in the lobby the player is.</summary>
public interface ILobbyFront
{
    /// <summary>Whether the lobby's own page shows, and none of those beside it.</summary>
    bool IsInMainScreen { get; }

    /// <summary>Whether a window is open over the lobby's pages.</summary>
    bool HasWindow { get; }
}
