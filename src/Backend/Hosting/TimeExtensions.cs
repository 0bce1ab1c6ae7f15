namespace Oravine.Backend.Hosting;

internal static class TimeExtensions
{
    /// <summary>The time as the game and the tables have it: milliseconds since 1970.</summary>
    public static long NowMs(this TimeProvider time) => time.GetUtcNow().ToUnixTimeMilliseconds();
}
