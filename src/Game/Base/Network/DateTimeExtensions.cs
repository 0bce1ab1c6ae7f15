using System.Globalization;

namespace Oravine.Game.Base.Network;

/// <summary>Questions about dates. For the midnight before a date use <see cref="DateTime.Date"/>.</summary>
public static class DateTimeExtensions
{
    /// <summary>The events' clock keeps this distance from UTC in summer, too.</summary>
    private const int LosAngelesHours = -8;

    /// <summary>A page that is always there, and whose server knows the time.</summary>
    private const string KnownPage = "https://example.com";

    /// <summary>Milliseconds since 1970. A date that isn't in UTC counts as the device's local time.</summary>
    public static long ToUnixTimeMilliseconds(this DateTime date) =>
        (Stage.Clock.ToUtc(date).Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;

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
    public static string GetMonthLocalizationKey(this DateTime date) => GetMonthLocalizationKey(date.Month);

    /// <param name="month">From 1 to 12.</param>
    public static string GetMonthLocalizationKey(int month) => $"MONTH_{month}";

    public static string GetShortMonthLocalizationKey(this DateTime date) => GetShortMonthLocalizationKey(date.Month);

    public static string GetShortMonthLocalizationKey(int month) => $"MONTH_{month}_SHORT";

    /// <summary>The key of the day of the month.</summary>
    public static string GetDayLocalizationKey(this DateTime date) => GetDayLocalizationKey(date.Day);

    /// <param name="day">From 1 to 31.</param>
    public static string GetDayLocalizationKey(int day) => $"DAY_{day}";

    public static string GetShortDayLocalizationKey(this DateTime date) => GetShortDayLocalizationKey(date.Day);

    public static string GetShortDayLocalizationKey(int day) => $"DAY_{day}_SHORT";

    /// <summary>Years need no text of their own: the key is the number.</summary>
    public static string GetYearLocalizationKey(this DateTime date) => GetYearLocalizationKey(date.Year);

    public static string GetYearLocalizationKey(int year) => year.ToString(CultureInfo.InvariantCulture);

    /// <summary>Asks the internet for the time, in UTC. An answer without a readable date throws.</summary>
    public static async Task<RemoteDateTimeResult> TryGetRemoteDateTime()
    {
        var reply = await Internet.Current.Send(new WebRequest("GET", KnownPage));
        return reply.IsSuccess
            ? new(DateTime.ParseExact(
                reply.Headers["date"],
                "ddd, dd MMM yyyy HH:mm:ss 'GMT'",
                CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal), true)
            : new(DateTime.MinValue, false);
    }

    private static DateTime SundayOf(DateTime date) => date.Date.AddDays(-(int)date.DayOfWeek);
}
