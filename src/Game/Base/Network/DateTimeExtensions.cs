using System.Globalization;
using Oravine.Engine.Scenes;

namespace Oravine.Game.Base.Network;

/// <summary>Questions about dates. For the midnight before a date use <see cref="DateTime.Date"/>.</summary>
public static class DateTimeExtensions
{
    /// <summary>The events' clock keeps this distance from UTC in summer, too.</summary>
    private const int LosAngelesHours = -8;

    /// <summary>Milliseconds since 1970. A date that isn't in UTC counts as the device's local time.</summary>
    public static long ToUnixTimeMilliseconds(this DateTime date)
    {
        var offset = date.Kind == DateTimeKind.Utc ? TimeSpan.Zero : Stage.Clock.Zone.GetUtcOffset(DateTime.SpecifyKind(date, default));
        return (date.Ticks - offset.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;
    }

    /// <summary>Whole seconds since 1970 by what the date's clock shows, whatever its zone.</summary>
    public static long ToUnixTime(this DateTime date) => (date.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    public static DateTime UtcToLosAngeles(this DateTime date) => date.AddHours(LosAngelesHours);

    public static DateTime LosAngelesToUtc(this DateTime date) => date.AddHours(-LosAngelesHours);

    public static bool IsSameDay(this DateTime date, DateTime other) => date.Date == other.Date;

    public static bool IsToday(this DateTime date) => date.IsSameDay(Stage.Clock.LocalNow);

    /// <summary>Weeks begin on Sunday. Dates before 2000 stand for no date at all, and lie in no week.</summary>
    public static bool IsDatesAreInTheSameWeek(this DateTime date, DateTime other) =>
        date.Year >= 2000 && other.Year >= 2000 && SundayOf(date) == SundayOf(other);

    /// <summary>How many months the calendar shows between the two, whatever the days.</summary>
    public static int TotalMonthsDiff(this DateTime later, DateTime earlier) =>
        (later.Year - earlier.Year) * 12 + later.Month - earlier.Month;

    /// <summary>"March 07".</summary>
    public static string GetDateString(this DateTime date) => date.ToString("MMMM dd", CultureInfo.InvariantCulture);

    /// <summary>"Mar 07".</summary>
    public static string GetShortDateString(this DateTime date) => date.ToString("MMM dd", CultureInfo.InvariantCulture);

    /// <summary>The key of the month's name in the game's texts.</summary>
    public static string GetMonthLocalizationKey(this DateTime date) => $"MONTH_{date.Month}";

    public static string GetShortMonthLocalizationKey(this DateTime date) => $"MONTH_{date.Month}_SHORT";

    private static DateTime SundayOf(DateTime date) => date.Date.AddDays(-(int)date.DayOfWeek);
}
