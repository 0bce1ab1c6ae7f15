using System.Globalization;

namespace Oravine.Game.Base.Common;

public static class Durations
{
    /// <summary>The minutes after midnight of a time such as 02:30; 0 for any other text.</summary>
    public static int ConvertStringHourToMinutes(string? startTime) =>
        TimeOnly.TryParseExact(startTime, "HH:mm", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? time.Hour * 60 + time.Minute
            : 0;
}
