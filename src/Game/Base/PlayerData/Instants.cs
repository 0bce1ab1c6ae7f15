namespace Oravine.Game.Base.PlayerData;

/// <summary>
/// Spans between stored moments. They are taken in universal time, so that neither a journey nor the change to
/// summer time gives or takes anything.
/// </summary>
internal static class Instants
{
    public static DateTime Now => Stage.Clock.UtcNow;

    /// <summary>Negative when the clock was turned back past the moment.</summary>
    public static double SecondsSince(DateTime moment) => SecondsBetween(moment, Now);

    public static double SecondsBetween(DateTime from, DateTime to) => (Stage.Clock.ToUtc(to) - Stage.Clock.ToUtc(from)).TotalSeconds;

    /// <summary>Whole seconds; a window that never began has been over for as long as a number can tell.</summary>
    public static int WholeSecondsSince(DateTime moment) => (int)Math.Clamp(SecondsSince(moment), int.MinValue, int.MaxValue);

    /// <summary>What is left of a window of so many seconds.</summary>
    public static int Remaining(DateTime start, int duration)
    {
        var elapsed = WholeSecondsSince(start);
        return elapsed >= 0 && elapsed < duration ? duration - elapsed : 0;
    }
}
