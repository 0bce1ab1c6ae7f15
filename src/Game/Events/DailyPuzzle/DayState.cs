namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>How a day of the calendar stands. The last two can be played.</summary>
public enum DayState
{
    /// <summary>Outside of what the calendar offers.</summary>
    None = 0,

    /// <summary>Still to come.</summary>
    Passive = 1,

    Completed = 2,

    /// <summary>An earlier day that was not won yet.</summary>
    NotCompleted = 3,

    Today = 4,
}

/// <summary>Whether a day can be played now, and what stands in the way.</summary>
public enum DailyPuzzleEntry
{
    /// <summary>An attempt can begin. It costs a ticket (or a life, where there are no tickets) unless it is won.</summary>
    Open,

    /// <summary>The player has not come far enough for daily puzzles.</summary>
    Locked,

    /// <summary>The day is still to come, was won already or is not in the calendar.</summary>
    Closed,

    /// <summary>The player has to wait for a ticket, or to shorten the wait.</summary>
    OutOfTickets,

    /// <summary>A missed day opens for a video, once.</summary>
    NeedsVideo,
}
