using Oravine.Game.Base.Common.Formatters;
using static Oravine.Game.Base.Localization.LocalizationUtil;

namespace Oravine.Game.Interface.Widgets.Utilities;

/// <summary>Writes seconds as countdowns in the player's language.</summary>
public static class DurationNamingConvention
{
    private const string Day = "DAY_SHORT", Hour = "HOUR_SHORT", Minute = "MINUTE_SHORT", Second = "SECOND_SHORT";

    private static readonly CountdownTimerFormatter Clock = new();

    /// <summary>Minutes and seconds, however many minutes: 125:05.</summary>
    public static string SecondToDuration(int durationAsSeconds) => Clock.FormatTimeSpan(TimeSpan.FromSeconds(durationAsSeconds));

    /// <summary>The two largest units as the language joins them, 2h 5m; below one hour 04:07.</summary>
    public static string SecondsToWatchFormat(int restingTime)
    {
        var time = TimeSpan.FromSeconds(restingTime);
        if (time.Days != 0)
            return Join(time.Days, Day, time.Hours, Hour);
        return time.Hours != 0 ? Join(time.Hours, Hour, time.Minutes, Minute) : SecondToDuration(restingTime);
    }

    /// <summary>Hours and minutes of a day: 1 h 30 m. Whole days are left out.</summary>
    public static string TimespanToLocalizedHourString(TimeSpan span)
    {
        var minutes = Named(span.Minutes, Minute);
        if (span.Hours < 1)
            return minutes;
        return span.Minutes > 0 ? $"{Named(span.Hours, Hour)} {minutes}" : Named(span.Hours, Hour);
    }

    /// <summary>The largest unit alone: 2 h.</summary>
    public static string SecondsToOneLetterFormat(int restingTime)
    {
        var (unit, amount) = CreateSecondsToLetterDic(restingTime).FirstOrDefault(part => part.Value != 0, new(Second, 0));
        return Named(amount, unit);
    }

    /// <summary>All units that are not empty: 1 d 1 h 1 m 1 s.</summary>
    public static string SecondsToLetterFormat(int restingTime) => ConvertSecondsToLetter(CreateSecondsToLetterDic(restingTime));

    /// <summary>How many of each unit, by the keys of the units' names, the largest first.</summary>
    public static IReadOnlyList<KeyValuePair<string, int>> CreateSecondsToLetterDic(int restingTime)
    {
        var time = TimeSpan.FromSeconds(restingTime);
        return [new(Day, time.Days), new(Hour, time.Hours), new(Minute, time.Minutes), new(Second, time.Seconds)];
    }

    public static string ConvertSecondsToLetter(IEnumerable<KeyValuePair<string, int>> secondsToLetter) =>
        string.Join(' ', secondsToLetter.Where(part => part.Value >= 1).Select(part => Named(part.Value, part.Key)));

    private static string Named(int amount, string unit) => $"{amount} {GetTranslation(unit)}";

    private static string Join(int bigTime, string bigUnit, int smallTime, string smallUnit) =>
        GetTranslation("DURATION_NAMING_CONVENTION")
            .Replace("{[BIG_TIME]}", $"{bigTime}").Replace("{[BIG_TIME_NAME]}", GetTranslation(bigUnit))
            .Replace("{[SMALL_TIME]}", $"{smallTime}").Replace("{[SMALL_TIME_NAME]}", GetTranslation(smallUnit));
}
