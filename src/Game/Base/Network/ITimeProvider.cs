namespace Oravine.Game.Base.Network;

/// <summary>The time by which the game goes: the server's, which the player can't set, and the device's until the server has told its own.</summary>
public interface ITimeProvider
{
    /// <summary>The device's local time.</summary>
    DateTime Now { get; }

    /// <summary>By this all events begin and end.</summary>
    DateTime UtcNow { get; }

    /// <summary>The clock of the live events: eight hours behind UTC, in summer too.</summary>
    DateTime LosAngeles { get; }

    /// <summary>Milliseconds since 1970.</summary>
    long ServerTimeInMilliseconds { get; }

    DateTime ServerTimeDate { get; }

    /// <summary>False while no server has told its time: the one above is the device's then, which may be wrong.</summary>
    bool IsServerTimeKnown => true;

    /// <summary>Seconds that the game has run in the foreground.</summary>
    float AppRunTime { get; }

    /// <summary>Midnight of the server's day plus an offset, all in milliseconds.</summary>
    long GetServerTimeStartOfDay(long offset);
}
