using System.Globalization;

namespace Oravine.Game.Base.Common;

public static class Durations
{
    public const int DAY_AS_SECONDS = 86400;
    public const int DAY_AS_MINUTES = 1440;
    public const int HOUR_AS_SECONDS = 3600;
    public const int DAY_AS_HOURS = 24;
    public const int HOUR_AS_MINUTES = 60;
    public const int MINUTE_AS_SECONDS = 60;

    /// <summary>The minutes after midnight of a time such as 02:30; 0 for any other text.</summary>
    public static int ConvertStringHourToMinutes(string? startTime) =>
        TimeOnly.TryParseExact(startTime, "HH:mm", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? time.Hour * 60 + time.Minute
            : 0;
}
