namespace Oravine.Game.Base.Network;

/// <summary>The device's clock and the server's, which runs on whatever happens to the device's.</summary>
public interface ITimeProvider
{
    DateTime Now { get; }

    DateTime UtcNow { get; }

    /// <summary>Milliseconds since 1970.</summary>
    long ServerTimeInMilliseconds { get; }

    DateTime ServerTimeDate { get; }

    /// <summary>Seconds that the program has run in the foreground.</summary>
    float AppRunTime { get; }

    /// <summary>Midnight of the server's day plus an offset, all in milliseconds.</summary>
    long GetServerTimeStartOfDay(long offset);
}
