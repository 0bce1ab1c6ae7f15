namespace Oravine.Game.Base.Configuration.States;

/// <summary>Moments and durations as state records carry them: whole milliseconds, moments since 1970.</summary>
public static class StateTimeUtility
{
    /// <summary>"Never", the least date, is 0. A moment that is not marked as universal counts as local.</summary>
    public static long ToUnixTimeMillisecondsSafe(DateTime dateTime) =>
        dateTime.Ticks == 0 ? 0 : new DateTimeOffset(Stage.Clock.ToUtc(dateTime)).ToUnixTimeMilliseconds();

    public static DateTime ToUtcTime(long milliseconds) => DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).UtcDateTime;

    public static DateTime ToLocalTime(long milliseconds) => Stage.Clock.ToLocal(ToUtcTime(milliseconds));

    public static long WholeMilliseconds(TimeSpan duration) => duration.Ticks / TimeSpan.TicksPerMillisecond;
}
